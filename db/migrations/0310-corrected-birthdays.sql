-- In which year everything about somebody's birthday stood when a corrected date brought two years together. Should the
-- date be put right, it goes back there.
create table years_before_correction (
  room_id uuid not null references rooms on delete cascade,
  -- A gift, a party cost or the plan itself.
  record_id uuid not null,
  year integer not null,
  primary key (room_id, record_id)
);

-- What the household's versions came to when somebody last looked for gifts to sort.
alter table plans_filed add column seen_version bigint not null default -1;
