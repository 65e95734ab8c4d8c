-- Whether there is anybody to plan for in a household, or anything to come. Ideas alone wait in the Gift Inbox, and its
-- planner looks empty.
create function access.holds_plans(household uuid) returns boolean
language sql stable as $$
  select exists (select from rooms where household_id = household)
    or exists (select from upcoming_occasions where household_id = household)
$$;

-- Where planning opens for somebody who has planned nothing of their own: in the one household that others let them in.
create function access.household_of_others(own uuid) returns uuid
language sql stable security definer set search_path = public, access as $$
  select household_id
  from household_members member
  where user_id = current_user_id() and status = 'active' and household_id <> own
    and not exists (
      select from household_members another
      where user_id = current_user_id() and status = 'active' and household_id not in (own, member.household_id))
    and not holds_plans(own)
$$;
