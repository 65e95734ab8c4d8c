-- From whom each gift is kept, as kept_people says. A private one, from all members but the one it is private to.
create view access.kept_gifts as
  select item_id, user_id
  from access.kept_people
  join item_recipients using (household_id, room_id)
  union all
  select item.id, user_id
  from access.kept_people kept
  join items item using (household_id)
  where once_for <> '{}' and kept.room_id = any (once_for)
  union all
  select item.id, user_id
  from access.kept_people kept
  join items item using (household_id)
  where not is_extra_expense and added_by_user_id is distinct from user_id
    -- Once, however many people are kept from somebody. With `distinct`, those of all households would be read.
    and not exists (
      select from access.kept_people earlier
      where earlier.household_id = kept.household_id and earlier.user_id = kept.user_id
        and earlier.room_id < kept.room_id)
    and not exists (select from item_recipients where item_id = item.id)
  union all
  select item.id, user_id
  from items item
  join household_members member using (household_id)
  where item.private_owner_user_id <> member.user_id;

create function access.my_hidden_item_ids() returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
begin
  return query select item_id from kept_gifts where user_id = current_user_id();
end $$;

alter table items enable row level security;
create policy "members plan the gifts not kept from them" on items to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and id not in (select access.my_hidden_item_ids()))
  with check (
    household_id = any (array(select access.my_household_ids()))
    and (private_owner_user_id is null or private_owner_user_id = access.current_user_id()));

-- Seen with the gift; added only by those who see both the gift and the person.
alter table item_recipients enable row level security;
create policy "members plan for whom a gift is" on item_recipients to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and item_id not in (select access.my_hidden_item_ids()))
  with check (
    exists (select from items where items.id = item_id) and exists (select from rooms where rooms.id = room_id));

grant select, insert, update, delete on items, item_recipients to tovera_member;
