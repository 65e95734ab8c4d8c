-- The draw as one member may know it: whom they give to, and nobody else's pairing. Whoever joined after a draw has no
-- part in it, and is told so.
create function api.get_secret_santa_state(_household_id uuid) returns jsonb
language sql stable security definer set search_path = public, access as $$
  select jsonb_build_object(
    'draw_active', pair.drawn_at is not null,
    'can_manage', _household_id in (select my_own_household_ids()),
    'participant_count', case
      when pair.drawn_at is not null then
        (select count(*) from secret_santa_pairs where household_id = _household_id)
      else (select count(*) from household_members where household_id = _household_id and status = 'active')
    end,
    'assignment_member_id', receiver.id,
    'assignment_email', receiver.member_email,
    'drawn_at', pair.drawn_at,
    'has_ended', household.draw_ended_at is not null,
    'left_out', array(
      select id from household_members member
      where household_id = _household_id and status = 'active'
        and exists (select from secret_santa_pairs where household_id = _household_id)
        and not exists (select from secret_santa_pairs where giver_member_id = member.id)))
  from household_members me
  join households household on household.id = me.household_id
  left join secret_santa_pairs pair on pair.giver_member_id = me.id
  left join household_members receiver on receiver.id = pair.receiver_member_id
  where me.household_id = _household_id and me.user_id = current_user_id() and me.status = 'active'
$$;

-- Everybody gives to the next in a random ring, so that nobody gives to themselves.
create function api.create_secret_santa_draw(_household_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
begin
  -- Locked, so that the second of two draws finds the first.
  perform from households where id = _household_id and owner_user_id = current_user_id() for no key update;
  if not found then
    perform refuse('not_the_owner');
  end if;
  if exists (select from secret_santa_pairs where household_id = _household_id) then
    perform refuse('secret_santa_draw_exists');
  end if;
  insert into secret_santa_pairs (household_id, giver_member_id, receiver_member_id)
  select _household_id, id, coalesce(lead(id) over ring, first_value(id) over ring)
  from (
    select id, gen_random_uuid() as place
    from household_members
    where household_id = _household_id and status = 'active'
      and (select count(*) > 1 from household_members where household_id = _household_id and status = 'active')
  ) member
  window ring as (order by place);
  if not found then
    perform refuse('secret_santa_needs_two_participants');
  end if;
  update households set draw_ended_at = null where id = _household_id and draw_ended_at is not null;
end $$;

create function api.clear_secret_santa_draw(_household_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
begin
  if _household_id not in (select my_own_household_ids()) then
    perform refuse('not_the_owner');
  end if;
  delete from secret_santa_pairs where household_id = _household_id;
end $$;
