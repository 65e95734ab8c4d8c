-- Accounts that held more than they may when somebody last measured. Nothing is unique here: two saves at once would
-- wait for each other.
create table full_accounts (
  user_id uuid not null references users on delete cascade
);
create index on full_accounts (user_id);
