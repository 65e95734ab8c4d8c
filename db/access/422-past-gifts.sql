-- Whether the plan that a gift was for is over, which pages ask of `isPast`. A gift for a wedding waits for the wedding,
-- however many Christmases pass, and a joint birthday gift for the last of its birthdays.
create function access.is_past(gift items) returns boolean
language sql stable as $$
  select not gift.is_stash and not gift.is_extra_expense and coalesce(case
    when gift.upcoming_occasion_id is not null then (
      select archived_at is not null or occasion_date < access.uk_day()
      from upcoming_occasions where id = gift.upcoming_occasion_id)
    when gift.occasion = 'birthday' then (
      select bool_and(coalesce(access.last_day(person, access.year_of(gift)) < access.uk_day(), false))
      from item_recipients join rooms person on person.id = room_id
      where item_id = gift.id)
    else access.year_of(gift) < (select active_year from christmas_settings where household_id = gift.household_id)
  end, false)
$$;

-- The gifts of a kind of plan that is over which somebody still takes back to the shop. Without a date to return it by,
-- a gift stays where it is.
create function access.returns_taken_on(_holder uuid, _household_id uuid, _plan_kind text, _occasion_id uuid)
returns setof uuid
language plpgsql stable as $$
begin
  return query
    select gift.id
    from item_responsibilities task
    join items gift on gift.id = item_id
    where task.household_id = _household_id and assignee_user_id = _holder and task_kind = 'return_refund'
      and return_by is not null and private_owner_user_id is null and access.is_past(gift)
      and _plan_kind = case
        when upcoming_occasion_id is not null then 'occasion'
        when occasion = 'birthday' then 'birthdays'
        else 'christmas'
      end
      and upcoming_occasion_id is not distinct from _occasion_id;
end $$;
