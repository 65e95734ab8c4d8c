-- What people who agreed to it did, one row an event. The limits keep a stranger from storing anything else here.
create table analytics_events (
  id uuid primary key default gen_random_uuid(),
  household_id uuid references households on delete set null,
  user_id uuid references users on delete set null,
  event_name text not null check (event_name ~ '^[a-z_]{1,60}$'),
  platform text not null check (platform in ('web', 'pwa', 'android', 'ios')),
  device text not null check (device in ('mobile', 'tablet', 'desktop', 'unknown')),
  occasion text check (char_length(occasion) <= 40),
  affiliate boolean,
  client_event_id uuid not null unique,
  journey_id uuid,
  session_id uuid,
  source text check (char_length(source) <= 32),
  page text check (char_length(page) <= 80),
  location text check (char_length(location) <= 60),
  button_text text check (char_length(button_text) <= 80),
  method text check (char_length(method) <= 40),
  time_to_activation_seconds integer check (time_to_activation_seconds between 0 and 2592000),
  share_type text check (char_length(share_type) <= 40),
  share_ref text check (share_ref ~ '^[0-9a-f]{32}$'),
  context text check (char_length(context) <= 60),
  created_at timestamptz not null default now()
);
create index on analytics_events (created_at);
create index on analytics_events (household_id) where household_id is not null;
create index on analytics_events (user_id) where user_id is not null;
