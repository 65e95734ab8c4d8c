-- What somebody was called who is gone for good, as a hash. They may be added again.
alter table kept_from_readers add column former_name bytea;
