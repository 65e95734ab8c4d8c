-- Files what somebody has just put into a plan that is over, so that it waits to be sorted as soon as anybody looks. Of
-- several who look at once, one does it.
create function access.file_news(_household_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  present constant bigint = version_of(_household_id);
  seen timestamptz;
begin
  if _household_id not in (select my_household_ids()) or only_reads() then
    return;
  end if;
  select seen_at into seen
  from plans_filed where household_id = _household_id and seen_version <> present for update skip locked;
  if found then
    -- A change is seen some time after it was made, when its transaction ends.
    if past_plans_changed(_household_id, seen - interval '5 minutes') then
      perform file_plans(array[_household_id], uk_day());
    end if;
    update plans_filed set seen_version = present, seen_at = now() where household_id = _household_id;
  end if;
end $$;

-- Whether a gift in a plan that is over, or was in one, has changed since, or the day of that plan.
create function access.past_plans_changed(household uuid, since timestamptz) returns boolean
language sql stable as $$
  select exists (select from christmas_settings where household_id = household and updated_at > since) or exists (
    select from items gift
    where household_id = household
      and (updated_at > since
        or upcoming_occasion_id in (
          select id from upcoming_occasions where household_id = household and updated_at > since)
        or id in (
          select item_id from rooms person join item_recipients on room_id = person.id
          where person.household_id = household and updated_at > since))
      -- Not as `exists`, which would read the finished gifts of all households.
      and (access.is_past(gift) or (select true from finished_gifts where item_id = gift.id limit 1)))
$$;
