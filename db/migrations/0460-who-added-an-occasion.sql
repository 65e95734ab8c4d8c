-- Whoever adds an occasion keeps it, also while all its gifts are kept from them.
alter table upcoming_occasions add column added_by_user_id uuid references users on delete set null;
create index on upcoming_occasions (added_by_user_id);
