alter table shares enable row level security;

-- Until when an invitation waits for somebody to use it. Pages say so in the words of `invitationLifetime`.
create function access.unused_until(_kind text) returns timestamptz
language sql stable as $$
  select now() + case _kind when 'plan' then interval '30 days' else interval '12 hours' end
$$;

-- Takes an invitation of any kind for the caller. Looks past the rules: nobody sees a share before it is theirs.
create function access.take_share(_token text) returns table (outcome text, share shares)
language plpgsql security definer set search_path = public, access as $$
declare
  me users;
begin
  -- One at a time for each account, so that two links to the same thing don't both count.
  select * into me from users where id = current_user_id() and not is_anonymous for no key update;
  if not found then
    return query select 'not_registered', null::shares;
    return;
  end if;
  -- Whoever comes second waits here, and then finds it taken.
  select * into share from shares where token_hash = sha256(convert_to(lower(_token), 'UTF8')) for update;
  outcome := case
    when share.id is null then 'invalid'
    when share.user_id = me.id then 'ok'
    when share.owner_user_id = me.id then 'own'
    when share.user_id is not null then 'used'
    when share.expires_at <= now() then 'expired'
    when share.email <> me.email then 'email_mismatch'
    when is_member(me.id, share.household_id) and share.kind = 'household' then 'ok'
    when exists (
      select from shares had
      where had.user_id = me.id and had.kind = share.kind and had.owner_user_id = share.owner_user_id
        and (had.household_id, had.plan_kind, had.occasion_id)
          is not distinct from (share.household_id, share.plan_kind, share.occasion_id)) then 'ok'
    else 'taken'
  end;
  if outcome = 'taken' then
    update shares set user_id = me.id, granted_at = now() where id = share.id returning * into share;
    update household_members set user_id = me.id, status = 'active', member_email = me.email
    where id = share.member_id;
    outcome := 'ok';
  end if;
  return next;
end $$;
