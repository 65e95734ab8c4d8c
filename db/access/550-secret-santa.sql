alter table secret_santa_pairs enable row level security;

-- Without one of its people a draw would leave somebody without a gift.
create function access.end_draw() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  delete from secret_santa_pairs
  where household_id = old.household_id and exists (
    select from secret_santa_pairs where old.id in (giver_member_id, receiver_member_id));
  if found then
    -- The others may have bought something already.
    update households set draw_ended_at = now() where id = old.household_id;
  end if;
  return old;
end $$;

create trigger end_draw before delete on household_members
  for each row execute function access.end_draw();
