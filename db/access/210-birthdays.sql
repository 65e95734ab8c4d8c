-- These are one expression each, without a `from`: Postgres works out such a function for every person within the query
-- that asks, which takes a fortieth of the time.

-- The day somebody celebrates their birthday in a year: none without a real date, or when a leap day has no stand-in.
create function access.birthday_in(year integer, person rooms) returns date
language sql immutable as $$
  select case
    when extract(month from make_date(2000, person.birthday_month, 1) + person.birthday_day - 1) <> person.birthday_month
      then null
    when extract(month from make_date(year, person.birthday_month, 1) + person.birthday_day - 1) = person.birthday_month
      or person.birthday_non_leap_observance = 'mar1'
      then make_date(year, person.birthday_month, 1) + person.birthday_day - 1
    when person.birthday_non_leap_observance = 'feb28'
      then make_date(year, person.birthday_month, 1) + person.birthday_day - 2
  end
$$;

-- The year of somebody's next birthday, today included, and the present year when there is none to tell.
create function access.next_birthday_year(
  person rooms, today date default (now() at time zone 'Europe/London')::date)
returns integer
language sql stable as $$
  select extract(year from today)::integer + case
    when access.birthday_in(extract(year from today)::integer, person) < today
      and access.birthday_in(extract(year from today)::integer + 1, person) is not null then 1
    else 0
  end
$$;

-- Whoever adds a person by another way than the form, such as a connected application, needn't know of leap days.
create function access.celebrate_leap_day() returns trigger
language plpgsql as $$
begin
  new.birthday_non_leap_observance := 'feb28';
  return new;
end $$;

create trigger celebrate_leap_day
  before insert or update of birthday_day, birthday_month, birthday_non_leap_observance on rooms for each row
  when (new.birthday_month = 2 and new.birthday_day = 29 and new.birthday_non_leap_observance is null)
  execute function access.celebrate_leap_day();
