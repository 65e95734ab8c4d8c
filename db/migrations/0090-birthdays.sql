-- How somebody's birthday is planned in one year. Its gifts are ordinary ones, found by their person and year.
create table birthday_plans (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null,
  room_id uuid not null,
  year integer not null check (year between 1900 and 2200),
  -- 0: no budget.
  budget numeric not null default 0 check (budget >= 0),
  party_budget numeric not null default 0 check (party_budget >= 0),
  skip_gift boolean not null default false,
  reminder_lead_days integer default 42 check (reminder_lead_days between 0 and 365),
  party_checklist_completed text[] not null default '{}',
  -- Null: still pending.
  wrap_up_status text check (wrap_up_status in ('pending', 'skipped', 'completed')),
  wrap_up_started_date date,
  wrap_up_completed_date date,
  -- The last day on which nobody is asked.
  wrap_up_snoozed_until date,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (household_id, room_id, year),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on birthday_plans (household_id, year, id);

-- What a party costs. A stored cost may be paid with more than it came to.
create table birthday_party_expenses (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null,
  room_id uuid not null,
  year integer not null check (year between 1900 and 2200),
  name text not null check (not is_blank(name)),
  category text not null default 'other',
  total_cost numeric not null default 0 check (total_cost >= 0),
  paid_amount numeric not null default 0 check (paid_amount >= 0),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on birthday_party_expenses (household_id, room_id);

-- What somebody was given, and by whom, kept for the thank-you cards.
create table received_gifts (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null,
  room_id uuid not null,
  birthday_year integer not null check (birthday_year between 1900 and 2200),
  gift_name text not null check (not is_blank(gift_name)),
  exact_product text,
  brand text,
  product_family text,
  variant_detail text,
  giver_name text,
  reaction text check (reaction in ('loved', 'liked', 'neutral', 'disliked')),
  notes text,
  -- `superagent`: told in somebody's own words, and split into gifts for them.
  source text not null default 'manual' check (source in ('manual', 'superagent')),
  confirmed boolean not null default true,
  created_at timestamptz not null default now(),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on received_gifts (household_id, room_id);

-- What a household likes to do again every year: for somebody's birthday, or at Christmas.
create table traditions (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  room_id uuid,
  occasion text not null check (occasion in ('birthday', 'christmas')),
  name text not null check (not is_blank(name)),
  notes text,
  timing_note text,
  created_by_user_id uuid references users on delete set null,
  archived_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade,
  check ((occasion = 'birthday') = (room_id is not null))
);
create index on traditions (household_id, room_id);
create index on traditions (created_by_user_id);

-- The years in which a tradition was kept.
create table tradition_occurrences (
  id uuid primary key default gen_random_uuid(),
  tradition_id uuid not null references traditions on delete cascade,
  occasion_year integer not null check (occasion_year between 1900 and 9999),
  completed_at timestamptz not null default now(),
  completed_by_user_id uuid references users on delete set null,
  unique (tradition_id, occasion_year)
);
create index on tradition_occurrences (completed_by_user_id);
