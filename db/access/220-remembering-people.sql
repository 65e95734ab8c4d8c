alter table quick_notes enable row level security;
create policy "notes are seen and written with their person" on quick_notes to tovera_member
  using (exists (select from rooms where rooms.id = room_id));
grant select, insert, update, delete on quick_notes to tovera_member;

alter table gift_memory_prompt_dismissals enable row level security;
create policy "members see and add what was dismissed for the people they see" on gift_memory_prompt_dismissals
  to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and exists (select from rooms where rooms.id = room_id));
grant select, insert, delete on gift_memory_prompt_dismissals to tovera_member;
