alter table saved_favourites enable row level security;
create policy "favourites are for the account that keeps them" on saved_favourites to tovera_member
  using (user_id = (select access.current_user_id()));
grant select, insert, delete on saved_favourites to tovera_member;
