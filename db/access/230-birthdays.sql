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

-- A date that was typed wrongly may come next in another year than the right one: what is planned for it goes along.
-- Looks past the rules, since others' private gifts are planned for it too.
create function access.follow_birthday() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  before constant integer = next_birthday_year(old);
  next constant integer = next_birthday_year(new);
begin
  if before = next or birthday_in(2000, old) is null or birthday_in(2000, new) is null then
    return null;
  end if;
  update items set occasion_year = next
  where occasion = 'birthday' and not is_stash and year_of(items) = before
    and id in (select item_id from item_recipients where room_id = new.id);
  update birthday_party_expenses set year = next where room_id = new.id and year = before;
  -- A page may have made the plan of that year already, with nothing in it.
  delete from birthday_plans
  where room_id = new.id and year = next and budget = 0 and party_budget = 0 and not skip_gift
    and party_checklist_completed = '{}' and wrap_up_status is null;
  update birthday_plans set year = next
  where room_id = new.id and year = before
    and not exists (select from birthday_plans where room_id = new.id and year = next);
  return null;
end $$;

create trigger follow_birthday after update of birthday_day, birthday_month, birthday_non_leap_observance on rooms
  for each row execute function access.follow_birthday();
