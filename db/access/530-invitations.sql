-- What becomes of an invitation is asked by whoever holds its link, also without an account. Asking never uses it up.
create function access.inspect_share(_token text, _kind text) returns table (status text, expires_at timestamptz)
language sql stable security definer set search_path = public, access as $$
  select
    case when user_id is not null then 'used' when share.expires_at <= now() then 'expired' else 'valid' end,
    share.expires_at
  from shares share
  where token_hash = sha256(convert_to(lower(_token), 'UTF8')) and kind = _kind
$$;

-- Who invites me to their household with a link that I can take.
create function access.household_inviter(_token text) returns text
language sql stable security definer set search_path = public, access as $$
  select owner.email
  from shares share
  join users owner on owner.id = owner_user_id
  join users me on me.email = share.email
  where token_hash = sha256(convert_to(lower(_token), 'UTF8')) and kind = 'household' and share.user_id is null
    and expires_at > now() and me.id = current_user_id()
$$;

-- The link by which somebody joins my household. Their link before this one ends.
create function access.invite_co_planner(_household_id uuid, _email text, _token text)
returns table (member_id uuid, expires_at timestamptz, kept_from text[])
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  -- Locked, so that two invitations at once find the same member.
  perform from households where id = _household_id and owner_user_id = me and is_registered() for no key update;
  if not found then
    perform refuse('not_the_owner');
  end if;
  -- And their link, lest they join by it meanwhile.
  perform from shares where household_id = _household_id and kind = 'household' and email = _email for update;
  if exists (
    select from household_members member
    where household_id = _household_id and member_email = _email and member.status = 'active')
  then
    perform refuse('plans_here_already');
  end if;

  select id into member_id
  from household_members member
  where household_id = _household_id and member_email = _email and member.status = 'invited';
  if member_id is null then
    insert into household_members (household_id, role, status, member_email)
    values (_household_id, 'co_planner', 'invited', _email)
    returning id into member_id;
  end if;
  delete from shares where shares.member_id = invite_co_planner.member_id;
  insert into shares (kind, owner_user_id, household_id, member_id, email, token_hash, expires_at)
  values (
    'household', me, _household_id, invite_co_planner.member_id, _email, sha256(convert_to(_token, 'UTF8')),
    access.unused_until('household'))
  returning shares.expires_at into expires_at;
  kept_from := array(
    select person.name
    from kept_from_readers kept
    join rooms person on person.id = room_id
    where kept.household_id = _household_id and reader = address_hash(_email) and not deletion_pending
    order by sort_order, person.created_at);
  return next;
end $$;
