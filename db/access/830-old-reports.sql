-- What browsers reported is kept for ninety days.
create function access.forget_old_reports(at timestamptz) returns void
language sql as $$
  delete from client_error_events where created_at <= at - interval '90 days';
  delete from analytics_events where created_at <= at - interval '90 days';
$$;
