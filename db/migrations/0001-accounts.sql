-- Requests run as one of these two, never as the owner of the tables.
do $$
begin
  create role tovera_member nologin;
exception when duplicate_object or unique_violation then null;
end $$;
do $$
begin
  create role tovera_visitor nologin;
exception when duplicate_object or unique_violation then null;
end $$;
do $$
begin
  execute format('grant tovera_member, tovera_visitor to %I', current_user);
end $$;

-- Blank as JavaScript sees it, so that no row is stored which a backup could not bring back.
create function is_blank(written text) returns boolean language sql immutable as $$
  select written !~ '[^\u0009-\u000d\u0020\u00a0\u1680\u2000-\u200a\u2028\u2029\u202f\u205f\u3000\ufeff]'
$$;

create table users (
  id uuid primary key default gen_random_uuid(),
  email text check (email = lower(btrim(email))),
  is_anonymous boolean not null default true,
  password_hash text,
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object'),
  created_at timestamptz not null default now(),
  last_sign_in_at timestamptz not null default now(),
  check (is_anonymous or email is not null)
);
create unique index on users (email);

-- A sign-in opens with two keys together: one in a cookie no script can read, one kept by the page.
create table sign_ins (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references users on delete cascade,
  cookie_hash bytea not null unique,
  key_hash bytea not null,
  created_at timestamptz not null default now(),
  last_used_at timestamptz not null default now(),
  expires_at timestamptz not null
);
create index on sign_ins (user_id);
create index on sign_ins (expires_at);

-- What a one-time code opens: mailed as a link, or handed on once a provider has vouched for somebody.
create table link_codes (
  code_hash bytea primary key,
  purpose text not null check (purpose in ('confirm', 'reset', 'provider')),
  -- Null for a new account, which begins when its link is opened.
  user_id uuid references users on delete cascade,
  -- These wait here and change nothing until the link is opened.
  email text check (email = lower(btrim(email))),
  password_hash text,
  metadata jsonb not null default '{}',
  redirect_to text not null,
  -- Only the browser that began may finish signing in with a provider.
  device_hash bytea,
  created_at timestamptz not null default now(),
  expires_at timestamptz not null,
  used_at timestamptz
);
create index on link_codes (email);
create index on link_codes (user_id);
create index on link_codes (expires_at);

-- How often somebody tried to get in lately, by network address and by account.
create table attempts (
  who bytea primary key,
  count integer not null default 1,
  forgotten_at timestamptz not null
);
create index on attempts (forgotten_at);

-- Who an account is to Google or Microsoft.
create table identities (
  provider text not null check (provider in ('google', 'azure')),
  subject text not null,
  user_id uuid not null references users on delete cascade,
  primary key (provider, subject)
);
create index on identities (user_id);

-- Somebody on their way to a provider and back.
create table provider_visits (
  state_hash bytea primary key,
  provider text not null,
  code_verifier text not null,
  nonce text not null,
  device_hash bytea not null,
  -- A guest without an account there keeps their list in the new one.
  guest_id uuid references users on delete set null,
  redirect_to text not null,
  expires_at timestamptz not null
);
create index on provider_visits (expires_at);
create index on provider_visits (guest_id) where guest_id is not null;
