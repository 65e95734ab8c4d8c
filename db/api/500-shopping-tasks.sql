-- Hands the shopping for a gift to somebody, or to nobody. Whoever only shops along takes what nobody does, and hands on
-- or drops what is theirs. Looks past the rules, since those a plan is shared with see no gift by themselves.
create function api.set_shopping_responsibility(_item_id uuid, _assignee_user_id uuid) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
  level constant integer = level_for(me, _item_id);
begin
  -- Locked, so that of two who take it the second finds it taken.
  perform from items
  where id = _item_id and level >= 2 and status = 'need_to_get' and not is_stash and not is_extra_expense
    and private_owner_user_id is null
  for no key update;
  if not found then
    perform refuse('not_to_buy');
  end if;
  if level = 2 and exists (
    select from item_responsibilities
    where item_id = _item_id and task_kind = 'shopping' and assignee_user_id <> me)
  then
    perform refuse('task_taken');
  end if;
  -- Nobody is handed their own surprise.
  if _assignee_user_id is not null and coalesce(level_for(_assignee_user_id, _item_id), 0) < 2 then
    perform refuse('not_a_helper');
  end if;

  delete from item_responsibilities where item_id = _item_id and task_kind = 'shopping';
  insert into item_responsibilities (household_id, item_id, task_kind, assignee_user_id)
  select household_id, id, 'shopping', _assignee_user_id
  from items where id = _item_id and _assignee_user_id is not null;
end $$;

-- Who shops for what, of the gifts that the caller may see to.
create function api.get_shopping_responsibilities(_household_id uuid) returns jsonb
language plpgsql stable security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  return jsonb_build_object('responsibilities', (
    select coalesce(jsonb_agg(jsonb_build_object(
      'item_id', item_id,
      'task_kind', task_kind,
      'is_mine', is_mine,
      'assignee_user_id', assignee_user_id,
      -- Collaborators don't learn each other's addresses.
      'assignee_label', split_part(holder.email, '@', 1),
      'can_release', may_change,
      'can_reassign', may_change,
      'needs_help', needs_help,
      'return_stage', null,
      'assigned_at', assigned_at,
      'updated_at', task.updated_at) order by assigned_at, item_id), '[]')
    from item_responsibilities task
    join users holder on holder.id = assignee_user_id
    cross join lateral (select assignee_user_id = me as is_mine) whose
    cross join lateral (select is_mine or item_id in (select gifts_to_see_to(me, _household_id, 3)) as may_change) rights
    where household_id = _household_id and task_kind = 'shopping'
      and item_id in (select gifts_to_see_to(me, _household_id))));
end $$;
