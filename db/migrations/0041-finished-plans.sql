-- Plans that are over: of a person's birthday, of an occasion, or else of a Christmas.
create table finished_plans (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  year integer,
  room_id uuid,
  occasion_id uuid,
  -- Its last day, however late it was noticed.
  finished_on date not null,
  unique nulls not distinct (household_id, year, room_id, occasion_id),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade,
  foreign key (household_id, occasion_id) references upcoming_occasions (household_id, id) on delete cascade,
  check (num_nonnulls(year, occasion_id) = 1),
  check (room_id is null or occasion_id is null)
);
create index on finished_plans (room_id) where room_id is not null;
create index on finished_plans (occasion_id) where occasion_id is not null;

-- The gifts each plan ended with. All else is asked of the gift itself.
create table finished_gifts (
  household_id uuid not null,
  plan_id uuid not null references finished_plans on delete cascade,
  item_id uuid not null,
  bought boolean not null,
  -- Somebody decided to leave it there as not bought.
  kept boolean not null default false,
  primary key (item_id, plan_id),
  foreign key (household_id, item_id) references items (household_id, id) on delete cascade
);
-- A bought gift stays with the first plan that ended with it, so that its price counts once.
create unique index on finished_gifts (item_id) where bought;
create index on finished_gifts (plan_id);
create index waiting_gifts on finished_gifts (plan_id) where not bought and not kept;

-- When a household's plans were last looked at, and what its members' versions came to then.
create table plans_filed (
  household_id uuid primary key references households on delete cascade,
  day date not null,
  version bigint not null
);
