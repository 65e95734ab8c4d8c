alter table item_responsibilities enable row level security;
create policy "tasks are seen with their gift" on item_responsibilities for select to tovera_member
  using (exists (select from items where items.id = item_id));
create policy "members take tasks on themselves" on item_responsibilities for insert to tovera_member
  with check (
    assignee_user_id = (select access.current_user_id()) and exists (select from items where items.id = item_id));
create policy "a task is dropped by its holder or the household's owner" on item_responsibilities
  for delete to tovera_member
  using (
    assignee_user_id = (select access.current_user_id())
    or household_id in (select access.my_own_household_ids()));
grant select, insert, delete on item_responsibilities to tovera_member;

alter table gift_purchases enable row level security;

-- Whether several people buy for a household and so have to tell each other: members, and whoever shops in a plan that
-- it shares. Looks past the rules, since shares are the owner's.
create function access.has_several_buyers(household uuid) returns boolean
language sql stable security definer set search_path = public, access as $$
  select
    (select count(*) > 1 from household_members where household_id = household and status = 'active')
    or exists (
      select from shares
      where household_id = household and kind = 'plan' and user_id is not null and permission_level >= 2)
$$;

-- The same for a household of mine.
create function access.buys_together(household uuid) returns boolean
language sql stable as $$
  select household in (select access.my_household_ids()) and access.has_several_buyers(household)
$$;

-- A task ends with its work, in the same transaction, whoever did it and however. Looks past the rules: the task
-- may be anybody's.
create function access.end_tasks() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  delete from item_responsibilities
  where item_id = new.id and not case task_kind
    when 'shopping' then
      new.status = 'need_to_get' and not new.is_stash and not new.is_extra_expense
      and new.private_owner_user_id is null
      -- Nobody can buy what somebody else is making.
      and (new.gift_type is distinct from 'handmade' or old.gift_type is not distinct from 'handmade')
    when 'wrapping' then new.status = 'bought' and not new.wrapped
    when 'return_refund' then new.status = 'bought' and not new.return_resolved
  end;
  return null;
end $$;

create trigger end_tasks after update on items for each row when (
  (old.status, old.gift_type, old.is_stash, old.is_extra_expense, old.wrapped, old.return_resolved,
    old.private_owner_user_id)
  is distinct from
  (new.status, new.gift_type, new.is_stash, new.is_extra_expense, new.wrapped, new.return_resolved,
    new.private_owner_user_id))
  execute function access.end_tasks();

-- Nor does anybody shop for a gift that is for nobody any more. Asked last, since a save names all its people anew.
create function access.end_shopping_for_nobody() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  delete from item_responsibilities
  where item_id = old.item_id and task_kind = 'shopping'
    and not exists (select from item_recipients where item_id = old.item_id);
  return null;
end $$;

create constraint trigger end_shopping_for_nobody after delete on item_recipients deferrable initially deferred
  for each row when (old.is_primary) execute function access.end_shopping_for_nobody();

-- Remembers who marked a gift as bought, for as long as it counts as bought by one of us.
create function access.note_buyer() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if new.status = 'bought' and not new.purchased_by_other then
    insert into gift_purchases (item_id, buyer_user_id)
    select new.id, id from users where id = current_user_id()
    on conflict do nothing;
  else
    delete from gift_purchases where item_id = new.id;
  end if;
  return null;
end $$;

create trigger note_buyer after update on items for each row
  when ((old.status, old.purchased_by_other) is distinct from (new.status, new.purchased_by_other))
  execute function access.note_buyer();

-- Whoever leaves a household leaves the tasks there to others.
create function access.leave_tasks() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  delete from item_responsibilities where household_id = old.household_id and assignee_user_id = old.user_id;
  return null;
end $$;

create trigger leave_tasks after delete on household_members
  for each row execute function access.leave_tasks();
