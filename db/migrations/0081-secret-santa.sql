-- Who gives to whom: one draw for each household, in which everybody gives once and gets once.
create table secret_santa_pairs (
  household_id uuid not null,
  giver_member_id uuid not null,
  receiver_member_id uuid not null,
  drawn_at timestamptz not null default now(),
  primary key (household_id, giver_member_id),
  unique (household_id, receiver_member_id),
  check (giver_member_id <> receiver_member_id),
  foreign key (household_id, giver_member_id) references household_members (household_id, id) on delete cascade,
  foreign key (household_id, receiver_member_id) references household_members (household_id, id) on delete cascade
);
