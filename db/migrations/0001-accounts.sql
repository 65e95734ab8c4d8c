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
