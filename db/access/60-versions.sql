-- A household's version counts the transactions that changed it. The count is raised as they commit:
-- raised earlier, it would make everyone who plans in the household wait for each other.
create function access.note_changed_households() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if tg_table_name = 'households' then
    insert into changed_households (household_id) select distinct id from changed order by id on conflict do nothing;
  else
    insert into changed_households (household_id)
    select distinct household_id from changed order by household_id on conflict do nothing;
  end if;
  return null;
end $$;

do $$
declare watched text;
begin
  foreach watched in array array[
    'households', 'household_members', 'christmas_settings', 'birthday_settings', 'rooms', 'room_exclusions',
    'items', 'item_recipients']
  loop
    execute format('create trigger note_inserted after insert on %I referencing new table as changed
      for each statement execute function access.note_changed_households()', watched);
    execute format('create trigger note_updated after update on %I referencing new table as changed
      for each statement execute function access.note_changed_households()', watched);
    execute format('create trigger note_deleted after delete on %I referencing old table as changed
      for each statement execute function access.note_changed_households()', watched);
  end loop;
end $$;

create function access.raise_version() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update household_versions set version = version + 1 where household_id = new.household_id;
  delete from changed_households
  where transaction_id = new.transaction_id and household_id = new.household_id;
  return null;
end $$;

create constraint trigger raise_version after insert on changed_households
  deferrable initially deferred for each row execute function access.raise_version();

create function access.start_version() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into household_versions (household_id) values (new.id);
  return null;
end $$;

create trigger start_version after insert on households for each row execute function access.start_version();
