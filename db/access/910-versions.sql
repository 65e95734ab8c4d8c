-- A member's version counts the transactions that changed something they see. It is raised as they commit: raised
-- earlier, it would make everyone who plans in the household wait for each other.
create function access.note_change(item_ids uuid[], member_ids uuid[]) returns void
language plpgsql as $$
begin
  insert into running_changes (item_id, member_id)
  -- A statement that changed nothing leaves no trace, such as whenever somebody opens the planner.
  select null::uuid, null::uuid where item_ids <> '{}' or member_ids <> '{}'
  union all
  select unnest(item_ids), null
  union all
  select null, unnest(member_ids)
  on conflict do nothing;
end $$;

-- What every member sees.
create function access.note_changed_households() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if tg_table_name = 'households' then
    perform note_change('{}', array(select id from household_members where household_id in (select id from changed)));
  else
    perform note_change('{}', array(
      select id from household_members where household_id in (select household_id from changed)));
  end if;
  return null;
end $$;

-- Every member, and whoever came or went on their devices that show another household. Whoever went is noted too, for
-- the end of their version.
create function access.note_changed_memberships() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform note_change('{}', array(
    select id from changed
    union
    select id from household_members
    where household_id = any (array(select household_id from changed))
      or user_id = any (array(select user_id from changed))));
  return null;
end $$;

-- Whoever a person comes to be kept from loses what tells of them, and their tasks. The owner finds that person marked.
-- Of somebody who is only just being added, nothing was told yet.
create function access.note_changed_readers() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform leave_hidden_tasks(array(
    select item_id from item_responsibilities where household_id in (select household_id from changed)));
  perform note_change('{}', array(
    select member.id
    from changed
    left join users on address_hash(email) = reader
    join household_members member
      on member.household_id = changed.household_id and (user_id = users.id or role = 'owner')
    where tg_op = 'DELETE' or exists (select from rooms where id = room_id)));
  return null;
end $$;

create function access.note_changed_people() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform note_change('{}', array(
    select distinct member.id
    from changed person
    join household_members member using (household_id)
    where not exists (select from kept_people where room_id = person.id and user_id = member.user_id)));
  return null;
end $$;

-- Whoever sees the occasion. That somebody deleted it for themselves concerns only them.
create function access.note_changed_occasion() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  -- Of many occasions only the first is sure to be noted. Whatever else follows from a change waits for this.
  if exists (
    select from running_changes
    where transaction_id = pg_current_xact_id() and item_id is null and member_id is not null)
  then
    perform insist_on_time();
  end if;
  perform note_change('{}', case
    when tg_op = 'UPDATE' and new.deleted_by <> old.deleted_by then
      array(select unnest(new.deleted_by) except select unnest(old.deleted_by))
    else members_who_see_occasion(coalesce(new.id, old.id))
  end);
  return coalesce(new, old);
end $$;
create trigger note_change after insert or update on upcoming_occasions
  for each row execute function access.note_changed_occasion();
create trigger note_removed before delete on upcoming_occasions
  for each row execute function access.note_changed_occasion();

-- Whoever sees the gift now. Its people may still change in this transaction, so raise_versions() asks again. That
-- is also why a change of recipients needs no watching, as long as the gift is saved before them.
create function access.note_changed_gifts() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform note_change(
    array(select id from changed),
    case tg_op when 'UPDATE' then members_who_see(array(select id from changed)) else '{}' end);
  return null;
end $$;

-- Planned once, as planning takes ten times as long as the answer for one gift, and by index: the plan outlives the
-- time when tables are small.
create function access.members_who_see(_item_ids uuid[]) returns uuid[]
language plpgsql stable set plan_cache_mode = force_generic_plan set enable_seqscan = off as $$
begin
  return array(
    select distinct member_id
    from (
      select item.id as item_id, member.id as member_id
      from items item join household_members member using (household_id)
      where item.id = any (_item_ids)
      except all
      select item_id, id from kept_gifts join household_members using (user_id) where item_id = any (_item_ids)
    ) seen);
end $$;

do $$
declare
  watched text;
  noting text;
  change text;
begin
  for watched, noting in values
    ('households', 'note_changed_households'), ('household_members', 'note_changed_memberships'),
    ('christmas_settings', 'note_changed_households'), ('birthday_settings', 'note_changed_households'),
    ('kept_from_readers', 'note_changed_readers'), ('rooms', 'note_changed_people'), ('items', 'note_changed_gifts')
  loop
    foreach change in array array['insert', 'update', 'delete'] loop
      continue when change = 'delete' and watched = 'items';
      -- They come and go. In between, only what somebody was called is noted.
      continue when change = 'update' and watched = 'kept_from_readers';
      execute format('create trigger %I after %s on %I referencing %s table as changed
        for each statement execute function access.%I()',
        'note_' || change, change, watched, case change when 'delete' then 'old' else 'new' end, noting);
    end loop;
  end loop;
end $$;

-- From whom a gift was kept is known only until it goes.
create function access.note_removed_gift() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  -- Of many gifts only the first few need a look: until everybody has noticed something.
  if exists (
    select from household_members member
    where household_id = old.household_id and not exists (
      select from running_changes
      where transaction_id = pg_current_xact_id() and item_id is null and member_id = member.id))
  then
    perform note_change('{}', members_who_see(array[old.id]));
  end if;
  return old;
end $$;
create trigger note_removed before delete on items for each row execute function access.note_removed_gift();

create function access.raise_versions() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  changed_gifts constant uuid[] = array(
    select item_id from running_changes where transaction_id = new.transaction_id and item_id is not null);
  next_member uuid;
begin
  perform leave_hidden_tasks(changed_gifts);
  perform note_people_of_occasions(changed_gifts);
  -- In order, so that no two transactions wait for each other.
  for next_member in
    select member_id from running_changes where transaction_id = new.transaction_id and member_id is not null
    union
    select unnest(members_who_see(changed_gifts))
    order by member_id
  loop
    update member_versions set version = version + 1 where member_id = next_member;
  end loop;
  with noted as (
    delete from running_changes where transaction_id = new.transaction_id returning member_id
  )
  delete from member_versions version
  where member_id in (select member_id from noted)
    and not exists (select from household_members where id = version.member_id);
  return null;
end $$;

create constraint trigger raise_versions after insert on running_changes
  deferrable initially deferred for each row when (new.item_id is null and new.member_id is null)
  execute function access.raise_versions();

create function access.start_version() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into member_versions (member_id) values (new.id);
  return null;
end $$;

create trigger start_version after insert on household_members
  for each row execute function access.start_version();

alter table member_versions enable row level security;
create policy "members see that something changed for them" on member_versions for select to tovera_member
  using (member_id in (select id from household_members where user_id = (select access.current_user_id())));
grant select on member_versions to tovera_member;
