-- All that somebody who is kept secret was called, as hashes, the latest first: also before they were renamed.
alter table kept_from_readers add column former_names bytea[] not null default '{}';
update kept_from_readers set former_names = array[former_name] where former_name is not null;
alter table kept_from_readers drop column former_name;

-- Whom the owner showed this reader again, though they are called as this secret is or was.
alter table kept_from_readers add column shown_again uuid[] not null default '{}';
