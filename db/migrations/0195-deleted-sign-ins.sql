-- What devices were signed in with whose account was deleted, so that each of them learns why it is signed out. A hash
-- of a random key: it tells nothing about whose it was.
create table deleted_sign_ins (
  key_hash bytea primary key,
  expires_at timestamptz not null
);
create index on deleted_sign_ins (expires_at);
