create view api.birthday_plans with (security_invoker = true) as
  select id, household_id, room_id, year, budget, party_budget, skip_gift, reminder_lead_days,
    party_checklist_completed, wrap_up_status, wrap_up_started_date, wrap_up_completed_date, wrap_up_snoozed_until,
    updated_at
  from public.birthday_plans;

grant select on api.birthday_plans to tovera_member;
grant insert (household_id, room_id, year, budget, party_budget, skip_gift, reminder_lead_days),
  update (budget, party_budget, skip_gift, reminder_lead_days, party_checklist_completed, wrap_up_status,
    wrap_up_started_date, wrap_up_completed_date, wrap_up_snoozed_until)
  on api.birthday_plans to tovera_member;

create view api.birthday_party_expenses with (security_invoker = true) as
  select id, household_id, room_id, year, name, category, total_cost, paid_amount, created_at, updated_at
  from public.birthday_party_expenses;

grant select, delete on api.birthday_party_expenses to tovera_member;
grant insert (id, household_id, room_id, year, name, category, total_cost, paid_amount), update (paid_amount)
  on api.birthday_party_expenses to tovera_member;

create view api.received_gifts with (security_invoker = true) as
  select id, household_id, room_id, birthday_year, gift_name, exact_product, brand, product_family, variant_detail,
    giver_name, reaction, notes, source, confirmed, created_at, updated_at
  from public.received_gifts;

grant select, delete, update (gift_name, exact_product, variant_detail, giver_name, reaction, notes)
  on api.received_gifts to tovera_member;

create view api.traditions with (security_invoker = true) as
  select id, household_id, room_id, occasion, name, notes, timing_note, created_by_user_id, archived_at, created_at,
    updated_at
  from public.traditions;
alter view api.traditions alter column created_by_user_id set default access.current_user_id();

grant select on api.traditions to tovera_member;
grant insert (id, household_id, room_id, occasion, name, notes, timing_note), update (name, notes, timing_note, archived_at)
  on api.traditions to tovera_member;

create view api.tradition_occurrences with (security_invoker = true) as
  select id, tradition_id, occasion_year, completed_at, completed_by_user_id from public.tradition_occurrences;
alter view api.tradition_occurrences alter column completed_by_user_id set default access.current_user_id();

grant select on api.tradition_occurrences to tovera_member;
grant insert (tradition_id, occasion_year) on api.tradition_occurrences to tovera_member;
