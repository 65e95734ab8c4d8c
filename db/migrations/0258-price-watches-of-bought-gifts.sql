-- The gift was bought and links elsewhere since: the row tells what was saved, but it won't be watched on.
alter table price_watches add column is_over boolean not null default false;
