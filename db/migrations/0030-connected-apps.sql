-- Applications on their way to get somebody's permission, and the one-time codes that tell them of it.
create table app_requests (
  id_hash bytea primary key,
  app_id text not null,
  return_address text not null,
  state text,
  code_challenge text not null,
  -- Who decided, and how; null until then.
  user_id uuid references users on delete cascade,
  approved boolean,
  code_hash bytea unique,
  code_expires_at timestamptz,
  expires_at timestamptz not null,
  check ((user_id is null) = (approved is null))
);
create index on app_requests (user_id);
create index on app_requests (expires_at);

-- Permissions in force. Ending one means deleting it.
create table connected_apps (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references users on delete cascade,
  app_id text not null,
  -- The code it began with: whoever brings that again has stolen it, or was stolen from.
  code_hash bytea not null unique,
  access_hash bytea not null unique,
  access_expires_at timestamptz not null,
  refresh_hash bytea not null unique,
  spent_refresh_hash bytea unique,
  created_at timestamptz not null default now(),
  expires_at timestamptz not null
);
create index on connected_apps (user_id);
create index on connected_apps (expires_at);
