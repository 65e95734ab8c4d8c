-- What is to be filed is found without reading what all households have.
create index on upcoming_occasions (occasion_date, id) where archived_at is null;
create index on plans_filed (day, household_id);

-- From now on every household has its line from the start.
insert into plans_filed (household_id, day, version)
select id, current_date - 1, -1 from households where not unfinished
on conflict do nothing;
