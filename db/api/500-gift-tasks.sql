-- Whoever takes a task on themselves says that nobody may have it yet: editors would take it from its holder.
create function api.set_shopping_responsibility(
  _item_id uuid, _assignee_user_id uuid, _only_if_free boolean default false)
returns void
language sql as $$
  select access.hand_task(_item_id, 'shopping', _assignee_user_id, false, _only_if_free)
$$;

create function api.set_gift_task_responsibility(
  _item_id uuid, _task_kind text, _assignee_user_id uuid, _needs_help boolean, _only_if_free boolean default false)
returns jsonb
language sql as $$
  select access.hand_task(_item_id, _task_kind, _assignee_user_id, _needs_help, _only_if_free);
  select jsonb_build_object(
    'assigned', _assignee_user_id is not null,
    'is_mine', _assignee_user_id is not distinct from access.current_user_id(),
    'needs_help', _needs_help)
$$;

create function api.set_shopping_responsibility_help(_item_id uuid, _needs_help boolean) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  gift constant items = held_gift(_item_id, 2);
  holder constant uuid = (
    select assignee_user_id from item_responsibilities where item_id = gift.id and task_kind = 'shopping');
begin
  if holder is null then
    perform refuse('task_over');
  end if;
  perform hand_task(gift.id, 'shopping', holder, _needs_help, false);
end $$;

create function api.get_shopping_responsibilities(_household_id uuid) returns jsonb
language sql stable as $$
  select access.tasks_i_see(_household_id, '{shopping}')
$$;

create function api.get_gift_task_responsibilities(_household_id uuid) returns jsonb
language sql stable as $$
  select access.tasks_i_see(_household_id, '{wrapping,return_refund}')
$$;

-- Who bought what, of the gifts that the caller may see to.
create function api.get_gift_purchase_attribution(_household_id uuid) returns jsonb
language plpgsql stable security definer set search_path = public, access as $$
begin
  return jsonb_build_object('purchases', (
    with buyers as materialized (
      select id, label_of(id) as label
      from users
      where id in (
        select buyer_user_id from gift_purchases join items on items.id = item_id where household_id = _household_id)
    )
    select coalesce(jsonb_agg(jsonb_build_object(
      'item_id', item_id,
      'is_mine', buyer_user_id = current_user_id(),
      'bought_by_label', label,
      'bought_at', bought_at) order by bought_at, item_id), '[]')
    from gift_purchases
    join buyers on buyers.id = buyer_user_id
    where item_id in (select gifts_to_see_to(current_user_id(), _household_id))));
end $$;

-- Who bought a gift without planning in its household: it may still be with them.
create function api.get_buyer_elsewhere(_item_id uuid) returns text
language sql stable security definer set search_path = public, access as $$
  select label_of(buyer_user_id)
  from gift_purchases join items on items.id = item_id
  where item_id = _item_id and level_for(current_user_id(), _item_id) >= 2 and not is_member(buyer_user_id, household_id)
$$;
