-- Starts a later Christmas and files the one before, but for what was added since. People stay as they are, and so do
-- budgets when they are kept.
create function api.rollover_christmas(_household_id uuid, _next_year integer, _keep_budgets boolean) returns void
language plpgsql as $$
declare
  christmas_before integer;
begin
  if _household_id not in (select access.my_own_household_ids()) then
    perform access.refuse('not_the_owner');
  end if;
  select active_year into christmas_before from christmas_settings where household_id = _household_id for no key update;
  update christmas_settings set active_year = _next_year
  where household_id = _household_id and active_year < _next_year and _next_year <= 2100;
  if not found then
    perform access.refuse('not_a_later_year');
  end if;
  perform access.file_plans(array[_household_id], access.uk_day(), christmas_before);
  if _keep_budgets is not true then
    update rooms set budget = 0 where household_id = _household_id and not archived and budget > 0;
  end if;
end $$;
