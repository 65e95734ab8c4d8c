-- Ends somebody's part in my household, or their invitation to it.
create function api.remove_household_member(_household_id uuid, _member_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  gone household_members;
begin
  -- Locked, so that nothing is shared with them meanwhile.
  perform from households where id = _household_id and id in (select my_own_household_ids()) for no key update;
  if not found then
    perform refuse('not_the_owner');
  end if;
  -- What gives them access first, as whoever takes their link or acts on a share does.
  select * into gone from household_members where id = _member_id;
  perform from shares
  where household_id = _household_id and (member_id = gone.id or user_id = gone.user_id or email = gone.member_email)
  order by id for update;
  delete from household_members where id = _member_id and household_id = _household_id and role <> 'owner'
  returning * into gone;
  if not found then
    perform refuse('not_a_co_planner');
  end if;
  -- What was shared with them before they planned along would open again. Somebody only invited keeps it.
  delete from shares
  where household_id = _household_id and gone.status = 'active' and (user_id = gone.user_id or email = gone.member_email);
end $$;

-- Who may see somebody I plan for.
create function api.get_recipient_visibility(_room_id uuid)
returns table (
  member_id uuid, member_email text, member_role text, member_status text, is_current boolean, can_view boolean)
language sql stable security definer set search_path = public, access as $$
  select member.id, member.member_email, member.role, member.status,
    member.user_id is not distinct from current_user_id(),
    not exists (select from kept_from_readers where room_id = _room_id and reader = address_hash(member_email))
  from rooms person
  join household_members member using (household_id)
  where person.id = _room_id and household_id in (select my_own_household_ids())
  order by member.created_at, member.id
$$;

create function api.set_recipient_member_visibility(_room_id uuid, _member_id uuid, _can_view boolean) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  household constant uuid = (
    select household_id from rooms where id = _room_id and household_id in (select my_own_household_ids()));
  email text;
begin
  if household is null then
    perform refuse('not_the_owner');
  end if;
  -- Held, so that nobody hands them a task meanwhile.
  select member_email into email
  from household_members where id = _member_id and household_id = household and role <> 'owner' for update;
  if not found then
    perform refuse('not_a_co_planner');
  end if;
  if _can_view then
    perform show_again(household, array[_room_id], address_hash(email));
  else
    insert into kept_from_readers values (household, _room_id, address_hash(email)) on conflict do nothing;
  end if;
end $$;
