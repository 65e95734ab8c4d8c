-- Gifts for someone kept from me, joint gifts included.
create function access.my_hidden_item_ids() returns setof uuid
language sql stable security definer set search_path = public, access as $$
  select item_id from item_recipients where room_id in (select my_hidden_room_ids())
$$;

alter table items enable row level security;
create policy "members see gifts" on items for select to tovera_member
  using (
    household_id in (select access.my_household_ids())
    and (private_owner_user_id is null or private_owner_user_id = access.current_user_id())
    and id not in (select access.my_hidden_item_ids()));
create policy "members add gifts" on items for insert to tovera_member
  with check (
    household_id in (select access.my_household_ids())
    and (private_owner_user_id is null or private_owner_user_id = access.current_user_id()));
create policy "members change gifts" on items for update to tovera_member
  using (
    household_id in (select access.my_household_ids())
    and (private_owner_user_id is null or private_owner_user_id = access.current_user_id())
    and id not in (select access.my_hidden_item_ids()));
create policy "members remove gifts" on items for delete to tovera_member
  using (
    household_id in (select access.my_household_ids())
    and (private_owner_user_id is null or private_owner_user_id = access.current_user_id())
    and id not in (select access.my_hidden_item_ids()));

-- A recipient is seen and changed with the gift, and named only by those who may see the person.
alter table item_recipients enable row level security;
create policy "recipients are seen with their gift" on item_recipients for select to tovera_member
  using (exists (select from items where items.id = item_id));
create policy "recipients are changed with their gift" on item_recipients for all to tovera_member
  using (exists (select from items where items.id = item_id))
  with check (
    exists (select from items where items.id = item_id)
    and exists (select from rooms where rooms.id = room_id));

alter table upcoming_occasions enable row level security;
create policy "members see occasions" on upcoming_occasions for select to tovera_member
  using (household_id in (select access.my_household_ids()));

grant select, insert, update, delete on items, item_recipients to tovera_member;
grant select on upcoming_occasions to tovera_member;
