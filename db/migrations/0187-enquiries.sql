-- What people ask the operator, signed in or not. The address is where they want the reply.
create table support_requests (
  id uuid primary key default gen_random_uuid(),
  email text not null check (email = lower(btrim(email))),
  category text not null,
  subject text not null check (char_length(subject) <= 120),
  message text not null check (char_length(message) <= 3000),
  status text not null default 'new' check (status in ('new', 'reviewing', 'resolved', 'closed')),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on support_requests (email);
create index on support_requests (created_at);

create table privacy_requests (
  id uuid primary key default gen_random_uuid(),
  email text not null check (email = lower(btrim(email))),
  message text not null check (char_length(message) <= 3000),
  -- The form marks a formal complaint by its first line.
  complaint boolean not null generated always as (message like e'[DATA PROTECTION COMPLAINT]\n%') stored,
  acknowledged_at timestamptz,
  closed_at timestamptz,
  created_at timestamptz not null default now()
);
create index on privacy_requests (email);
