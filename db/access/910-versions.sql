-- A household's version counts the transactions that changed it. The count is raised as they commit:
-- raised earlier, it would make everyone who plans in the household wait for each other.
create function access.note_changed_households() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if tg_table_name = 'households' then
    insert into changed_households (household_id) select distinct id from changed on conflict do nothing;
  elsif tg_table_name = 'items' then
    -- A private gift must not be noticed by the others.
    insert into changed_households (household_id)
    select distinct household_id from changed where private_owner_user_id is null on conflict do nothing;
  else
    insert into changed_households (household_id) select distinct household_id from changed on conflict do nothing;
  end if;
  return null;
end $$;

-- A gift's recipients need no watching: a change of them renews the gift.
do $$
declare watched text;
begin
  foreach watched in array array[
    'households', 'household_members', 'christmas_settings', 'birthday_settings', 'rooms', 'room_exclusions', 'items']
  loop
    execute format('create trigger note_inserted after insert on %I referencing new table as changed
      for each statement execute function access.note_changed_households()', watched);
    execute format('create trigger note_updated after update on %I referencing new table as changed
      for each statement execute function access.note_changed_households()', watched);
    execute format('create trigger note_deleted after delete on %I referencing old table as changed
      for each statement execute function access.note_changed_households()', watched);
  end loop;
end $$;

-- The first of a transaction's households raises them all, in order, so that no two transactions wait for each
-- other; the rest find nothing left to do.
create function access.raise_versions() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  this_transaction constant xid8 := new.transaction_id;
  next_household uuid;
begin
  if exists (
    select from changed_households where transaction_id = this_transaction and household_id = new.household_id)
  then
    for next_household in
      select household_id from changed_households where transaction_id = this_transaction order by household_id
    loop
      update household_versions set version = version + 1 where household_id = next_household;
    end loop;
    delete from changed_households where transaction_id = this_transaction;
  end if;
  return null;
end $$;

create constraint trigger raise_versions after insert on changed_households
  deferrable initially deferred for each row execute function access.raise_versions();
