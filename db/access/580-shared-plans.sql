-- What people may do in a shared plan, from level 1 on.
create function access.plan_permissions() returns text[]
language sql immutable as $$
  select array['view', 'shop_together', 'edit_gifts', 'full_access']
$$;

-- How I stand in a plan: as a member of its household, or by what is shared with me. No row without access.
create function access.my_plan(_household_id uuid, _plan_kind text, _occasion_id uuid)
returns table (level integer, permission text, is_owner boolean, is_member boolean)
language plpgsql stable security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  return query
    select place.level, (plan_permissions())[place.level], household.owner_user_id = me, member
    from households household
    cross join lateral is_member(me, household.id) member
    left join upcoming_occasions occasion on occasion.household_id = household.id and occasion.id = _occasion_id
    left join shares share
      on share.user_id = me and share.kind = 'plan' and share.household_id = household.id
      and share.plan_kind = _plan_kind and share.occasion_id is not distinct from _occasion_id
    cross join lateral (
      select case when archived_at is not null then 1 when member then 4 else permission_level end as level) place
    where household.id = _household_id and (member or share.id is not null) and is_registered()
      and case
        when _plan_kind <> 'occasion' then _plan_kind in ('christmas', 'birthdays') and _occasion_id is null
        else occasion.id is not null and not exists (select from occasions_kept_from(me, array[_occasion_id]))
      end;
end $$;

-- Everybody has a Christmas and birthdays of their own, so those of others name their owner.
create function access.title_of_plan(_household_id uuid, _plan_kind text, _occasion_id uuid) returns text
language sql stable security definer set search_path = public, access as $$
  select case
    when _plan_kind = 'occasion' then (
      select occasion_title(occasion)
      from upcoming_occasions occasion where id = _occasion_id and household_id = _household_id)
    else
      case when not is_member(current_user_id(), _household_id) then label_of(owner_user_id) || '’s ' else '' end
      || case _plan_kind when 'birthdays' then 'Birthdays' else 'Christmas ' || active_year end
  end
  from households join christmas_settings on household_id = households.id
  where households.id = _household_id
$$;
revoke execute on function access.title_of_plan from public;

-- The people of a plan that I may know, and so those I can add or suggest gifts for.
create function access.people_in_my_plan(_household_id uuid, _plan_kind text, _occasion_id uuid) returns setof rooms
language plpgsql stable security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
  kept constant uuid[] = people_kept_from(me, _household_id);
begin
  return query
    select person.*
    from rooms person
    where household_id = _household_id and not archived
      and person.id <> all (kept)
      and (is_member(me, _household_id) or exists (
        select from shares
        where user_id = me and kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
          and occasion_id is not distinct from _occasion_id
          and person.id = any (room_ids)))
    order by sort_order, created_at, id;
end $$;

-- A plan as I may see it. Where things are and when they go back is for those who see to them.
create function access.shared_plan(_household_id uuid, _plan_kind text, _occasion_id uuid) returns json
language plpgsql stable security definer set search_path = public, access as $$
declare
  mine record;
  shown uuid[];
begin
  select * into mine from my_plan(_household_id, _plan_kind, _occasion_id);
  if not found then
    return null;
  end if;
  shown := array(select gifts_shown_to(current_user_id(), _household_id, _plan_kind, _occasion_id));
  return (
    select json_build_object(
      'householdId', _household_id,
      'planKind', _plan_kind,
      'scopeId', _occasion_id,
      'title', title_of_plan(_household_id, _plan_kind, _occasion_id),
      'permissionLevel', mine.permission,
      'gifts', coalesce(json_agg(json_build_object(
        'id', gift.id,
        'name', name,
        'image', substring(image from '(?i)^https?://.*'),
        'photoId', photo.id,
        'recipientNames', coalesce(recipient_names, '[]'),
        'recipientIds', coalesce(recipient_ids, '[]'),
        'giftType', gift_type,
        'retailerName', retailer_name,
        'retailerUrl', retailer_url,
        'status', status,
        'plannedPrice', price,
        'actualPrice', paid,
        'boughtByOther', purchased_by_other,
        'quantity', quantity,
        'canSeeFinancials', true,
        'wrapped', wrapped,
        'noWrappingNeeded', 'wrapping:not_required' = any (tags),
        'ordered', ordered,
        'delivered', delivered,
        'storageLocation', case when mine.level >= 2 then storage_location end,
        'returnBy', case when mine.level >= 2 or is_only_to_return then return_by end,
        'isOnlyToReturn', is_only_to_return,
        'returnResolved', return_resolved or 'return_stage:refunded' = any (tags)) order by gift.created_at, gift.id), '[]'))
    from items gift
    left join gift_files photo
      on path = substring(image from '^gift-photo:(.+)') and photo.household_id = gift.household_id
    cross join lateral (select case when status = 'bought' and not purchased_by_other then actual_price end as paid) ours
    cross join lateral (
      select gift.id in (select returns_taken_on(current_user_id(), _household_id, _plan_kind, _occasion_id))
        as is_only_to_return) task
    left join (
      select item_id, json_agg(person.name order by position) as recipient_names,
        json_agg(person.id order by position) as recipient_ids
      from item_recipients join rooms person on person.id = room_id
      where item_id = any (shown)
      group by item_id) people on people.item_id = gift.id
    where gift.id = any (shown));
end $$;

-- The same with its fingerprint, by which a page asks later whether it is still so.
create function access.read_shared_plan(_household_id uuid, _plan_kind text, _occasion_id uuid)
returns table (version text, plan json)
language sql stable as $$
  select md5(plan::text), plan from access.shared_plan(_household_id, _plan_kind, _occasion_id) plan where plan is not null
$$;

-- The plans that others share with me, those shared last first.
create function access.plans_shared_with_me() returns json
language sql stable security definer set search_path = public, access as $$
  select coalesce(json_agg(json_build_object(
    'id', id,
    'householdId', household_id,
    'planKind', plan_kind,
    'scopeId', occasion_id,
    'title', title_of_plan(household_id, plan_kind, occasion_id),
    'permissionLevel', (plan_permissions())[level_of(share)]) order by granted_at desc, id), '[]')
  from shares share
  -- Whoever plans there by now finds it among their own.
  where kind = 'plan' and user_id = current_user_id() and not is_member(user_id, household_id)
    and not exists (select from occasions_kept_from(user_id, array[occasion_id]))
$$;

create function access.leave_shared_plan(_household_id uuid, _plan_kind text, _occasion_id uuid) returns void
language sql security definer set search_path = public, access as $$
  delete from shares
  where kind = 'plan' and user_id = current_user_id() and household_id = _household_id and plan_kind = _plan_kind
    and occasion_id is not distinct from _occasion_id
$$;

-- By what a returning reader notices that the day or those with access have changed, but not who they are.
create function access.shared_plan_awareness(_household_id uuid, _plan_kind text, _occasion_id uuid) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'occasionDate', (select occasion_date from upcoming_occasions where id = _occasion_id),
    'collaborationSignature', (
      select md5(coalesce(string_agg(user_id || ' ' || level, ',' order by user_id, level), ''))
      from (
        select user_id, 4 as level from household_members where household_id = _household_id and status = 'active'
        union all
        select user_id, permission_level from shares
        where kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
          and occasion_id is not distinct from _occasion_id and user_id is not null
      ) having_access))
  from my_plan(_household_id, _plan_kind, _occasion_id)
$$;
