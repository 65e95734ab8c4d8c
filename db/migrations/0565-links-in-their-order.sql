-- Those saved before stay in the order of their ids.
alter table my_event_links add column place smallint not null default 0;
