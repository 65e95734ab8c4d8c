-- A link from its making on, and the access it gives to whoever takes it. One account each, so a link opens once.
create table shares (
  id uuid primary key default gen_random_uuid(),
  kind text not null check (kind in ('household', 'plan', 'occasion', 'wishlist')),
  owner_user_id uuid not null references users on delete cascade,
  household_id uuid references households on delete cascade,
  member_id uuid,
  plan_kind text check (plan_kind in ('christmas', 'birthdays', 'occasion')),
  occasion_id uuid,
  permission_level integer not null default 1 check (permission_level between 1 and 4),
  -- Whose gifts it shows. None given: everybody's, also of people added later.
  room_ids uuid[],
  -- The one of them who is to see it too, but nothing of what is for them.
  recipient_blind_room_id uuid,
  -- Set: only the account with this address can take it.
  email text check (email = lower(btrim(email))),
  token_hash bytea not null unique,
  expires_at timestamptz not null,
  -- Goes with the account: a used link whose taker is forgotten would open again.
  user_id uuid references users on delete cascade,
  granted_at timestamptz,
  created_at timestamptz not null default now(),
  foreign key (household_id, member_id) references household_members (household_id, id) on delete cascade,
  foreign key (household_id, occasion_id) references upcoming_occasions (household_id, id) on delete cascade,
  check ((user_id is null) = (granted_at is null)),
  check ((kind = 'wishlist') = (household_id is null)),
  check ((kind = 'household') = (member_id is not null)),
  check ((kind = 'plan') = (plan_kind is not null)),
  check ((kind = 'plan') = (room_ids is not null)),
  check ((occasion_id is not null) = (kind = 'occasion' or coalesce(plan_kind = 'occasion', false))),
  check (kind not in ('household', 'plan') or email is not null)
);
create index on shares (owner_user_id);
create index on shares (household_id, plan_kind);
create index on shares (occasion_id);
create index on shares (member_id);
create unique index one_access_each on shares (user_id, kind, owner_user_id, household_id, plan_kind, occasion_id)
  nulls not distinct where user_id is not null;

-- Memberships and shares from which a gift stays hidden although the person it was hidden with is gone.
alter table items add column kept_from uuid[] not null default '{}';
create index on items (household_id) where kept_from <> '{}';
-- Memberships that deleted an occasion without seeing the gifts for which it stays.
alter table upcoming_occasions add column kept_from uuid[] not null default '{}';

-- The number that tells a member's devices that something changed. It starts anywhere, so that it tells nothing else.
create table member_versions (
  member_id uuid primary key references household_members on delete cascade,
  version bigint not null default floor(random() * 1000000000000)
);
insert into member_versions (member_id) select id from household_members;

-- What a running transaction changed: gifts, and members who saw a change. Its first row holds neither and stands for
-- the transaction. Empty again when it commits.
create unlogged table running_changes (
  transaction_id xid8 not null default pg_current_xact_id(),
  item_id uuid,
  member_id uuid,
  unique nulls not distinct (transaction_id, item_id, member_id)
);

drop table household_versions, changed_households;
