alter table analytics_events enable row level security;
create policy "people report what they did themselves" on analytics_events for insert
  to tovera_member, tovera_visitor
  with check (
    (user_id is null or user_id = access.current_user_id())
    and (household_id is null or household_id = any (array(select access.my_household_ids()))));
grant insert on analytics_events to tovera_member, tovera_visitor;
