create function access.easter(year integer) returns date
language plpgsql immutable as $$
declare
  a constant integer = year % 19;
  b constant integer = year / 100;
  c constant integer = year % 100;
  h constant integer = (19 * a + b - b / 4 - (b - (b + 8) / 25 + 1) / 3 + 15) % 30;
  l constant integer = (32 + 2 * (b % 4) + 2 * (c / 4) - h - c % 4) % 7;
  m constant integer = (a + 11 * h + 22 * l) / 451;
  n constant integer = h + l - 7 * m + 114;
begin
  return make_date(year, n / 31, n % 31 + 1);
end $$;

-- When a yearly occasion is next: after the day it had, and not in the past.
create function access.next_occurrence(rule text, day date, today date) returns date
language sql immutable as $$
  select min(next)
  from generate_series(
    extract(year from day)::integer + 1,
    greatest(extract(year from day), extract(year from today))::integer + 1) year
  cross join lateral (
    select case rule
      when 'annual_fixed' then (day + make_interval(years => year - extract(year from day)::integer))::date
      when 'uk_mothering_sunday' then access.easter(year) - 21
      when 'uk_fathers_day' then make_date(year, 6, 21) - extract(dow from make_date(year, 6, 21))::integer
    end as next) occurrence
  where next >= today
$$;
