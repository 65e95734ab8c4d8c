-- The households I plan in. Looks past the rules because the members' own rule is built on it.
create function access.my_household_ids() returns setof uuid
language sql stable security definer set search_path = public, access as $$
  select household_id from household_members where user_id = current_user_id() and status = 'active'
$$;

create function access.my_own_household_ids() returns setof uuid
language sql stable security definer set search_path = public, access as $$
  select id from households where owner_user_id = current_user_id()
$$;

alter table households enable row level security;
create policy "members see their household" on households for select to tovera_member
  using (id in (select access.my_household_ids()));

alter table household_members enable row level security;
create policy "members see each other" on household_members for select to tovera_member
  using (household_id in (select access.my_household_ids()));

alter table profiles enable row level security;
create policy "everyone sees their own profile" on profiles for select to tovera_member
  using (user_id = access.current_user_id());

alter table christmas_settings enable row level security;
create policy "members see the Christmas settings" on christmas_settings for select to tovera_member
  using (household_id in (select access.my_household_ids()));
create policy "members change the Christmas settings" on christmas_settings for update to tovera_member
  using (household_id in (select access.my_household_ids()));

alter table birthday_settings enable row level security;
create policy "members see the birthday settings" on birthday_settings for select to tovera_member
  using (household_id in (select access.my_household_ids()));

alter table household_versions enable row level security;
create policy "members see that something changed" on household_versions for select to tovera_member
  using (household_id in (select access.my_household_ids()));

grant select on households, household_members, profiles, christmas_settings, birthday_settings, household_versions
  to tovera_member;
grant update on christmas_settings to tovera_member;
