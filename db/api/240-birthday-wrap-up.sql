-- Keeps what somebody was given for their birthday and closes its wrap-up, together or not at all. Two devices that do so
-- at once don't keep it twice: the later one is told, and may add what the first one missed once it has seen that.
create function api.complete_birthday_wrap_up_checked(
  _plan_id uuid, _expected_updated_at timestamptz, _household_id uuid, _room_id uuid, _birthday_year integer,
  _received_gifts jsonb, _source text, _completed_date date)
returns void
language plpgsql as $$
begin
  if jsonb_array_length(_received_gifts) > 200 then
    raise exception using errcode = 'program_limit_exceeded', message = 'These are too many gifts at once.';
  end if;
  update birthday_plans
  set wrap_up_status = 'completed', wrap_up_completed_date = _completed_date, wrap_up_snoozed_until = null
  where id = _plan_id and updated_at = _expected_updated_at
    and (household_id, room_id, year) = (_household_id, _room_id, _birthday_year);
  if not found then
    perform access.refuse('lost_race');
  end if;
  -- The list with the latest gift first has them in the order in which they were told.
  insert into received_gifts (
    household_id, room_id, birthday_year, gift_name, exact_product, brand, product_family, variant_detail, giver_name,
    reaction, notes, source, created_at)
  select _household_id, _room_id, _birthday_year, gift_name, exact_product, brand, product_family, variant_detail,
    giver_name, reaction, notes, _source, now() - place * interval '1 millisecond'
  from rows from (jsonb_to_recordset(_received_gifts) as (
    gift_name text, exact_product text, brand text, product_family text, variant_detail text, giver_name text,
    reaction text, notes text)) with ordinality as gift (
    gift_name, exact_product, brand, product_family, variant_detail, giver_name, reaction, notes, place);
end $$;
