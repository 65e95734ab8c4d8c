-- An address that never confirmed may be a stranger's.
create function access.forget_unconfirmed_addresses(at timestamptz) returns void
language sql as $$
  delete from newsletter_links where expires_at <= at;
  delete from newsletter_subscribers where status = 'pending' and consented_at <= at - interval '30 days';
$$;
