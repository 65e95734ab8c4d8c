create view api.households with (security_invoker = true) as
  select id, name, owner_user_id, created_at, updated_at from public.households;

create view api.household_members with (security_invoker = true) as
  select id, household_id, user_id, role, status, member_email, created_at from public.household_members;

create view api.profiles with (security_invoker = true) as
  select user_id, created_at, updated_at from public.profiles;

create view api.christmas_settings with (security_invoker = true) as
  select household_id, active_year, household_name, onboarding_completed, ai_inactivity_nudges_enabled, updated_at
  from public.christmas_settings;

create view api.birthday_settings with (security_invoker = true) as
  select household_id, last_mode, updated_at from public.birthday_settings;

grant select on api.households, api.household_members, api.profiles, api.christmas_settings, api.birthday_settings
  to tovera_member;
grant update (onboarding_completed) on api.christmas_settings to tovera_member;

-- My own household, made on first use. As long as nothing is planned in it, it waits for the Christmas to come. Looks
-- past the rules: nobody is a member yet.
create function api.ensure_default_household() returns uuid
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid := current_user_id();
begin
  if not exists (select from households where owner_user_id = me and is_default) then
    insert into profiles (user_id) select id from users where id = me on conflict do nothing;
    -- Two tabs may open at once: the second waits here and finds the first one's household.
    insert into households (name, owner_user_id, is_default) select 'My Christmas', id, true from users where id = me
    on conflict (owner_user_id) where is_default do nothing;
  end if;
  if not only_reads() then
    update christmas_settings settings set active_year = christmas_year()
    from households household
    where household.id = household_id and owner_user_id = me and is_default and active_year < christmas_year()
      and not exists (select from rooms where rooms.household_id = household.id)
      and not exists (select from items where items.household_id = household.id and not is_stash);
  end if;
  return (select id from households where owner_user_id = me and is_default);
end $$;

-- The households I plan in, my own first, and what I see there.
create function api.list_my_households()
returns table (
  household_id uuid, household_name text, member_role text, owner_email text, started_at timestamptz, holds text)
language sql stable as $$
  select household.id, household.name, member.role, owner.member_email, household.created_at,
    case
      when access.holds_plans(household.id) then 'plans'
      when exists (
        select from items where items.household_id = household.id and is_stash and status <> 'bought') then 'ideas'
      when exists (select from items where items.household_id = household.id and is_stash) then 'stash'
      when exists (select from items where items.household_id = household.id) then 'expenses'
      else 'nothing'
    end
  from household_members member
  join households household on household.id = member.household_id
  join household_members owner on owner.household_id = household.id and owner.role = 'owner'
  where member.user_id = access.current_user_id() and member.status = 'active'
  order by household.is_default and household.owner_user_id = access.current_user_id() desc, member.created_at, household.id
$$;

-- All that planning opens with, in one answer: the household this device showed last, or else my own or my family's,
-- its settings, and where else I plan.
create function api.open_planning(_last_household_id text default null) returns json
language plpgsql as $$
declare
  own constant uuid := api.ensure_default_household();
  chosen constant uuid := coalesce(
    (select id from api.households where id::text = _last_household_id), access.household_of_others(own), own);
begin
  return json_build_object(
    'household', (select to_json(household) from api.households household where id = chosen),
    'christmas_settings', (
      select to_json(settings) from api.christmas_settings settings where household_id = chosen),
    'birthday_settings', (select to_json(settings) from api.birthday_settings settings where household_id = chosen),
    'profile', (select to_json(profile) from api.profiles profile),
    'spaces', (select coalesce(json_agg(space), '[]') from api.list_my_households() space),
    'suggestions_wait', access.suggestions_wait(chosen),
    'has_lost_household', (select lost_household_id is not null from public.profiles));
end $$;

-- I have read that a household of somebody else is closed to me.
create function api.know_lost_household() returns void
language sql security definer set search_path = public, access as $$
  update profiles set lost_household_id = null where user_id = current_user_id()
$$;

-- A number that moves whenever something changes that this member sees.
create function api.get_planning_change_version(_household_id uuid) returns bigint
language plpgsql stable as $$
begin
  return (
    select version
    from public.member_versions
    join public.household_members member on member.id = member_id
    where household_id = _household_id and user_id = access.current_user_id() and status = 'active');
end $$;
