-- Whoever deletes their account takes along what was sent to their address. Meanwhile everybody else waits.
create index on shares (email);
