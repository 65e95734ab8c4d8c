-- Whom the owner showed this reader again, though they are called as this secret is or was.
alter table kept_from_readers add column shown_again uuid[] not null default '{}';
