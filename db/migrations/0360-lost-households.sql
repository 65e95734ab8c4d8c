-- The household of somebody else that this person planned in last, until they have read that it is closed to them. It
-- may be gone, so nothing points there.
alter table profiles add column lost_household_id uuid;
