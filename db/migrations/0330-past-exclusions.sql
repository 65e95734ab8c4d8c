-- Whom somebody was kept from when they were removed from a household. It holds again once they are invited again.
create table past_exclusions (
  household_id uuid not null,
  room_id uuid not null,
  email text not null,
  primary key (room_id, email),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on past_exclusions (household_id);
create index on past_exclusions (email);
