-- The public link to one person's Christmas gifts. Its owner is shown it again, so it is kept as it is.
create table shared_lists (
  room_id uuid primary key,
  household_id uuid not null,
  token text not null unique,
  active boolean not null default true,
  -- In the order in which they are shown.
  item_ids uuid[] not null,
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on shared_lists (household_id);
