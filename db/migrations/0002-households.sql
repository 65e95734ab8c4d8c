create table households (
  id uuid primary key default gen_random_uuid(),
  name text not null check (not is_blank(name)),
  owner_user_id uuid not null references users on delete cascade,
  is_default boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on households (owner_user_id);
-- A restored backup makes a further household: only one is where its owner starts.
create unique index on households (owner_user_id) where is_default;

create table household_members (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  user_id uuid references users on delete cascade,
  role text not null check (role in ('owner', 'co_planner')),
  status text not null check (status in ('active', 'invited')),
  member_email text,
  created_at timestamptz not null default now(),
  unique (household_id, user_id),
  unique (household_id, id),
  check (status = 'invited' or user_id is not null)
);
create index on household_members (user_id);

create table profiles (
  user_id uuid primary key references users on delete cascade,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table christmas_settings (
  household_id uuid primary key references households on delete cascade,
  active_year integer not null check (active_year between 2020 and 2100),
  household_name text,
  onboarding_completed boolean not null default false,
  ai_inactivity_nudges_enabled boolean not null default false,
  updated_at timestamptz not null default now()
);

create table birthday_settings (
  household_id uuid primary key references households on delete cascade,
  last_mode text not null default 'christmas' check (last_mode in ('christmas', 'birthday')),
  updated_at timestamptz not null default now()
);

-- The number that tells a household's devices that something changed.
create table household_versions (
  household_id uuid primary key references households on delete cascade,
  version bigint not null default 0
);

-- Households changed by a running transaction: empty again when it commits.
create unlogged table changed_households (
  transaction_id xid8 not null default pg_current_xact_id(),
  household_id uuid not null,
  primary key (transaction_id, household_id)
);
