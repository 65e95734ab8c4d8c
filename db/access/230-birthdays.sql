do $$
declare
  about_a_person text;
begin
  foreach about_a_person in array array['birthday_plans', 'birthday_party_expenses', 'received_gifts'] loop
    execute format('alter table %I enable row level security', about_a_person);
    execute format(
      'create policy "birthdays are planned with their person" on %I to tovera_member
        using (household_id = any (array(select access.my_household_ids()))
          and room_id not in (select access.my_hidden_room_ids()))
        with check (household_id = any (array(select access.my_household_ids()))
          and exists (select from rooms where rooms.id = room_id))', about_a_person);
    execute format('grant select, insert, update, delete on %I to tovera_member', about_a_person);
  end loop;
end $$;

alter table traditions enable row level security;
create policy "traditions are the household's, and a birthday's are kept with its person" on traditions to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and (room_id is null or room_id not in (select access.my_hidden_room_ids())))
  with check (household_id = any (array(select access.my_household_ids()))
    and (room_id is null or exists (select from rooms where rooms.id = room_id)));
grant select, insert, update on traditions to tovera_member;

alter table tradition_occurrences enable row level security;
create policy "a tradition's years are seen and ticked with it" on tradition_occurrences to tovera_member
  using (exists (select from traditions where traditions.id = tradition_id));
grant select, insert on tradition_occurrences to tovera_member;
