alter table client_error_events enable row level security;
create policy "everyone reports their own errors" on client_error_events for insert to tovera_member
  with check (user_id = access.current_user_id());
grant insert on client_error_events to tovera_member;
