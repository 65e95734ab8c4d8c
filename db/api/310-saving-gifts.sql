-- Adds a gift for some people, the first of them its primary person, or for nobody yet. Whoever names its id can look
-- for it after an answer that got lost.
create function api.create_item_with_recipients_atomic(
  _household_id uuid, _values jsonb, _room_ids uuid[], _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql as $$
declare
  gift items = access.described_gift(access.new_gift(_household_id), _values);
begin
  gift.id := _new_id;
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
  saved api.items;
begin
  -- People are locked before their gifts, as when a person is removed.
  perform from rooms where id = any (_room_ids) order by id for key share;
  gift := access.gift_as_last_seen(_item_id, _expected_updated_at);
  perform access.store_gift(access.described_gift(gift, _patch));
  perform access.name_recipients(gift, _room_ids);
  select * into saved from api.items where id = _item_id;
  return saved;
end $$;
