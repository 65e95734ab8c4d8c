create function access.my_member_ids() returns uuid[]
language sql stable security definer set search_path = public, access as $$
  select array(select id from household_members where user_id = current_user_id())
$$;

-- One that somebody deleted without seeing its gifts is gone for them, until they see a gift in it.
alter table upcoming_occasions enable row level security;
create policy "members see occasions" on upcoming_occasions for select to tovera_member
  using (
    household_id = any (array(select access.my_household_ids()))
    and (not kept_from && (select access.my_member_ids())
      or exists (select from items where upcoming_occasion_id = upcoming_occasions.id)));
create policy "members add occasions" on upcoming_occasions for insert to tovera_member
  with check (household_id = any (array(select access.my_household_ids())));
create policy "members change occasions that aren't over" on upcoming_occasions for update to tovera_member
  using (household_id = any (array(select access.my_household_ids())) and archived_at is null)
  with check (household_id = any (array(select access.my_household_ids())));
grant select, insert, update on upcoming_occasions to tovera_member;

-- Only an occasion without gifts can go. Whoever can't see those it has finds it gone too, since a refusal would tell
-- of them, and it stays for the others.
create function access.delete_occasion() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform from upcoming_occasions where id = old.id and archived_at is null for update;
  if not found then
    return null;
  end if;
  if exists (
    select from items where upcoming_occasion_id = old.id and id not in (select my_hidden_item_ids()))
  then
    perform refuse('occasion_with_gifts');
  end if;
  if exists (select from items where upcoming_occasion_id = old.id) then
    update upcoming_occasions set kept_from = kept_from || my_member_ids() where id = old.id;
  else
    delete from upcoming_occasions where id = old.id;
  end if;
  return old;
end $$;

-- Gifts are for the year of their occasion, also when it is put off until the next.
create function access.put_off_gifts() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update items set occasion_year = extract(year from new.occasion_date) where upcoming_occasion_id = new.id;
  return null;
end $$;

create trigger put_off_gifts after update on upcoming_occasions for each row
  when (extract(year from old.occasion_date) is distinct from extract(year from new.occasion_date))
  execute function access.put_off_gifts();
