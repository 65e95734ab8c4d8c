-- Whoever reads a shared plan asks every half a minute whether it still tells them what it did. The answer is a
-- fingerprint of just that, so it says nothing of what is kept from them. It is worked out anew when anything at all
-- changed in the household, whoever may know of it.

-- Notes a change with its own transaction: a counter would make everyone who plans in the household wait for each other.
create function access.note_changed_household() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into household_changes (household_id)
  select id from households where id in (select household_id from changed);
  return null;
end $$;

-- New tables join by themselves.
do $$
declare
  watched text;
  change text;
begin
  for watched in
    select relname
    from pg_class join pg_attribute on attrelid = pg_class.oid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attname = 'household_id'
      -- These change when somebody only looks.
      and relname not in (
        'analytics_events', 'birthday_plans', 'plans_filed', 'household_changes', 'shared_plan_versions')
  loop
    foreach change in array array['insert', 'update', 'delete'] loop
      execute format('create trigger %I after %s on %I referencing %s table as changed
        for each statement execute function access.note_changed_household()',
        'note_household_' || change, change, watched, case change when 'delete' then 'old' else 'new' end);
    end loop;
  end loop;
end $$;

-- People are called by their names there, and kept from what is for them by their addresses.
create function access.note_renamed_user() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into household_changes (household_id)
  select household_id from household_members where user_id = new.id
  union
  select household_id from shares where user_id = new.id and household_id is not null;
  return null;
end $$;

create trigger note_renamed after update on users
  for each row when ((old.email, old.metadata) is distinct from (new.email, new.metadata))
  execute function access.note_renamed_user();

-- A plan also changes with the day.
create function access.state_of_household(_household_id uuid) returns text
language plpgsql stable as $$
begin
  return (
    select md5(coalesce(string_agg(id::text, ' ' order by id), '')) || uk_day()
    from household_changes where household_id = _household_id);
end $$;

-- What a shared plan and its tasks tell the caller now, as fingerprints, or nothing without access.
create function access.shared_plan_version(_household_id uuid, _plan_kind text, _occasion_id uuid) returns jsonb
language plpgsql security definer set search_path = public, access as $$
declare
  -- Looked at first: what changes while the plan is being read is found the next time.
  present constant text = state_of_household(_household_id);
  present_version jsonb;
begin
  select version into present_version
  from shared_plan_versions
  where user_id = current_user_id() and household_id = _household_id and plan_kind = _plan_kind
    and occasion_id is not distinct from _occasion_id and state = present;
  if found then
    return present_version;
  end if;

  select jsonb_build_object(
    'plan', plan.version,
    'tasks', tasks_i_see(_household_id, '{shopping,wrapping,return_refund}') -> 'versions')
  into present_version
  from read_shared_plan(_household_id, _plan_kind, _occasion_id) plan;
  if found and not only_reads() then
    insert into shared_plan_versions (user_id, household_id, plan_kind, occasion_id, state, version)
    values (current_user_id(), _household_id, _plan_kind, _occasion_id, present, present_version)
    on conflict (user_id, household_id, plan_kind, occasion_id) do update
    set state = excluded.state, version = excluded.version;
  end if;
  return present_version;
end $$;

-- Other rules may tell something else of the same plan.
truncate shared_plan_versions;

-- Forgets changes, and with them all that was worked out before, lest an earlier state seem to be back.
create function access.forget_household_changes(moment timestamptz) returns void
language plpgsql as $$
declare
  before constant timestamptz = least(moment, now()) - interval '1 hour';
begin
  delete from shared_plan_versions
  where household_id in (select household_id from household_changes where made_at < before);
  delete from household_changes where made_at < before;
end $$;
