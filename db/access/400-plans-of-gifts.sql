-- The year a Christmas or birthday gift is planned for.
create function access.year_of(gift items) returns integer
language sql stable as $$
  select coalesce(gift.occasion_year, case
    when gift.occasion = 'birthday' then
      extract(year from coalesce(gift.purchase_date, access.uk_day(gift.created_at)))::integer
    else coalesce(gift.gift_year, access.christmas_year(
      coalesce((gift.purchase_date + time '12:00') at time zone 'Europe/London', gift.created_at)))
  end)
$$;

-- Whether a birthday to come is known, without which no list would show a gift for it.
create function access.has_birthday_ahead(person rooms) returns boolean
language sql stable as $$
  select (access.birthday_in(access.next_birthday_year(person), person) >= access.uk_day()) is true
$$;

-- The year of somebody's next birthday for whoever sees this one coming: abroad it can be yesterday, or tomorrow.
create function access.next_birthday_year_seen(person rooms, seen integer) returns integer
language sql stable as $$
  select case
    when seen in (
      access.next_birthday_year(person, access.uk_day() - 1), access.next_birthday_year(person, access.uk_day() + 1))
      then seen
    else access.next_birthday_year(person)
  end
$$;

-- Puts a gift into the plan of the present Christmas, of its person's next birthday or of another occasion, and
-- answers the name of that plan.
create function access.put_into_plan(
  gift items, _plan text, _occasion_id uuid, _birthday_year integer default null)
returns text
language plpgsql as $$
declare
  destination record;
begin
  select * into destination
  from (
    select 'Christmas', 'christmas', active_year, null::uuid
    from christmas_settings
    where _plan = 'christmas' and household_id = gift.household_id
    union all
    select person.name || '''s Birthday', 'birthday', access.next_birthday_year_seen(person, _birthday_year), null
    from item_recipients join rooms person on person.id = room_id
    where _plan = 'birthday' and item_id = gift.id
      and (select count(*) = 1 from item_recipients where item_id = gift.id)
    union all
    select name, 'custom', extract(year from occasion_date)::integer, id
    from upcoming_occasions
    where _plan = 'occasion' and id = _occasion_id and household_id = gift.household_id and archived_at is null
  ) plan (name, occasion, year, occasion_id);
  if not found then
    perform access.refuse(case _plan when 'birthday' then 'not_one_person' else 'occasion_over' end);
  end if;
  if _plan = 'birthday' and exists (
    select from item_recipients join rooms person on person.id = room_id
    where item_id = gift.id and not access.has_birthday_ahead(person))
  then
    perform access.refuse('birthday_unknown');
  end if;

  update items set
    occasion = destination.occasion,
    occasion_year = destination.year,
    gift_year = case destination.occasion when 'christmas' then destination.year end,
    upcoming_occasion_id = destination.occasion_id
  where id = gift.id;
  return destination.name;
end $$;
