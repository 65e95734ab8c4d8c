-- The people a household's owner keeps from me. Whatever names one of them is hidden with them.
create function access.my_hidden_room_ids() returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
begin
  return query select room_id from kept_people where user_id = current_user_id();
end $$;

alter table rooms enable row level security;
create policy "members plan for the people not kept from them" on rooms to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and id not in (select access.my_hidden_room_ids()))
  with check (household_id = any (array(select access.my_household_ids())));

grant select, insert, update, delete on rooms to tovera_member;
