-- What nobody can sign in with any more. Links stay a week longer, to tell their readers why they don't open.
create function access.forget_expired_sign_ins(at timestamptz) returns void
language sql as $$
  delete from sign_ins where expires_at <= at;
  delete from provider_visits where expires_at <= at;
  delete from app_requests where expires_at <= at;
  delete from connected_apps where expires_at <= at;
  delete from attempts where forgotten_at <= at;
  delete from link_codes where expires_at <= at - interval '7 days';
$$;
