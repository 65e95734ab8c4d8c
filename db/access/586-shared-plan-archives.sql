alter table plan_gift_suggestions enable row level security;
alter table shared_plan_archives enable row level security;

-- Keeps what each share showed of plans as they ended, for those who had taken it by then. Shares that show the same
-- are asked once.
create function access.archive_shared_plans(plans uuid[], christmas_just_over integer) returns void
language plpgsql as $$
begin
  with showing as materialized (
    select plan.id as plan_id, share.*, dense_rank() over (
      order by plan.id, room_ids, people_kept_from(share.user_id, share.household_id),
        case when is_member(share.user_id, share.household_id) then share.id end) as alike
    from finished_plans plan
    join shares share on share.household_id = plan.household_id and share.kind = 'plan' and user_id is not null
      and case
        when plan.occasion_id is not null then share.occasion_id = plan.occasion_id
        when plan.room_id is not null then
          plan_kind = 'birthdays' and plan.room_id = any (room_ids)
          and plan.room_id <> all (people_kept_from(share.user_id, share.household_id))
          and uk_day(granted_at) <= finished_on
        -- Earlier ones were over before anything was shared. When nobody had closed one, it showed the next ones too.
        else plan_kind = 'christmas' and plan.year >= christmas_just_over
      end
    where plan.id = any (plans)
  ), shown as materialized (
    select alike, gifts
    from (select distinct on (alike) * from showing order by alike) share
    cross join lateral (
      select jsonb_agg(jsonb_build_object(
        'id', gift.id,
        'name', gift.name,
        'status', status,
        'quantity', quantity,
        'plannedPrice', price,
        'actualPrice', case when status = 'bought' and not purchased_by_other then actual_price end,
        'boughtByOther', purchased_by_other,
        'retailerName', coalesce(retailer_name, ''),
        'wrapped', wrapped,
        'returnResolved', return_resolved or 'return_stage:refunded' = any (tags),
        'recipients', (
          select jsonb_agg(jsonb_build_object('id', room_id, 'name', person.name) order by position)
          from item_recipients join rooms person on person.id = room_id where item_id = gift.id))
        order by gift.created_at, gift.id) as gifts
      from items gift
      where gift.id in (
        select gifts_shown_to(
          share.user_id, share.household_id, share.plan_kind, share.occasion_id, 'plan', share.plan_id))) seen
  )
  insert into shared_plan_archives (share_id, plan_id, title, permission_level, gifts)
  select showing.id, plan_id, title, permission_level, gifts
  from showing
  join shown using (alike)
  join lateral titles_of_finished_plans(household_id) titled using (plan_id)
  -- An empty one would tell of gifts kept from them.
  where gifts is not null
  order by showing.id, plan_id;

  -- What is over is out of their sight, and so nothing they still see to.
  perform leave_lost_tasks(user_id, household_id)
  from (
    select distinct share.user_id, share.household_id
    from shared_plan_archives archive
    join shares share on share.id = share_id
    where plan_id = any (plans) and not is_member(share.user_id, share.household_id)
    order by 1
  ) reader;
end $$;

-- The plans of a household that ended while they were shared with me, as they were then, latest first. Deleted gifts are
-- gone here too, and so is what has come to be kept from me since.
create function access.my_plan_archives(_household_id uuid)
returns table (plan_id uuid, title text, finished_on date, permission text, gifts jsonb)
language sql stable security definer set search_path = public, access as $$
  select plan.id, archive.title, plan.finished_on, (plan_permissions())[archive.permission_level], seen.gifts
  from shares share
  join shared_plan_archives archive on archive.share_id = share.id
  join finished_plans plan on plan.id = archive.plan_id
  cross join lateral people_kept_from(share.user_id, share.household_id) kept
  cross join lateral (
    select jsonb_agg(gift order by place) as gifts
    from jsonb_array_elements(archive.gifts) with ordinality listed (gift, place)
    join items on id = (gift ->> 'id')::uuid
    where id not in (select item_id from kept_gifts where user_id = current_user_id())
      and not exists (
        select from unnest(kept) person where gift -> 'recipients' @> jsonb_build_array(jsonb_build_object('id', person)))
  ) seen
  where share.user_id = current_user_id() and share.household_id = _household_id and seen.gifts is not null
    and (plan.room_id = any (kept)) is not true
  order by plan.finished_on desc, plan.id
$$;

create function access.list_my_plan_archives(_household_id uuid) returns json
language sql stable as $$
  select coalesce(json_agg(json_build_object(
    'archiveKey', plan_id, 'title', title, 'archivedAt', finished_on, 'permissionLevel', permission)), '[]')
  from access.my_plan_archives(_household_id)
$$;

create function access.my_plan_archive(_household_id uuid, _plan_id uuid) returns json
language sql stable as $$
  select json_build_object(
    'title', title,
    'permissionLevel', permission,
    'gifts', (
      select json_agg((gift - 'recipients') || jsonb_build_object(
        'recipientNames', coalesce(jsonb_path_query_array(gift, '$.recipients[*].name'), '[]')) order by place)
      from jsonb_array_elements(gifts) with ordinality listed (gift, place)))
  from access.my_plan_archives(_household_id)
  where plan_id = _plan_id
$$;
