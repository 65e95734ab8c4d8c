-- What failed where in a browser, without a word of what anybody typed.
create table client_error_events (
  id uuid primary key default gen_random_uuid(),
  user_id uuid references users on delete set null,
  error_type text not null check (char_length(error_type) <= 80),
  context text not null check (char_length(context) <= 80),
  route text not null check (char_length(route) <= 120),
  fingerprint text not null check (fingerprint ~ '^tov-[0-9a-f]{8}$'),
  platform text not null check (platform in ('web', 'pwa', 'android', 'ios', 'unknown')),
  created_at timestamptz not null default now()
);
create index on client_error_events (created_at);
create index on client_error_events (user_id) where user_id is not null;
