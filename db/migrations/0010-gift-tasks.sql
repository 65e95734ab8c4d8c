-- Who sees to what for a gift. "I'm buying this" in a household and the shopping task of a shared plan are
-- one fact and one row, so that no two people buy the same gift.
create table item_responsibilities (
  household_id uuid not null,
  item_id uuid not null,
  task_kind text not null check (task_kind in ('shopping', 'wrapping', 'return_refund')),
  assignee_user_id uuid not null references users on delete cascade,
  needs_help boolean not null default false,
  assigned_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  primary key (item_id, task_kind),
  foreign key (household_id, item_id) references items (household_id, id) on delete cascade
);
create index on item_responsibilities (household_id, task_kind);
create index on item_responsibilities (assignee_user_id);

-- Who in the household, or of those it shares a plan with, bought a gift.
create table gift_purchases (
  item_id uuid primary key references items on delete cascade,
  buyer_user_id uuid not null references users on delete cascade,
  bought_at timestamptz not null default now()
);
create index on gift_purchases (buyer_user_id);
