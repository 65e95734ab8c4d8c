-- Backups that somebody has brought back, by the hash of their text: one that is sent again makes no second household.
create table backup_restores (
  user_id uuid not null references users on delete cascade,
  digest bytea not null,
  restored_at timestamptz not null default now(),
  primary key (user_id, digest)
);
