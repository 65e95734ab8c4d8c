-- Photos and receipts of gifts. A path says whose file it is: household/uploader--file.extension
create table gift_files (
  path text primary key,
  -- What the file is called in an address, which tells nothing of the household.
  id uuid not null unique default gen_random_uuid(),
  household_id uuid not null generated always as (split_part(path, '/', 1)::uuid) stored
    references households on delete cascade,
  uploader_user_id uuid not null generated always as (substr(split_part(path, '/', 2), 1, 36)::uuid) stored
    references users on delete cascade,
  content_type text not null check (content_type in ('image/jpeg', 'image/png', 'image/webp', 'image/gif')),
  bytes bytea not null check (octet_length(bytes) between 1 and 5242880),
  created_at timestamptz not null default now()
);
create index on gift_files (household_id);
create index on gift_files (uploader_user_id);
create index on gift_files (created_at);
-- Images are compressed already.
alter table gift_files alter bytes set storage external;

-- What the server signs addresses with: made here, so that no two installations share it.
create table signing_keys (
  purpose text primary key,
  key bytea not null
);
insert into signing_keys
values ('files', sha256(convert_to(gen_random_uuid()::text || gen_random_uuid()::text, 'UTF8')));
