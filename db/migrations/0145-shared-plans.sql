-- Gifts that somebody proposes for a shared plan. Whoever accepts or dismisses one ends it, so that nobody does twice.
create table plan_gift_suggestions (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  plan_kind text not null check (plan_kind in ('christmas', 'birthdays', 'occasion')),
  occasion_id uuid,
  room_id uuid not null,
  name text not null check (not is_blank(name) and char_length(name) <= 500),
  planned_price numeric check (planned_price >= 0 and planned_price < 'infinity'),
  retailer_name text,
  retailer_url text,
  suggested_by_user_id uuid not null references users on delete cascade,
  created_at timestamptz not null default now(),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade,
  foreign key (household_id, occasion_id) references upcoming_occasions (household_id, id) on delete cascade,
  check ((plan_kind = 'occasion') = (occasion_id is not null))
);
create index on plan_gift_suggestions (household_id, plan_kind, occasion_id);
create index on plan_gift_suggestions (room_id);
create index on plan_gift_suggestions (occasion_id);
create index on plan_gift_suggestions (suggested_by_user_id);

-- What a share showed of a plan when that ended. Goes with the access.
create table shared_plan_archives (
  share_id uuid not null references shares on delete cascade,
  plan_id uuid not null references finished_plans on delete cascade,
  title text not null,
  permission_level integer not null,
  gifts jsonb not null,
  primary key (share_id, plan_id)
);
create index on shared_plan_archives (plan_id);
