-- People go with their gifts, except those that are for somebody else as well. Looks past the rules, since gifts
-- hidden from whoever removes the person go too.
create function access.remove_gifts_of_person() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  -- Locked before their people are, and in one order, as in a save.
  gifts constant uuid[] = array(
    select id from items where id in (select item_id from item_recipients where room_id = old.id)
    order by id for update);
begin
  delete from items
  where id = any (gifts) and not exists (select from item_recipients where item_id = items.id and room_id <> old.id);
  -- A gift for others too stays as hidden as it was.
  update items set once_for = once_for || old.id
  where id = any (gifts) and exists (select from households where id = old.household_id);
  delete from item_recipients where room_id = old.id;
  return old;
end $$;

create trigger remove_gifts_of_person before delete on rooms
  for each row execute function access.remove_gifts_of_person();

-- By its letters alone: "ben " is Ben. A name without any is as it was typed.
create function access.name_hash(name text) returns bytea
language sql immutable as $$
  select address_hash(coalesce(nullif(regexp_replace(lower(name), '[[:space:][:punct:]]+', '', 'g'), ''), name))
$$;

-- Looks past the rules, as nobody may change what an owner said.
create function access.remember_secret() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update kept_from_readers
  set former_names = (name_hash(old.name) || array_remove(former_names, name_hash(old.name)))[:20]
  where household_id = old.household_id and room_id = old.id;
  return null;
end $$;

create trigger remember_secret after delete on rooms
  for each row execute function access.remember_secret();
create trigger remember_renamed_secret after update of name on rooms for each row
  when (access.name_hash(old.name) <> access.name_hash(new.name))
  execute function access.remember_secret();

-- Whoever was taken off the list, or is called otherwise by now, is as secret as they were once somebody is added,
-- renamed or brought back who is called so: from the first moment. When that is done by somebody they are kept from they
-- aren't: it would tell of it. Two people of one name on the list may be two people.
create function access.keep_secret_again() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  called constant bytea = name_hash(new.name);
begin
  insert into kept_from_readers (household_id, room_id, reader)
  select distinct new.household_id, new.id, reader
  from kept_from_readers kept
  left join rooms former on former.id = room_id
  where kept.household_id = new.household_id
    and case when name_hash(name) = called then archived else called = any (former_names) end
    and room_id not in (select my_hidden_room_ids())
    and new.id <> all (shown_again)
  on conflict do nothing;
  return new;
end $$;

create trigger keep_secret_again before insert on rooms
  for each row execute function access.keep_secret_again();
create trigger keep_secret_by_name before update of name, archived on rooms for each row
  when (access.name_hash(old.name) <> access.name_hash(new.name) or old.archived and not new.archived)
  execute function access.keep_secret_again();

-- Takes back that these people are kept from a reader. That holds however often they are put aside and restored.
create function access.show_again(_household_id uuid, _room_ids uuid[], _reader bytea) returns void
language sql as $$
  delete from kept_from_readers where household_id = _household_id and reader = _reader and room_id = any (_room_ids);
  update kept_from_readers kept set shown_again = shown_again || person.id
  from rooms person
  where kept.household_id = _household_id and reader = _reader
    and person.household_id = _household_id and person.id = any (_room_ids) and person.id <> all (shown_again)
    and access.name_hash(person.name) = any (former_names || (
      select access.name_hash(name) from rooms former where former.id = room_id))
$$;

-- From when the thirty days count is for the server to say: the clock of a phone may be months behind.
create function access.start_deletion() returns trigger
language plpgsql as $$
begin
  new.deleted_at := now();
  new.delete_after := now() + interval '30 days';
  return new;
end $$;

-- Whoever is deleted once more has thirty days again.
create trigger start_deletion before update of deletion_pending on rooms
  for each row when (new.deletion_pending) execute function access.start_deletion();
create trigger start_deletion_of_new before insert on rooms
  for each row when (new.deletion_pending) execute function access.start_deletion();

-- Whoever was deleted thirty days ago, and can't be restored any more: some at a time, so that nobody waits for it.
-- Answers whether there may be more.
create function access.remove_deleted_people(at timestamptz) returns boolean
language plpgsql as $$
begin
  delete from rooms where id = any (array(
    select id from rooms where deletion_pending and delete_after <= at order by id limit 50 for update));
  return found;
end $$;
