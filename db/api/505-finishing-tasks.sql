-- Whoever holds a task finishes it, and editors do so for anybody. These look past the rules, since those a plan is
-- shared with see no gift by themselves.

-- "I've bought it": of two who say so at once, the second is told that it is no longer there to buy.
create function api.complete_collaborative_purchase(
  _item_id uuid, _actual_price numeric, _ordered boolean, _storage_location text, _return_by date)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
  gift items = held_gift(_item_id, 2);
  holder constant uuid = (
    select assignee_user_id from item_responsibilities where item_id = gift.id and task_kind = 'shopping');
begin
  -- Said again, because the answer got lost.
  if gift.status = 'bought' and gift.actual_price is not distinct from _actual_price
    and exists (select from gift_purchases where item_id = gift.id and buyer_user_id = me)
  then
    return;
  end if;
  if gift.status is distinct from 'need_to_get' then
    perform refuse('not_to_buy');
  end if;
  if holder <> me or holder is null and level_for(me, gift.id) < 3 then
    perform refuse('task_taken');
  end if;

  gift := described_gift(gift, jsonb_build_object(
    'status', 'bought',
    'actual_price', _actual_price,
    'purchase_date', uk_day(),
    'purchased_by_other', false,
    'ordered', _ordered,
    'ordered_date', uk_day(),
    'storage_location', _storage_location,
    'return_by', _return_by,
    -- It stays in the plan it was bought for.
    'occasion_year', case gift.occasion when 'custom' then gift.occasion_year else year_of(gift) end));
  perform store_gift(gift);
end $$;

create function api.complete_wrapping_responsibility(_item_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  gift items = held_gift(_item_id, 2);
begin
  if gift.status is distinct from 'bought' then
    perform refuse('task_over');
  end if;
  -- Also when it is said again.
  if gift.wrapped then
    return;
  end if;
  if not may_finish(gift, 'wrapping') then
    perform refuse('task_taken');
  end if;
  perform store_gift(described_gift(gift, jsonb_build_object('wrapped', true, 'wrapped_date', uk_day())));
end $$;

-- Takes a return one step further. Its task ends with the refund.
create function api.progress_return_responsibility(_item_id uuid, _next_stage text) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  stages constant text[] = '{needed,returned,refund_pending,refunded,needed}';
  gift items = held_gift(_item_id, 2);
  stage constant text = return_stage(gift);
begin
  if gift.status is distinct from 'bought' then
    perform refuse('task_over');
  end if;
  if _next_stage = stage then
    return;
  end if;
  if not may_finish(gift, 'return_refund') then
    perform refuse('task_taken');
  end if;
  if _next_stage is distinct from stages[array_position(stages, stage) + 1]
    or not exists (select from item_responsibilities where item_id = gift.id and task_kind = 'return_refund')
  then
    perform refuse('task_changed');
  end if;
  perform store_gift(described_gift(gift, jsonb_build_object(
    'return_resolved', _next_stage = 'refunded',
    'tags', array(select tag from unnest(gift.tags) with ordinality kept (tag, place)
      where tag not like 'return\_stage:%' order by place)
      || case when _next_stage <> 'needed' then array['return_stage:' || _next_stage] else '{}' end)));
end $$;
