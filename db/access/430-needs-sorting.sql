-- Gifts that nobody had bought when their plan was over, nor since, and that are still in it. Those for people who are
-- all archived wait for their return.
create function access.waiting_gifts(household uuid) returns table (gift items, plan finished_plans)
language sql stable as $$
  select distinct on (gift.id) gift, plan
  from finished_plans plan
  join finished_gifts line on line.plan_id = plan.id and not bought and not kept
  join items gift on gift.id = line.item_id
  where plan.household_id = household and status <> 'bought' and not is_stash and not is_extra_expense
    and case
      when plan.occasion_id is not null then upcoming_occasion_id = plan.occasion_id
      when plan.room_id is not null then
        occasion = 'birthday' and access.year_of(gift) = plan.year
        and exists (select from item_recipients where item_id = gift.id and room_id = plan.room_id)
      else occasion <> 'birthday' and upcoming_occasion_id is null and access.year_of(gift) = plan.year
    end
    and (
      select bool_and(archived) from item_recipients join rooms on rooms.id = room_id where item_id = gift.id
    ) is not true
  order by gift.id, finished_on desc, plan.id
$$;

-- A yearly occasion shares its name with the next.
create function access.occasion_title(occasion upcoming_occasions) returns text
language sql immutable as $$
  select occasion.name || case
    when occasion.recurrence_rule = 'none' then ''
    else ' ' || extract(year from occasion.occasion_date)
  end
$$;

create function access.titles_of_finished_plans(household uuid) returns table (plan_id uuid, title text)
language sql stable as $$
  select plan.id, coalesce(person.name || '''s Birthday ' || year, access.occasion_title(occasion), 'Christmas ' || year)
  from finished_plans plan
  left join rooms person on person.id = room_id
  left join upcoming_occasions occasion on occasion.id = occasion_id
  where plan.household_id = household
$$;

-- The plans that any gift can be moved to, in the order to offer.
create function access.open_plans(household uuid) returns table (kind text, id text, label text)
language sql stable as $$
  select 'christmas', active_year::text, 'Christmas ' || active_year
  from christmas_settings
  where household_id = household
  union all
  (select 'occasion', id::text, access.occasion_title(occasion)
  from upcoming_occasions occasion
  where household_id = household and archived_at is null
    and (occasion_date is null or occasion_date >= access.uk_day())
  order by occasion_date, id)
$$;

-- Where each finished plan goes on: nowhere when its person is archived or has no birthday to come.
create function access.next_plans(household uuid) returns table (plan_id uuid, kind text, id text, label text)
language sql stable as $$
  select plan.id, open.kind, open.id, open.label
  from finished_plans plan join access.open_plans(household) open on open.kind = 'christmas'
  where household_id = household and room_id is null and occasion_id is null
  union all
  select plan.id, 'birthday', person.id || '-' || next_year, person.name || '''s Birthday ' || next_year
  from finished_plans plan
  join rooms person on person.id = plan.room_id
  cross join lateral access.next_birthday_year(person) next_year
  where plan.household_id = household and not archived and access.birthday_in(next_year, person) >= access.uk_day()
  union all
  (with recursive later as (
    select plan.id as plan_id, next as occasion
    from finished_plans plan join upcoming_occasions next on previous_occasion_id = occasion_id
    where plan.household_id = household
    union all
    select plan_id, next from later join upcoming_occasions next on previous_occasion_id = (occasion).id)
  select plan_id, 'occasion', (occasion).id::text, access.occasion_title(occasion)
  from later
  where (occasion).archived_at is null)
$$;
