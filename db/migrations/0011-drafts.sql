-- Unfinished forms that followed an account from device to device. Nothing adds any today.
create table planning_drafts (
  user_id uuid not null references users on delete cascade,
  scope text not null,
  draft_type text not null,
  resume_path text not null,
  display_label text not null,
  payload jsonb not null,
  payload_version integer not null,
  last_meaningful_edit_at timestamptz not null,
  server_updated_at timestamptz not null default now(),
  primary key (user_id, scope)
);
