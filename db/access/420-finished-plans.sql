-- The last day of somebody's birthday plan: the end of the year when a leap day has no stand-in, none without a date.
create function access.last_day(person rooms, year integer) returns date
language sql immutable as $$
  select case
    when access.birthday_in(2000, person) is not null
      then coalesce(access.birthday_in(year, person), make_date(year, 12, 31))
  end
$$;

-- The gifts of these households whose plan is over, each in one plan: a joint birthday gift in that of whoever's
-- birthday ends last. Gifts added to a Christmas or birthday only afterwards were not planned in time.
create function access.gifts_of_past_plans(households uuid[], today date, christmas_just_over integer)
returns table (
  item_id uuid, household_id uuid, year integer, room_id uuid, occasion_id uuid, last_day date, bought boolean,
  in_time boolean)
language sql stable as $$
  select gift.id, household_id, planned.year, null::uuid, null::uuid, least(today, make_date(planned.year, 12, 31)),
    status = 'bought', planned.year >= christmas_just_over or access.christmas_year(gift.created_at) <= planned.year
  from items gift
  join christmas_settings using (household_id)
  cross join lateral (select access.year_of(gift) as year) planned
  -- Named for both, or everybody's settings are read.
  where gift.household_id = any (households) and christmas_settings.household_id = any (households)
    and gift.occasion <> 'birthday' and gift.upcoming_occasion_id is null
    and not gift.is_stash and not gift.is_extra_expense and planned.year < active_year
  union all
  select id, household_id, year, room_id, null, last_day, status = 'bought', access.uk_day(created_at) <= last_day
  from (
    select distinct on (gift.id)
      gift.id, gift.household_id, planned.year, person.id as room_id, gift.status, gift.created_at,
      access.last_day(person, planned.year) as last_day
    from items gift
    join item_recipients recipient on recipient.item_id = gift.id
    join rooms person on person.id = recipient.room_id
    cross join lateral (select access.year_of(gift) as year) planned
    where gift.household_id = any (households) and gift.occasion = 'birthday'
      and not gift.is_stash and not gift.is_extra_expense
    order by gift.id, last_day desc nulls first, person.id desc
  ) birthday
  where last_day < today
  union all
  select gift.id, gift.household_id, null, null, occasion.id, coalesce(occasion_date, access.uk_day(archived_at)),
    status = 'bought', true
  from upcoming_occasions occasion
  join items gift on gift.upcoming_occasion_id = occasion.id
  where occasion.household_id = any (households) and archived_at is not null
    and not is_stash and not is_extra_expense
$$;

-- Files the plans of these households that are over, each once, whoever comes first, and gifts added to them since.
-- Gifts remembered from earlier years make no plan. Looks past the rules, since a plan is everybody's.
create function access.file_plans(households uuid[], today date, christmas_just_over integer default null)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  filed uuid[];
begin
  -- Held, so that nobody goes while their plans are being filed.
  perform from rooms where household_id = any (households) order by id for key share;
  perform from shares where household_id = any (households) and kind = 'plan' order by id for key share;

  -- What was added since that Christmas goes along to the one it was added for, unless it was given already.
  with late as (
    select gift.id, least(active_year, christmas_year(gift.created_at)) as planned_for
    from items gift
    join christmas_settings using (household_id)
    where gift.household_id = any (households) and christmas_settings.household_id = any (households)
      and gift.occasion <> 'birthday' and gift.upcoming_occasion_id is null and not gift.is_stash
      and year_of(gift) = christmas_just_over and christmas_year(gift.created_at) > christmas_just_over
      and not lower(gift.tags::text)::text[] && '{given,gift:given}'
    order by gift.id for no key update of gift
  )
  update items set occasion_year = planned_for, gift_year = planned_for
  from late where items.id = late.id;

  with over as materialized (
    select past.*, coalesce(year, 0) as in_year, coalesce(room_id, occasion_id, household_id) as about
    from gifts_of_past_plans(households, today, christmas_just_over) past
    where not past.bought or not exists (select from finished_gifts where item_id = past.item_id and bought)
  ), new as (
    insert into finished_plans (household_id, year, room_id, occasion_id, finished_on)
    select household_id, year, room_id, occasion_id, min(last_day)
    from over
    group by household_id, year, room_id, occasion_id
    having bool_or(in_time or not bought)
    order by household_id, year, room_id, occasion_id
    on conflict do nothing
    returning *
  ), missing as (
    select plan.id as plan_id, over.item_id, over.bought
    from (select * from new union all select * from finished_plans where household_id = any (households)) plan
    join over on over.household_id = plan.household_id and over.in_year = coalesce(plan.year, 0)
      and over.about = coalesce(plan.room_id, plan.occasion_id, plan.household_id)
    where not exists (select from finished_gifts line where line.item_id = over.item_id and line.plan_id = plan.id)
  ), lines as (
    insert into finished_gifts (household_id, plan_id, item_id, bought)
    select household_id, plan_id, item_id, missing.bought
    from missing join items on id = item_id
    -- Held too, in the order in which others lock them.
    order by id for key share of items
    on conflict do nothing
    returning *
  ), watched as (
    -- Nobody waits for a lower price any more. In its next plan a gift may be watched anew.
    delete from price_watches where item_id in (select item_id from lines where not lines.bought)
  )
  select array_agg(id) into filed from new;

  -- Marked as bought by mistake.
  update finished_gifts line set bought = false
  from items gift
  where line.household_id = any (households) and line.bought and gift.id = item_id and status <> 'bought';

  if filed <> '{}' then
    perform archive_shared_plans(filed, christmas_just_over);
  end if;
end $$;

-- A household is looked at from the day on which it is whole.
create function access.start_filing() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into plans_filed (household_id, day, version) values (new.id, uk_day() - 1, -1);
  return null;
end $$;

create trigger start_filing after insert or update of unfinished on households
  for each row when (not new.unfinished) execute function access.start_filing();

-- By what a household notices that any of its members sees something new.
create function access.version_of(_household_id uuid) returns bigint
language sql stable as $$
  select coalesce(sum(version), 0)::bigint
  from household_members member join member_versions on member_id = member.id
  where member.household_id = _household_id
$$;

-- Ends occasions that are over, each yearly one with a new one in its place, and answers the household of each. An
-- occasion waits for the day after its last change too: a slip in its year can be mended until then, and not once it is
-- over.
create function access.end_occasions(moment timestamptz, at_once integer) returns uuid[]
language plpgsql as $$
declare
  today constant date = access.uk_day(moment);
  households uuid[];
begin
  with over as (
    update upcoming_occasions set archived_at = moment
    where id in (
      select id from upcoming_occasions
      where archived_at is null and occasion_date < today and access.uk_day(updated_at) < today
      order by occasion_date, id limit at_once for no key update skip locked)
    returning *
  ), next as (
    insert into upcoming_occasions (
      household_id, name, occasion_type, recurrence_rule, occasion_date, previous_occasion_id,
      added_by_user_id)
    select household_id, name, occasion_type, recurrence_rule,
      access.next_occurrence(recurrence_rule, occasion_date, today), id, added_by_user_id
    from over where recurrence_rule <> 'none'
  )
  select coalesce(array_agg(household_id), '{}') into households from over;
  return households;
end $$;

-- Files what is over by its date, for some households at a time. Each is looked at once a day, by one server, and only
-- if something in it has changed or a birthday has passed. Answers whether there may be more.
create function access.finish_plans(moment timestamptz) returns boolean
language plpgsql as $$
declare
  at_once constant integer = 20;
  today constant date = access.uk_day(moment);
  with_ended_occasions constant uuid[] = access.end_occasions(moment, at_once);
  with_news uuid[];
  looked_at integer;
begin
  with due as materialized (
    select household_id, day, version
    from plans_filed
    -- A server whose clock was ahead must not stop the work, and one behind must not repeat it.
    where day < today or day > today + 1
    order by day, household_id limit at_once for update skip locked
  ), present as materialized (
    select household_id, access.version_of(household_id) as version from due
  ), noted as (
    update plans_filed filed set day = today, version = present.version
    from present where present.household_id = filed.household_id
  )
  select count(*), array_agg(household_id) filter (where due.version <> present.version or day > today or exists (
    select from rooms person
    cross join generate_series(extract(year from day)::integer, extract(year from today)::integer) year
    cross join lateral access.last_day(person, year) last_day
    where person.household_id = due.household_id and last_day >= day and last_day < today))
  into looked_at, with_news
  from due join present using (household_id);

  if with_news || with_ended_occasions <> '{}' then
    -- A birthday corrected to today or later isn't over after all. Until then it is only out of sight: a slip may be put
    -- right at once.
    delete from finished_plans plan using rooms person
    where plan.household_id = any (with_news) and plan.room_id = person.id
      and access.last_day(person, plan.year) >= today;
    perform access.file_plans(with_news || with_ended_occasions, today);
  end if;
  return at_once in (looked_at, cardinality(with_ended_occasions));
end $$;

alter table finished_plans enable row level security;
create policy "members see finished plans of what isn't kept from them" on finished_plans for select to tovera_member
  using (
    household_id = any (array(select access.my_household_ids()))
    -- A Christmas is nobody's. A birthday whose date was corrected may be still to come.
    and (room_id is null or room_id not in (select access.my_hidden_room_ids())
      and not exists (select from rooms where id = room_id and access.last_day(rooms, year) >= access.uk_day()))
    and (occasion_id is null or occasion_id in (select id from upcoming_occasions)));

alter table finished_gifts enable row level security;
create policy "finished gifts are seen and decided on with the gift" on finished_gifts to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and item_id not in (select access.my_hidden_item_ids()));
grant select on finished_plans, finished_gifts to tovera_member;
grant update (kept) on finished_gifts to tovera_member;
