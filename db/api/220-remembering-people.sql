create view api.quick_notes with (security_invoker = true) as
  select id, room_id, note_text, archived_at, created_at, updated_at from public.quick_notes;

grant select, delete on api.quick_notes to tovera_member;
grant insert (id, room_id, note_text), update (note_text, archived_at) on api.quick_notes to tovera_member;

create view api.gift_memory_prompt_dismissals with (security_invoker = true) as
  select id, household_id, room_id, field, suggestion, created_at from public.gift_memory_prompt_dismissals;

grant select, delete on api.gift_memory_prompt_dismissals to tovera_member;
grant insert (household_id, room_id, field, suggestion) on api.gift_memory_prompt_dismissals to tovera_member;
