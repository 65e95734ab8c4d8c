create view api.my_event_series with (security_invoker = true) as
  select id, owner_user_id, title, recurs_yearly, updated_at from public.my_event_series;
grant select, update (title) on api.my_event_series to tovera_member;

create view api.my_event_occurrences with (security_invoker = true) as
  select id, owner_user_id, series_id, occurrence_year, event_local_date, booking_deadline_date, booking_deadline_at,
    tickets_release_date, assigned_pay_month, assignment_source, booking_status, event_status, priority,
    details_confirmed_for_year, updated_at
  from public.my_event_occurrences;
grant select,
  insert (owner_user_id, series_id, occurrence_year, booking_status, event_status, details_confirmed_for_year),
  update (occurrence_year, event_local_date, booking_deadline_date, tickets_release_date, assigned_pay_month,
    assignment_source, booking_status, event_status, priority, details_confirmed_for_year)
  on api.my_event_occurrences to tovera_member;

create view api.my_event_ticket_lines with (security_invoker = true) as
  select id, owner_user_id, occurrence_id, ticket_type, custom_label, unit_price_pence, quantity, updated_at
  from public.my_event_ticket_lines;

create view api.my_event_payments with (security_invoker = true) as
  select id, owner_user_id, occurrence_id, kind, status, amount_pence, pay_month, due_date, paid_at
  from public.my_event_payments;

create view api.my_event_extra_costs with (security_invoker = true) as
  select id, owner_user_id, occurrence_id, kind, estimated_amount_pence, must_pay_at_booking
  from public.my_event_extra_costs;

create view api.my_event_links with (security_invoker = true) as
  select id, occurrence_id, url, place from public.my_event_links;

grant select on api.my_event_ticket_lines, api.my_event_payments, api.my_event_extra_costs, api.my_event_links
  to tovera_member;

create view api.my_event_payday_budgets with (security_invoker = true) as
  select owner_user_id, pay_month, budget_pence from public.my_event_payday_budgets;
grant select, insert, update (budget_pence) on api.my_event_payday_budgets to tovera_member;

create function api.my_events_is_enabled() returns boolean
language sql stable as $$
  select access.plans_events()
$$;
