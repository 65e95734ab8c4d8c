create view api.client_error_events with (security_invoker = true) as
  select user_id, error_type, context, route, fingerprint, platform from public.client_error_events;
grant insert on api.client_error_events to tovera_member;
