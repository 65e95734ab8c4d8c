-- Editors change a gift of a shared plan as long as nobody has changed it since they last saw it. These look past the
-- rules, since those a plan is shared with see no gift by themselves.

create function api.get_shared_plan_gift_revision(_item_id uuid) returns text
language plpgsql stable security definer set search_path = public, access as $$
declare
  mine constant integer = level_for(current_user_id(), _item_id);
  revision text;
begin
  if mine < 3 then
    perform refuse('plan_not_shared');
  end if;
  select to_json(updated_at) #>> '{}' into revision
  from items
  where id = _item_id and mine is not null
    and not is_stash and not is_extra_expense and private_owner_user_id is null;
  if not found then
    perform refuse('not_in_shared_plan');
  end if;
  return revision;
end $$;

create function api.edit_shared_plan_gift(
  _item_id uuid, _expected_updated_at timestamptz, _name text, _price numeric, _quantity integer, _retailer_name text,
  _retailer_url text)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  typed constant jsonb = typed_gift(_name, _price, _quantity, _retailer_name, _retailer_url);
  gift items = held_gift(_item_id, 3);
begin
  -- Sent again, because the answer got lost: it is as they want it.
  if to_jsonb(gift) @> typed then
    return;
  end if;
  gift := gift_to_edit(_item_id, _expected_updated_at);
  perform store_gift(described_gift(gift, typed));
end $$;

-- Moves a gift between what is to buy and what is only an idea. One that was bought isn't any more.
create function api.correct_shared_plan_gift_status(_item_id uuid, _expected_updated_at timestamptz, _status text)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  gift items = held_gift(_item_id, 3);
begin
  if _status is null or _status not in ('need_to_get', 'inspiration') then
    perform refuse('no_such_choice');
  end if;
  -- Also when somebody else has moved it there.
  if gift.status = _status then
    return;
  end if;
  gift := gift_to_edit(_item_id, _expected_updated_at);
  perform store_gift(described_gift(gift, jsonb_build_object('status', _status)));
end $$;

-- Answers whether the gift was still there.
create function api.delete_shared_plan_gift(_item_id uuid, _expected_updated_at timestamptz) returns boolean
language plpgsql security definer set search_path = public, access as $$
declare
  gift constant items = held_gift(_item_id, 3);
begin
  if gift.id is null then
    return false;
  end if;
  perform gift_to_edit(_item_id, _expected_updated_at);
  delete from items where id = _item_id;
  return true;
end $$;
