create function access.note_growth() returns trigger
language plpgsql as $$
begin
  insert into growth_events (type) values (tg_argv[0]);
  return null;
end $$;
create trigger note_member after insert on users
  for each row when (not new.is_anonymous) execute function access.note_growth('registered_created');
create trigger note_guest after insert on users
  for each row when (new.is_anonymous) execute function access.note_growth('guest_created');
create trigger note_upgrade after update of is_anonymous on users
  for each row when (old.is_anonymous and not new.is_anonymous) execute function access.note_growth('guest_upgraded');
create trigger note_new_subscriber after insert on newsletter_subscribers
  for each row when (new.status = 'subscribed') execute function access.note_growth('newsletter_confirmed');
create trigger note_subscriber after update of status on newsletter_subscribers
  for each row when (old.status <> 'subscribed' and new.status = 'subscribed')
  execute function access.note_growth('newsletter_confirmed');

-- Whoever was seen in the last 150 seconds: their app tells every minute.
create function access.is_anybody_live() returns boolean
language sql volatile as $$
  select exists (select from live_usage where last_seen_at > now() - interval '150 seconds')
$$;

-- Notes that somebody has the app open, and answers whether nobody had. Owners don't count: they would alert themselves.
create function access.note_live_usage(account uuid) returns boolean
language plpgsql as $$
declare
  is_first boolean := false;
begin
  if exists (select from operators where user_id = account and role = 'owner') then
    return false;
  end if;
  if not access.is_anybody_live() then
    -- Of several who come at once, one is the first.
    perform pg_advisory_xact_lock(0, hashtext('note_live_usage'));
    is_first := not access.is_anybody_live();
  end if;
  insert into live_usage (user_id) values (account)
  on conflict (user_id) do update set last_seen_at = now();
  return is_first;
end $$;

create function access.forget_live_usage(at timestamptz) returns void
language sql as $$
  delete from live_usage where last_seen_at <= at - interval '1 day'
$$;
