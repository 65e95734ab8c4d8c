-- How somebody proved who they are when this sign-in began; null for guests. What only the owner may do wants a
-- fresh proof.
alter table sign_ins add proof text check (proof in ('password', 'confirm', 'reset', 'provider'));

-- Browsers that were signed in to an account before: strangers who guess its password don't hold them up.
create table known_devices (
  user_id uuid not null references users on delete cascade,
  device_hash bytea not null,
  expires_at timestamptz not null,
  primary key (user_id, device_hash)
);
create index on known_devices (expires_at);

-- Whoever copies the database must not be able to sign addresses: the key lives beside it now.
drop table signing_keys;
