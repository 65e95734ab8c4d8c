-- The households I plan in. Looks past the rules because the members' own rule is built on it.
-- Functions that the rules ask in every query are plpgsql: it keeps their plans, which halves a small request.
-- The rules compare with these as an array, by which an index is searched. With `in`, a whole table is read.
create function access.my_household_ids() returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
begin
  return query select household_id from household_members where user_id = current_user_id() and status = 'active';
end $$;

create function access.my_own_household_ids() returns setof uuid
language sql stable security definer set search_path = public, access as $$
  select id from households where owner_user_id = current_user_id() and not unfinished
$$;

alter table households enable row level security;
create policy "members see their household" on households for select to tovera_member
  using (id = any (array(select access.my_household_ids())));

alter table household_members enable row level security;
create policy "members see each other" on household_members for select to tovera_member
  using (household_id = any (array(select access.my_household_ids())));

alter table profiles enable row level security;
create policy "everyone sees their own profile" on profiles for select to tovera_member
  using (user_id = (select access.current_user_id()));

alter table christmas_settings enable row level security;
create policy "members see the Christmas settings" on christmas_settings for select to tovera_member
  using (household_id = any (array(select access.my_household_ids())));
create policy "members change the Christmas settings" on christmas_settings for update to tovera_member
  using (household_id = any (array(select access.my_household_ids())));

alter table birthday_settings enable row level security;
create policy "members see the birthday settings" on birthday_settings for select to tovera_member
  using (household_id = any (array(select access.my_household_ids())));

grant select on households, household_members, profiles, christmas_settings, birthday_settings to tovera_member;
grant update on christmas_settings to tovera_member;

-- What no household is without, however it was made.
create function access.furnish_household() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into christmas_settings (household_id, active_year) values (new.id, christmas_year());
  insert into birthday_settings (household_id) values (new.id);
  return null;
end $$;

create trigger furnish_household after insert on households
  for each row execute function access.furnish_household();

-- Whoever owns a household plans in it, once it is whole.
create function access.let_owner_in() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  insert into household_members (household_id, user_id, role, status, member_email)
  select new.id, id, 'owner', 'active', email from users where id = new.owner_user_id;
  return null;
end $$;

create trigger let_owner_in after insert or update of unfinished on households
  for each row when (not new.unfinished) execute function access.let_owner_in();

-- Removes what was left when a restore broke off, some gifts at a time so that nobody waits for it. Answers whether
-- there may be more. A restore that is still going on after an hour finds that it is too late.
create function access.remove_unfinished_households(moment timestamptz) returns boolean
language plpgsql as $$
declare
  left_over constant uuid = (
    select id from households where unfinished and created_at < moment - interval '2 hours'
    order by created_at limit 1);
begin
  delete from items where id in (select id from items where household_id = left_over limit 20);
  if not found then
    delete from households where id = left_over;
  end if;
  return left_over is not null;
end $$;

-- Whoever plans along finds an empty list of their own when that ends, maybe on a device that never showed another. So
-- it is kept until they have read it, or are back.
create function access.note_lost_household() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if tg_op = 'DELETE' then
    -- Whoever is deleting their account has nobody to tell.
    insert into profiles (user_id, lost_household_id)
    -- One that was deleted leaves no trace. Their own id says no more than that there was one.
    select id, coalesce((select id from households where id = old.household_id), id) from users where id = old.user_id
    on conflict (user_id) do update set lost_household_id = excluded.lost_household_id;
  else
    update profiles set lost_household_id = null
    where user_id = new.user_id and lost_household_id = new.household_id;
  end if;
  return null;
end $$;

create trigger note_lost_household after delete on household_members
  for each row when (old.role <> 'owner' and old.status = 'active') execute function access.note_lost_household();
create trigger forget_lost_household after update of status on household_members
  for each row when (new.status = 'active') execute function access.note_lost_household();

-- Members know each other by the address they sign in with. Whoever changes it stays who they are.
create function access.follow_email() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update household_members set member_email = new.email where user_id = new.id;
  update shares set email = new.email where user_id = new.id and email is not null;
  insert into kept_from_readers
  select household_id, room_id, address_hash(new.email), former_names, shown_again
  from kept_from_readers where reader = address_hash(old.email)
  on conflict do nothing;
  return null;
end $$;

create trigger follow_email after update of email on users
  for each row when (old.email is distinct from new.email) execute function access.follow_email();
