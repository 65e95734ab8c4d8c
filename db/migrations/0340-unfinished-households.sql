-- A household that a backup is being restored to. Until it is whole nobody plans in it, and nobody sees it.
alter table households add column unfinished boolean not null default false;
create index on households (created_at) where unfinished;
