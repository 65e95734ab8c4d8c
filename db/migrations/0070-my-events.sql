-- Days out that somebody plans for themselves: each is a series with one occurrence a year. Money is whole pence that
-- JavaScript can count exactly.
create table my_event_series (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null references users on delete cascade,
  title text check (not is_blank(title) and char_length(title) <= 180),
  recurs_yearly boolean not null default false,
  updated_at timestamptz not null default now(),
  unique (owner_user_id, id)
);

create table my_event_occurrences (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null,
  series_id uuid not null,
  occurrence_year integer not null check (occurrence_year between 2000 and 2100),
  event_local_date date,
  booking_deadline_date date check (booking_deadline_date between '2000-01-01' and '2100-12-31'),
  booking_deadline_at timestamptz check (booking_deadline_at between '2000-01-01Z' and '2101-01-01Z'),
  tickets_release_date date check (tickets_release_date between '2000-01-01' and '2100-12-31'),
  -- The first day of the month on whose payday it is booked.
  assigned_pay_month date check (extract(day from assigned_pay_month) = 1),
  assignment_source text check (assignment_source = 'manual'),
  booking_status text not null default 'unbooked' check (booking_status in (
    'unbooked', 'booked', 'part_paid', 'refunded', 'cancelled')),
  event_status text not null default 'interested' check (event_status in (
    'interested', 'skipped', 'cancelled', 'attended')),
  priority text not null default 'interested' check (priority in ('must_go', 'would_love', 'interested')),
  details_confirmed_for_year boolean not null default false,
  updated_at timestamptz not null default now(),
  unique (owner_user_id, id),
  unique (series_id, occurrence_year),
  foreign key (owner_user_id, series_id) references my_event_series (owner_user_id, id) on delete cascade,
  check (extract(year from event_local_date) = occurrence_year),
  check (booking_deadline_date <= event_local_date),
  check (tickets_release_date <= event_local_date)
);

create table my_event_ticket_lines (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null,
  occurrence_id uuid not null,
  ticket_type text not null check (ticket_type in ('general', 'adult', 'child', 'concession', 'custom')),
  custom_label text check (char_length(custom_label) <= 120),
  -- Null: not known yet.
  unit_price_pence bigint check (unit_price_pence between 0 and 9007199254740991),
  quantity integer not null check (quantity between 1 and 10000),
  updated_at timestamptz not null default now(),
  foreign key (owner_user_id, occurrence_id) references my_event_occurrences (owner_user_id, id) on delete cascade,
  check ((ticket_type = 'custom') = (custom_label is not null))
);
create index on my_event_ticket_lines (owner_user_id, id);
create index on my_event_ticket_lines (occurrence_id);
create unique index on my_event_ticket_lines (occurrence_id) where ticket_type = 'general';

create table my_event_payments (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null,
  occurrence_id uuid not null,
  kind text not null check (kind in ('deposit', 'balance', 'full', 'refund', 'other')),
  status text not null check (status in ('planned', 'confirmed')),
  amount_pence bigint not null check (amount_pence between 1 and 9007199254740991),
  pay_month date not null check (extract(day from pay_month) = 1 and pay_month between '2000-01-01' and '2100-12-31'),
  due_date date check (due_date between '2000-01-01' and '2100-12-31'),
  paid_at timestamptz,
  foreign key (owner_user_id, occurrence_id) references my_event_occurrences (owner_user_id, id) on delete cascade,
  check ((status = 'confirmed') = (paid_at is not null)),
  check (status = 'confirmed' or due_date is not null)
);
create index on my_event_payments (owner_user_id, id);
create index on my_event_payments (occurrence_id);

create table my_event_extra_costs (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null,
  occurrence_id uuid not null,
  kind text not null check (kind in ('booking_fee', 'parking', 'travel', 'other')),
  estimated_amount_pence bigint not null check (estimated_amount_pence between 0 and 9007199254740991),
  -- Or on the day of the event.
  must_pay_at_booking boolean not null,
  foreign key (owner_user_id, occurrence_id) references my_event_occurrences (owner_user_id, id) on delete cascade
);
create index on my_event_extra_costs (owner_user_id, id);
create index on my_event_extra_costs (occurrence_id);

create table my_event_links (
  id uuid primary key default gen_random_uuid(),
  owner_user_id uuid not null,
  occurrence_id uuid not null,
  -- A page opens it: a web address without a name and password in front of the host.
  url text not null check (char_length(url) <= 2048 and url ~* '^https?:[/\\]*[^/\\?#@\s]+([/\\?#]\S*)?$'),
  foreign key (owner_user_id, occurrence_id) references my_event_occurrences (owner_user_id, id) on delete cascade
);
create index on my_event_links (owner_user_id, id);
create index on my_event_links (occurrence_id);

create table my_event_payday_budgets (
  owner_user_id uuid not null references users on delete cascade,
  pay_month date not null check (extract(day from pay_month) = 1 and pay_month between '2000-01-01' and '2100-12-31'),
  budget_pence bigint check (budget_pence between 0 and 9007199254740991),
  primary key (owner_user_id, pay_month)
);

-- Who may plan events where the server's settings name them. Empty: everybody with an account.
create table my_event_accounts (
  email text primary key check (email = lower(btrim(email)))
);
