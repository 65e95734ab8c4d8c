-- That something changed in a household lately. What is there tells one state of it from another.
create unlogged table household_changes (
  household_id uuid not null references households on delete cascade,
  id uuid not null default gen_random_uuid(),
  made_at timestamptz not null default now(),
  primary key (household_id, id)
);
create index on household_changes (made_at);

-- What a shared plan last told somebody, as a fingerprint, and in which state of its household.
create unlogged table shared_plan_versions (
  user_id uuid not null references users on delete cascade,
  household_id uuid not null references households on delete cascade,
  plan_kind text not null,
  occasion_id uuid,
  state text not null,
  version jsonb not null,
  unique nulls not distinct (user_id, household_id, plan_kind, occasion_id)
);
create index on shared_plan_versions (household_id);
