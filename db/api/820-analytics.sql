create view api.analytics_events with (security_invoker = true) as
  select household_id, user_id, event_name, platform, device, occasion, affiliate, client_event_id, journey_id,
    session_id, source, page, location, button_text, method, time_to_activation_seconds, share_type, share_ref, context
  from public.analytics_events;
grant insert on api.analytics_events to tovera_member, tovera_visitor;
