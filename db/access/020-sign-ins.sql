-- What nobody can sign in with any more. Links stay a week longer, to tell their readers why they don't open.
create function access.forget_expired_sign_ins(at timestamptz) returns void
language sql as $$
  delete from sign_ins where expires_at <= at;
  delete from ended_sign_ins where expires_at <= at;
  delete from known_devices where expires_at <= at;
  delete from provider_visits where expires_at <= at;
  delete from app_requests where expires_at <= at;
  delete from connected_apps where expires_at <= at;
  delete from attempts where forgotten_at <= at;
  delete from link_codes where expires_at <= at - interval '7 days';
$$;

-- Ends the sign-ins of an account, but perhaps one. What they opened lives on, so their devices ask to sign in again.
create function access.end_sign_ins(account uuid, kept uuid default null) returns void
language sql as $$
  with ended as (
    delete from sign_ins where user_id = account and id is distinct from kept returning key_hash, expires_at, user_id)
  insert into ended_sign_ins select * from ended on conflict do nothing;
$$;

-- Where an application's access ends, its old request must not hand out a new code.
create function access.forget_app_requests() returns trigger
language plpgsql as $$
begin
  delete from app_requests where user_id = old.user_id and app_id = old.app_id;
  return old;
end $$;
create trigger forget_requests after delete on connected_apps
  for each row when (old.expires_at > now()) execute function access.forget_app_requests();
