-- A new event with all that is known of it.
create function api.my_events_quick_save(
  p_links text[], p_repeats_every_year boolean, p_name text default null, p_event_date date default null,
  p_booking_deadline_date date default null, p_ticket_price_pence bigint default null, p_attendees integer default null,
  p_new_id uuid default gen_random_uuid())
returns table (series_id uuid, occurrence_id uuid)
language plpgsql as $$
declare
  me constant uuid = access.current_user_id();
begin
  if (p_name is null and cardinality(p_links) = 0) or cardinality(p_links) > 10 then
    perform access.refuse('event_incomplete');
  end if;
  insert into my_event_series (owner_user_id, title, recurs_yearly)
  values (me, p_name, p_repeats_every_year)
  returning id into series_id;
  insert into my_event_occurrences (
    id, owner_user_id, series_id, occurrence_year, event_local_date, booking_deadline_date, details_confirmed_for_year)
  values (
    p_new_id, me, series_id, extract(year from coalesce(p_event_date, access.uk_day())), p_event_date,
    p_booking_deadline_date, p_event_date is not null)
  returning id into occurrence_id;
  if p_ticket_price_pence is not null then
    insert into my_event_ticket_lines (owner_user_id, occurrence_id, ticket_type, unit_price_pence, quantity)
    values (me, occurrence_id, 'general', p_ticket_price_pence, p_attendees);
  end if;
  insert into my_event_links (owner_user_id, occurrence_id, url, place)
  select me, occurrence_id, link, place from unnest(p_links) with ordinality typed (link, place);
  return next;
end $$;

-- Adds a kind of ticket, or changes the line that is named. A kind takes the place of what was saved for all alike, and
-- of itself. Tickets keep their price once they are booked or paid for.
create function api.save_my_event_tickets(
  _occurrence_id uuid, _event_updated_at timestamptz, _ticket_type text, _custom_label text, _unit_price_pence bigint,
  _quantity integer, _ticket_line_id uuid default null)
returns uuid
language plpgsql as $$
declare
  event constant my_event_occurrences = access.change_event(_occurrence_id, _event_updated_at);
  saved uuid;
begin
  if event.booking_status <> 'unbooked' or exists (select from my_event_payments where occurrence_id = event.id) then
    perform access.refuse('tickets_settled');
  end if;
  if _ticket_line_id is null then
    delete from my_event_ticket_lines
    where occurrence_id = event.id and _ticket_type <> 'general'
      and (ticket_type = 'general' or (ticket_type, custom_label) is not distinct from (_ticket_type, _custom_label));
    insert into my_event_ticket_lines (
      owner_user_id, occurrence_id, ticket_type, custom_label, unit_price_pence, quantity)
    values (event.owner_user_id, event.id, _ticket_type, _custom_label, _unit_price_pence, _quantity)
    returning id into saved;
  else
    update my_event_ticket_lines
    set unit_price_pence = _unit_price_pence, quantity = _quantity
    where id = _ticket_line_id and occurrence_id = event.id
    returning id into saved;
  end if;
  return saved;
end $$;

create function api.add_my_event_extra_cost(
  _occurrence_id uuid, _event_updated_at timestamptz, _kind text, _amount_pence bigint, _must_pay_at_booking boolean,
  _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql as $$
declare
  event constant my_event_occurrences = access.change_event(_occurrence_id, _event_updated_at);
begin
  insert into my_event_extra_costs (id, owner_user_id, occurrence_id, kind, estimated_amount_pence, must_pay_at_booking)
  values (_new_id, event.owner_user_id, event.id, _kind, _amount_pence, _must_pay_at_booking);
  return _new_id;
end $$;

-- Whoever pays what they had planned to pay owes it no longer: the payment takes the place of the planned one of its
-- kind and amount that is due first.
create function api.add_my_event_payment(
  _occurrence_id uuid, _event_updated_at timestamptz, _kind text, _status text, _amount_pence bigint, _pay_month date,
  _due_date date default null, _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql as $$
declare
  event constant my_event_occurrences = access.change_event(_occurrence_id, _event_updated_at);
  planned my_event_payments;
begin
  if _status = 'confirmed' then
    delete from my_event_payments
    where id = (
      select id from my_event_payments
      where occurrence_id = event.id and status = 'planned' and kind = _kind and amount_pence = _amount_pence
      order by due_date, id
      limit 1)
    returning * into planned;
  end if;
  insert into my_event_payments (
    id, owner_user_id, occurrence_id, kind, status, amount_pence, pay_month, due_date, paid_at)
  values (
    _new_id, event.owner_user_id, event.id, _kind, _status, _amount_pence, _pay_month,
    coalesce(_due_date, planned.due_date), case when _status = 'confirmed' then now() end);
  return _new_id;
end $$;
