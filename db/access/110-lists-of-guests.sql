-- All that names an account, and whether it moves along when a guest signs in to an account they have already.
-- What doesn't, ends with the guest. A test asks this of every table.
create function access.ties_to_accounts() returns table (tied text, by_column text, moves boolean)
language sql immutable as $$
  values
    ('households', 'owner_user_id', true),
    ('household_members', 'user_id', true),
    ('items', 'private_owner_user_id', true),
    ('item_responsibilities', 'assignee_user_id', true),
    ('gift_purchases', 'buyer_user_id', true),
    ('gift_files', 'uploader_user_id', true),
    ('items', 'added_by_user_id', true),
    ('upcoming_occasions', 'added_by_user_id', true),
    ('people_of_occasions', 'added_by_user_id', true),
    ('traditions', 'created_by_user_id', true),
    ('tradition_occurrences', 'completed_by_user_id', true),
    ('shares', 'owner_user_id', true),
    -- Moved below, where the account doesn't have the same.
    ('saved_favourites', 'user_id', false),
    ('price_watches', 'user_id', false),
    ('shopping_preferences', 'user_id', false),
    -- Guests are given no access to what others share.
    ('shares', 'user_id', false),
    ('plan_gift_suggestions', 'suggested_by_user_id', false),
    -- Guests keep no wishlist, and are shown nobody's.
    ('personal_wishlist_items', 'user_id', false),
    ('wishlist_claims', 'viewer_user_id', false),
    ('analytics_events', 'user_id', true),
    ('client_error_events', 'user_id', true),
    ('profiles', 'user_id', false),
    ('planning_drafts', 'user_id', false),
    -- Guests restore none.
    ('backup_restores', 'user_id', false),
    -- No guest is one.
    ('operators', 'user_id', false),
    ('live_alerts', 'user_id', false),
    -- Noted anew where it is so.
    ('full_accounts', 'user_id', false),
    ('shared_plan_versions', 'user_id', false),
    -- They are seen again within a minute.
    ('live_usage', 'user_id', false),
    -- Guests plan no events.
    ('my_event_series', 'owner_user_id', false),
    ('my_event_payday_budgets', 'owner_user_id', false),
    -- Spent by then: they open nothing, but their readers still learn that.
    ('link_codes', 'user_id', true),
    -- Ways in to the guest, which must not become ways in to the account.
    ('sign_ins', 'user_id', false),
    -- Devices that ask to sign in: to this account from now on.
    ('ended_sign_ins', 'user_id', true),
    ('known_devices', 'user_id', false),
    ('identities', 'user_id', false),
    ('provider_visits', 'guest_id', false),
    ('app_requests', 'user_id', false),
    ('connected_apps', 'user_id', false)
$$;

-- Whether anybody planned anything in a household: looks wherever something can belong to one, but for what every
-- household has from its first day.
create function access.holds_anything(household uuid) returns boolean
language plpgsql as $$
declare
  part record;
  is_there boolean;
begin
  for part in
    select conrelid::regclass as name, attname as by_column
    from pg_constraint
    join pg_attribute on attrelid = conrelid and attnum = conkey[1]
    where confrelid = 'households'::regclass and contype = 'f' and confdeltype = 'c'
      and conrelid::regclass::text not in (
        'household_members', 'christmas_settings', 'birthday_settings', 'plans_filed', 'gift_files',
        'household_changes', 'shared_plan_versions')
  loop
    execute format('select exists (select from %s where %I = $1)', part.name, part.by_column)
    into is_there using household;
    if is_there then
      return true;
    end if;
  end loop;
  return false;
end $$;

-- Brings all that a guest planned into the account they have signed in to, and ends the guest.
create function access.bring_guest(guest uuid, account uuid) returns void
language plpgsql as $$
declare
  tie record;
  has_own_list boolean;
begin
  -- Locked, so that nothing is added to a list while it moves, and that two sign-ins at once bring it once.
  perform from users where id in (guest, account) order by id for update;
  if not exists (select from users where id = guest and is_anonymous) then
    return;
  end if;
  perform from households where owner_user_id in (guest, account) order by id for update;

  delete from households where owner_user_id = guest and not access.holds_anything(id);
  -- An account without a list opens with this one.
  delete from households empty
  where owner_user_id = account and is_default and not access.holds_anything(id)
    and exists (select from households where owner_user_id = guest and is_default)
    and not exists (select from household_members where household_id = empty.id and user_id is distinct from account);
  if exists (select from households where owner_user_id = guest) then
    perform access.insist_on_room(account, access.size_of(guest), 'no_room_for_list');
  end if;
  has_own_list := exists (select from households where owner_user_id = account and is_default);
  update households
  set is_default = false, name = access.name_of_brought_list(households, account)
  where owner_user_id = guest and is_default and has_own_list;

  perform access.end_sign_ins(guest);
  update link_codes set used_at = now() where user_id = guest and used_at is null;
  update saved_favourites favourite set user_id = account
  where user_id = guest and not exists (
    select from saved_favourites
    where user_id = account and (kind, source_key) = (favourite.kind, favourite.source_key));
  update price_watches watch set user_id = account
  where user_id = guest and not exists (
    select from price_watches where user_id = account and item_id = watch.item_id);
  update shopping_preferences set user_id = account
  where user_id = guest and not exists (select from shopping_preferences where user_id = account);
  for tie in select * from access.ties_to_accounts() where moves loop
    execute format('update %I set %2$I = $1 where %2$I = $2', tie.tied, tie.by_column) using account, guest;
  end loop;
  update household_members set member_email = (select email from users where id = account) where user_id = account;
  delete from users where id = guest;
end $$;

-- Lists are told apart by the day they were started, and by the time when there are several of one day.
create function access.name_of_brought_list(list households, account uuid) returns text
language sql stable as $$
  select case
    when exists (select from households where owner_user_id = account and name = by_day)
      then by_day || to_char(started, ', HH24:MI')
    else by_day
  end
  from (select list.created_at at time zone 'Europe/London' as started) moment,
    lateral (select 'List from ' || to_char(started, 'FMDD FMMonth YYYY') as by_day) name
$$;

-- What somebody's own list comes to, without a name or a title: it is told to whoever reads a mail, and that may be
-- a stranger.
create function access.list_in_short(account uuid) returns json
language sql stable as $$
  select json_build_object(
    'startedAt', household.created_at,
    'year', settings.active_year,
    'people', (select count(*) from rooms where household_id = household.id and not archived),
    'gifts', (
      select count(*) from items
      where household_id = household.id and not is_extra_expense and coalesce(private_owner_user_id = account, true)),
    'familyLinks', (select count(*) from shared_lists where household_id = household.id and active))
  from households household
  join christmas_settings settings on household_id = household.id
  where owner_user_id = account and is_default
$$;
