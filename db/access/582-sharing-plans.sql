-- Whom I can include when I share a plan of my household, in the order of their list.
create function access.people_i_can_share(_household_id uuid) returns json
language sql stable as $$
  select coalesce(json_agg(json_build_object(
    'id', id, 'name', name, 'is_kept_secret', id in (select room_id from kept_from_readers))
    order by sort_order, created_at, id), '[]')
  from rooms
  where household_id = _household_id and not archived and household_id in (select access.my_own_household_ids())
$$;

-- Who has access to a plan of mine, and who is still invited: also by a link that expired, since a fresh one helps them.
-- Whoever plans along sees more than that, and stands among the co-planners. Everybody who is kept from them is named,
-- also who isn't included: those gifts are missing, and only the owner can say that they needn't be.
create function access.access_to_my_plan(_household_id uuid, _plan_kind text, _occasion_id uuid) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'active', coalesce(json_agg(json_build_object(
      'id', share.id,
      'label', coalesce(name_of_account(holder.id), holder.email),
      'permissionLevel', permission,
      'roomIds', room_ids,
      'keptSecret', kept_secret)
      order by granted_at, share.id)
      filter (where holder.id is not null), '[]'),
    'pending', coalesce(json_agg(json_build_object(
      'id', share.id,
      'email', share.email,
      'permissionLevel', permission,
      'roomIds', room_ids,
      'keptSecret', kept_secret) order by share.created_at, share.id) filter (where holder.id is null), '[]'))
  from shares share
  cross join lateral (select (plan_permissions())[permission_level] as permission) named
  left join users holder on holder.id = share.user_id
  cross join lateral (select coalesce(holder.email, share.email) as address) reader
  cross join lateral (
    select coalesce(json_agg(json_build_object(
      'id', id, 'name', name, 'is_kept_secret', true, 'archived', archived)
      order by sort_order, created_at, id), '[]') as kept_secret
    from rooms person join kept_from_readers kept on room_id = id and reader = address_hash(address)
    where person.household_id = share.household_id and not deletion_pending) secrets
  where kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
    and occasion_id is not distinct from _occasion_id and household_id in (select my_own_household_ids())
    and not exists (
      select from household_members member
      where member.household_id = share.household_id and member_email = address and status = 'active')
$$;

-- Whether somebody suggested gifts for a plan of mine. The suggestions themselves are asked for plan by plan.
create function access.suggestions_wait(_household_id uuid) returns boolean
language sql stable security definer set search_path = public, access as $$
  select exists (
    select from plan_gift_suggestions
    where household_id = _household_id and household_id in (select my_own_household_ids()))
$$;

-- The people whose gifts a share is to show, held so that none of them goes meanwhile.
create function access.people_to_show(_household_id uuid, _room_ids uuid[], _blind_room_id uuid) returns uuid[]
language plpgsql as $$
declare
  held constant uuid[] = array(
    select id from rooms where household_id = _household_id and not archived and id = any (_room_ids)
    order by id for key share);
begin
  if held = '{}' or not held @> _room_ids or not coalesce(_blind_room_id = any (held), true) then
    perform access.refuse('person_not_listed');
  end if;
  return held;
end $$;

-- Makes the link by which one other account joins a plan of mine. The link they had before ends.
create function access.share_plan(
  _household_id uuid, _plan_kind text, _occasion_id uuid, _email text, _permission text, _room_ids uuid[],
  _blind_room_id uuid, _token text)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  -- Locked, so that of two invitations at once the later one replaces the earlier.
  perform from households where id = _household_id and owner_user_id = me and is_registered() for no key update;
  if not found then
    perform refuse('not_the_owner');
  end if;
  if _plan_kind = 'occasion' then
    perform from upcoming_occasions
    where id = _occasion_id and household_id = _household_id and archived_at is null for key share;
    if not found then
      perform refuse('nothing_to_share');
    end if;
  end if;
  _room_ids := people_to_show(_household_id, _room_ids, _blind_room_id);
  if exists (
    select from household_members member
    where household_id = _household_id and member_email = _email and status = 'active')
  then
    perform refuse('plans_here_already');
  end if;
  if exists (
    select from shares share join users holder on holder.id = user_id
    where kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
      and occasion_id is not distinct from _occasion_id and holder.email = _email)
  then
    perform refuse('shared_already');
  end if;

  -- What was said of them before isn't taken back by an invitation that doesn't repeat it.
  insert into kept_from_readers select _household_id, _blind_room_id, address_hash(_email) where _blind_room_id is not null
  on conflict do nothing;
  delete from shares
  where kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
    and occasion_id is not distinct from _occasion_id and email = _email and user_id is null;
  insert into shares (
    kind, owner_user_id, household_id, plan_kind, occasion_id, permission_level, room_ids, email, token_hash,
    expires_at)
  values (
    'plan', me, _household_id, _plan_kind, _occasion_id, array_position(plan_permissions(), _permission),
    -- A gift that was once for somebody else too is for those who are left.
    _room_ids || array(
      select distinct unnest(once_for) from items where household_id = _household_id and once_for <> '{}'),
    _email, sha256(convert_to(_token, 'UTF8')), access.unused_until('plan'));
end $$;

-- The functions below answer whether there was something to change: it may have ended in another window.

-- A fresh link in the place of one that nobody has used.
create function access.renew_plan_invitation(_household_id uuid, _share_id uuid, _token text) returns boolean
language plpgsql security definer set search_path = public, access as $$
begin
  update shares set token_hash = sha256(convert_to(_token, 'UTF8')), expires_at = access.unused_until('plan')
  where id = _share_id and kind = 'plan' and user_id is null and household_id = _household_id
    and household_id in (select my_own_household_ids());
  return found;
end $$;

create function access.set_plan_permission(_household_id uuid, _share_id uuid, _permission text) returns boolean
language plpgsql security definer set search_path = public, access as $$
begin
  update shares set permission_level = array_position(plan_permissions(), _permission)
  where id = _share_id and kind = 'plan' and user_id is not null and household_id = _household_id
    and household_id in (select my_own_household_ids());
  return found;
end $$;

-- Shows somebody these people, and nothing for the one they are themselves. What isn't given stays as it is: whom they
-- are no longer to be kept from is named, as an older page doesn't know what was said since.
create function access.set_plan_people(
  _household_id uuid, _share_id uuid, _room_ids uuid[], _blind_room_id uuid, _no_longer_blind uuid[] default '{}')
returns boolean
language plpgsql security definer set search_path = public, access as $$
declare
  share shares;
begin
  if _household_id not in (select my_own_household_ids()) then
    return false;
  end if;
  if _room_ids is not null then
    perform people_to_show(_household_id, _room_ids, null);
  end if;
  select * into share
  from shares where id = _share_id and kind = 'plan' and user_id is not null and household_id = _household_id for update;
  if not found then
    return false;
  end if;
  perform show_again(_household_id, _no_longer_blind, address_hash(share.email));
  -- Also somebody archived, whom the owner had taken back by mistake.
  insert into kept_from_readers
  select _household_id, id, address_hash(share.email) from rooms where id = _blind_room_id and household_id = _household_id
  on conflict do nothing;
  update shares
  -- Those removed since stay, for the sake of gifts that were for others too.
  set room_ids = _room_ids || array(select unnest(room_ids) except select id from rooms where household_id = _household_id)
  where id = share.id and _room_ids is not null;
  return true;
end $$;

-- Ends an invitation or, when it was taken, the access it gave.
create function access.end_plan_share(_household_id uuid, _share_id uuid, _is_taken boolean) returns boolean
language plpgsql security definer set search_path = public, access as $$
begin
  delete from shares
  where id = _share_id and kind = 'plan' and (user_id is not null) = _is_taken and household_id = _household_id
    and household_id in (select my_own_household_ids());
  return found;
end $$;

-- What an invitation to a plan says before anybody takes it.
create function access.offered_plan(_token text) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'planTitle', title_of_plan(household_id, plan_kind, occasion_id),
    'inviterLabel', label_of(owner_user_id),
    'permissionLevel', (plan_permissions())[permission_level])
  from shares
  where token_hash = sha256(convert_to(lower(_token), 'UTF8')) and kind = 'plan' and user_id is null
    and expires_at > now()
$$;
