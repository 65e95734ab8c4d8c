-- Moves a gift to Christmas, to its person's birthday or to another occasion, and answers the name of that plan.
create function api.move_gift_to_plan(
  _item_id uuid, _expected_updated_at timestamptz, _plan text, _occasion_id uuid default null,
  _birthday_year integer default null)
returns text
language plpgsql as $$
declare
  gift constant items = access.gift_as_last_seen(_item_id, _expected_updated_at);
begin
  if gift.is_stash or gift.is_extra_expense then
    perform access.refuse('not_in_a_plan');
  end if;
  return access.put_into_plan(gift, _plan, _occasion_id, _birthday_year);
end $$;
