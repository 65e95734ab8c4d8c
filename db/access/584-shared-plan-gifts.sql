-- Holds what gives people access to a household's plans, so that nobody acts on access that is just being ended.
create function access.hold_access(_household_id uuid, _user_ids uuid[]) returns void
language sql security definer set search_path = public, access as $$
  select from shares where kind = 'plan' and household_id = _household_id and user_id = any (_user_ids)
  order by id for share;
  select from household_members where household_id = _household_id and user_id = any (_user_ids)
  order by id for key share
$$;

-- A gift that I may see to up to this level, held until I am done. Nothing when it is hidden, gone or in no plan; whoever
-- may see it, but no longer go this far, is told so.
create function access.held_gift(_item_id uuid, _level integer, _also uuid default null) returns items
language plpgsql as $$
declare
  me constant uuid = current_user_id();
  mine integer;
  gift items;
begin
  perform access.hold_access((select household_id from items where id = _item_id), array[me, _also]);
  mine := access.level_for(me, _item_id);
  if mine < _level then
    perform access.refuse('plan_not_shared');
  end if;
  select * into gift
  from items
  where id = _item_id and mine is not null
    and not is_stash and not is_extra_expense and private_owner_user_id is null
  for no key update;
  return gift;
end $$;

-- What people type about a gift of a shared plan, as far as it can be stored.
create function access.typed_gift(
  _name text, _price numeric, _quantity integer, _retailer_name text, _retailer_url text)
returns jsonb
language plpgsql as $$
begin
  if is_blank(_name) or char_length(_name) > 500 or _price < 0 or _price >= 1e12 or _quantity not between 1 and 999
    or char_length(_retailer_name) > 200 or char_length(_retailer_url) > 4096
    -- A link with a password in it would hand that on.
    or _retailer_url !~* '^https?://[^\s/?#@]+([/?#]\S*)?$'
  then
    perform access.refuse('gift_not_storable');
  end if;
  return jsonb_build_object(
    'name', btrim(_name, E' \t\r\n'), 'price', _price, 'quantity', _quantity, 'retailer_name', _retailer_name,
    'retailer_url', _retailer_url);
end $$;

-- Adds a gift to buy for one person, where a plan keeps its gifts.
create function access.add_to_plan(
  _household_id uuid, _plan_kind text, _occasion_id uuid, _room_id uuid, _typed jsonb, _new_id uuid)
returns void
language plpgsql as $$
declare
  gift items = access.described_gift(access.new_gift(_household_id), _typed || '{"status": "need_to_get"}');
begin
  gift.id := _new_id;
  perform access.add_gift(gift);
  perform access.name_recipients(gift, array[_room_id]);
  perform access.put_into_plan(gift, case _plan_kind when 'birthdays' then 'birthday' else _plan_kind end, _occasion_id);
end $$;

-- The gift to be changed, held. Whether somebody else changed it is told only to those who see it.
create function access.gift_to_edit(_item_id uuid, _expected_updated_at timestamptz) returns items
language plpgsql as $$
declare
  gift constant items = access.held_gift(_item_id, 3);
begin
  if gift.id is null then
    perform access.refuse('not_in_shared_plan');
  elsif gift.updated_at is distinct from _expected_updated_at then
    perform access.refuse('gift_conflict');
  end if;
  return gift;
end $$;

-- Refuses unless the caller may go this far in a plan, for this person, and holds what lets them.
create function access.insist_on_plan(
  _household_id uuid, _plan_kind text, _scope_id uuid, _room_id uuid, _level integer)
returns void
language plpgsql as $$
begin
  perform from rooms where id = _room_id for key share;
  perform access.hold_access(_household_id, array[access.current_user_id()]);
  if not exists (select from access.my_plan(_household_id, _plan_kind, _scope_id) where level >= _level) then
    perform access.refuse('plan_not_shared');
  end if;
  if not exists (select from access.people_in_my_plan(_household_id, _plan_kind, _scope_id) where id = _room_id) then
    perform access.refuse('person_not_shared');
  end if;
end $$;
