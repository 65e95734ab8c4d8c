-- Plans begin and end with the day in the United Kingdom, wherever their people are.
create function access.uk_day(moment timestamptz default now()) returns date
language sql immutable as $$
  select (moment at time zone 'Europe/London')::date
$$;

-- From Boxing Day on, people plan the next Christmas.
create function access.christmas_year(moment timestamptz default now()) returns integer
language sql stable as $$
  select extract(year from access.uk_day(moment) + 6)::integer
$$;
