-- How the service grows, in the order it happened. Nothing here says who it was.
create table growth_events (
  id bigint generated always as identity primary key,
  type text not null check (
    type in ('registered_created', 'guest_created', 'guest_upgraded', 'newsletter_confirmed')),
  at timestamptz not null default now()
);
create index on growth_events (type, at);
create index on users (is_anonymous);

-- Who has the app open. It is forgotten within a day.
create table live_usage (
  user_id uuid primary key references users on delete cascade,
  last_seen_at timestamptz not null default now()
);
create index on live_usage (last_seen_at);

-- The phone of an owner that learns when somebody starts using the service.
create table live_alerts (
  user_id uuid primary key references users on delete cascade,
  -- Null once the phone is gone.
  push_token text check (push_token <> ''),
  trial_started_at timestamptz not null default now(),
  trial_ends_at timestamptz not null default now() + interval '7 days',
  -- When the phone said that it tells of the trial's end by itself.
  trial_end_noted_at timestamptz,
  -- Null until its owner has decided.
  kept boolean
);
