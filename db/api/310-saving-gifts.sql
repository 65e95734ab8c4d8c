-- Adds a gift for some people, the first of them its primary person, or for nobody yet. Whoever names its id can look
-- for it after an answer that got lost. A gift for the Christmas that its page showed as the present one goes to the one
-- that somebody has started since.
create function api.create_item_with_recipients_atomic(
  _household_id uuid, _values jsonb, _room_ids uuid[], _new_id uuid default gen_random_uuid(),
  _christmas_shown integer default null)
returns uuid
language plpgsql as $$
declare
  gift items = access.described_gift(access.new_gift(_household_id), _values);
begin
  gift.id := _new_id;
  if gift.occasion = 'christmas' and gift.occasion_year = _christmas_shown then
    gift.occasion_year := (select active_year from christmas_settings where household_id = _household_id);
    gift.gift_year := gift.occasion_year;
  end if;
  perform access.add_gift(gift);
  perform access.name_recipients(gift, _room_ids);
  return gift.id;
end $$;

-- Changes a gift that is still as the caller last saw it, and answers it as they see it now. People stay as they are
-- when none are given.
create function api.update_item_with_recipients_checked(
  _item_id uuid, _patch jsonb, _room_ids uuid[], _expected_updated_at timestamptz)
returns api.items
language plpgsql as $$
declare
  gift items;
  described items;
  saved api.items;
begin
  -- People are locked before their gifts, as when a person is removed.
  perform from rooms where id = any (_room_ids) order by id for key share;
  gift := access.gift_as_last_seen(_item_id, _expected_updated_at);
  described := access.described_gift(gift, _patch);
  -- Whoever reserved it may be at the till. Nobody reserves what is made at home.
  if described.status = 'bought' and gift.status <> 'bought' and not described.purchased_by_other
    and gift.gift_type is distinct from 'handmade'
    and exists (
      select from item_responsibilities
      where item_id = gift.id and task_kind = 'shopping' and assignee_user_id <> access.current_user_id())
  then
    perform access.refuse('claimed_by_other');
  end if;
  perform access.store_gift(described);
  perform access.name_recipients(gift, _room_ids);
  select * into saved from api.items where id = _item_id;
  return saved;
end $$;
