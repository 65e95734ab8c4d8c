-- An address that never confirmed may be a stranger's. One that had left before stays on record as such.
create function access.forget_unconfirmed_addresses(at timestamptz) returns void
language sql as $$
  delete from newsletter_links where expires_at <= at;
  update newsletter_subscribers set status = 'unsubscribed'
  where status = 'pending' and consented_at <= at - interval '30 days' and ended_at is not null;
  delete from newsletter_subscribers where status = 'pending' and consented_at <= at - interval '30 days';
$$;
