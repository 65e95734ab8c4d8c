-- What is being bought for a household. Tells of others' claims only that there are some.
create function api.get_household_gift_claims(_household_id uuid) returns jsonb
language sql stable as $$
  select jsonb_build_object(
    'coordination_enabled', access.buys_together(_household_id),
    'claims', coalesce(jsonb_agg(jsonb_build_object(
      'item_id', item_id,
      'claimed_at', assigned_at,
      'is_mine', is_mine,
      'can_release', is_mine or _household_id in (select access.my_own_household_ids()))), '[]'))
  from (
    select item_id, assigned_at, assignee_user_id = (select access.current_user_id()) as is_mine
    from item_responsibilities
    where household_id = _household_id and task_kind = 'shopping'
  ) claim
$$;

-- "I'm buying this": of two who say so at the same moment, one does.
create function api.claim_household_gift(_item_id uuid) returns jsonb
language plpgsql as $$
declare
  household uuid;
begin
  perform access.hold_access((select household_id from items where id = _item_id), array[access.current_user_id()]);
  -- Locked, so that nobody buys it before it is claimed.
  select household_id into household
  from items
  where id = _item_id and status = 'need_to_get' and not is_stash and not is_extra_expense
    and private_owner_user_id is null and gift_type is distinct from 'handmade'
    and exists (select from item_recipients where item_id = _item_id)
  for no key update;
  if not found then
    perform access.refuse('gift_not_claimable');
  end if;
  if not access.buys_together(household) then
    return '{"claimed": false, "coordination_enabled": false}';
  end if;

  insert into item_responsibilities (household_id, item_id, task_kind, assignee_user_id)
  values (household, _item_id, 'shopping', access.current_user_id())
  on conflict do nothing;
  if not exists (
    select from item_responsibilities
    where item_id = _item_id and task_kind = 'shopping' and assignee_user_id = access.current_user_id())
  then
    perform access.refuse('claimed_by_other');
  end if;
  return '{"claimed": true, "coordination_enabled": true}';
end $$;

-- Gives a claim up; the household's owner can end those of others.
create function api.release_household_gift_claim(_item_id uuid) returns jsonb
language sql as $$
  with released as (
    delete from item_responsibilities where item_id = _item_id and task_kind = 'shopping' returning item_id)
  select jsonb_build_object('released', exists (select from released))
$$;
