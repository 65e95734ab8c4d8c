-- Moves a gift to Christmas, to its person's birthday or to another occasion, and answers the name of that plan.
create function api.move_gift_to_plan(
  _item_id uuid, _expected_updated_at timestamptz, _plan text, _occasion_id uuid default null)
returns text
language plpgsql as $$
declare
  gift constant items = access.gift_as_last_seen(_item_id, _expected_updated_at);
  destination record;
begin
  if gift.is_stash or gift.is_extra_expense then
    perform access.refuse('not_in_a_plan');
  end if;

  select * into destination
  from (
    select 'Christmas', 'christmas', active_year, null::uuid
    from christmas_settings
    where _plan = 'christmas' and household_id = gift.household_id
    union all
    select person.name || '''s Birthday', 'birthday', access.next_birthday_year(person), null
    from item_recipients join rooms person on person.id = room_id
    where _plan = 'birthday' and item_id = gift.id
      and (select count(*) = 1 from item_recipients where item_id = gift.id)
    union all
    select name, 'custom', extract(year from occasion_date)::integer, id
    from upcoming_occasions
    where _plan = 'occasion' and id = _occasion_id and household_id = gift.household_id and archived_at is null
  ) plan (name, occasion, year, occasion_id);
  if not found then
    perform access.refuse(case _plan when 'birthday' then 'not_one_person' else 'occasion_over' end);
  end if;

  update items set
    occasion = destination.occasion,
    occasion_year = destination.year,
    gift_year = case destination.occasion when 'christmas' then destination.year end,
    upcoming_occasion_id = destination.occasion_id
  where id = gift.id;
  return destination.name;
end $$;
