-- Things worth remembering about somebody, kept apart from their profile.
create table quick_notes (
  id uuid primary key default gen_random_uuid(),
  room_id uuid not null references rooms on delete cascade,
  note_text text not null check (not is_blank(note_text)),
  -- Set: no longer relevant.
  archived_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on quick_notes (room_id, created_at);

-- What somebody doesn't want to be asked or shown again about a person: a missing detail of the profile, or a product.
create table gift_memory_prompt_dismissals (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null,
  room_id uuid not null,
  field text not null,
  suggestion text not null check (not is_blank(suggestion)),
  created_at timestamptz not null default now(),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on gift_memory_prompt_dismissals (household_id, field, created_at);
create index on gift_memory_prompt_dismissals (room_id, created_at);
