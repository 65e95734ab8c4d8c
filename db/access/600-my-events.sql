-- Guests never plan events. Accounts do, unless the server's settings name others. In plpgsql, which keeps its plan:
-- every query on events asks this.
create function access.plans_events() returns boolean
language plpgsql stable security definer set search_path = public, access as $$
begin
  return exists (
    select from users
    where id = current_user_id() and not is_anonymous
      and (email in (select email from my_event_accounts) or not exists (select from my_event_accounts)));
end $$;

do $$
declare private_table text;
begin
  foreach private_table in array array[
    'my_event_series', 'my_event_occurrences', 'my_event_ticket_lines', 'my_event_payments', 'my_event_extra_costs',
    'my_event_links', 'my_event_payday_budgets']
  loop
    execute format('alter table %I enable row level security', private_table);
    execute format(
      'create policy "events are for the account that plans them" on %I to tovera_member
        using (owner_user_id = (select access.current_user_id()) and (select access.plans_events()))',
      private_table);
    execute format('grant select, insert, update on %I to tovera_member', private_table);
  end loop;
end $$;
grant delete on my_event_payments, my_event_ticket_lines to tovera_member;

-- A booking waits for a later payday because its dates allow that. With other dates that has to be decided anew.
create function access.forget_payday() returns trigger
language plpgsql as $$
begin
  new.assigned_pay_month := null;
  new.assignment_source := null;
  return new;
end $$;

create trigger forget_payday before update on my_event_occurrences
for each row when (
  (old.event_local_date, old.booking_deadline_date) is distinct from (new.event_local_date, new.booking_deadline_date))
execute function access.forget_payday();

-- What an event costs is entered against the event as somebody saw it, and gives it a new revision. So a bill that two
-- tabs pay at once, or one tab twice because an answer got lost, is paid once.
create function access.change_event(_occurrence_id uuid, _seen_revision timestamptz) returns my_event_occurrences
language plpgsql as $$
declare event my_event_occurrences;
begin
  update my_event_occurrences
  set updated_at = now()
  where id = _occurrence_id and updated_at = _seen_revision
  returning * into event;
  if not found then
    perform access.refuse('lost_race');
  end if;
  return event;
end $$;
