alter table planning_drafts enable row level security;
create policy "drafts are for the registered account they belong to" on planning_drafts to tovera_member
  using (user_id = (select access.current_user_id()) and (select access.is_registered()));
grant select, delete on planning_drafts to tovera_member;
