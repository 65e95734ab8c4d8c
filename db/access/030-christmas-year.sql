-- From Boxing Day on, people plan the next Christmas.
create function access.christmas_year(moment timestamptz default now()) returns integer
language sql stable as $$
  select extract(year from day)::integer + (to_char(day, 'MMDD') >= '1226')::integer
  from (select (moment at time zone 'Europe/London')::date as day) today
$$;
