create view api.upcoming_occasions with (security_invoker = true) as
  select id, household_id, name, occasion_date, occasion_type, recurrence_rule, archived_at, created_at, updated_at
  from public.upcoming_occasions;

grant select, delete on api.upcoming_occasions to tovera_member;
grant insert (id, household_id, name, occasion_date, occasion_type, recurrence_rule),
  update (name, occasion_date, occasion_type, recurrence_rule)
  on api.upcoming_occasions to tovera_member;

create trigger delete_occasion instead of delete on api.upcoming_occasions
  for each row execute function access.delete_occasion();

-- Ends an occasion that no date ends. Answers whether it was still there to finish.
create function api.finish_undated_upcoming_occasion(_household_id uuid, _occasion_id uuid) returns boolean
language plpgsql as $$
begin
  update upcoming_occasions set archived_at = now()
  where id = _occasion_id and household_id = _household_id and archived_at is null and occasion_date is null;
  if not found then
    return false;
  end if;
  perform access.file_plans(array[_household_id], access.uk_day());
  return true;
end $$;
