-- Hands a task to somebody, or to nobody. Whoever only shops along takes what nobody does, and hands on or drops what is
-- theirs. Looks past the rules, since those a plan is shared with see no gift by themselves.
create function access.hand_task(
  _item_id uuid, _task_kind text, _assignee_user_id uuid, _needs_help boolean, _only_if_free boolean)
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
  -- Locked, so that of two who take it the second finds it taken.
  gift constant items = held_gift(_item_id, 2, _assignee_user_id);
  holder constant uuid = (
    select assignee_user_id from item_responsibilities where item_id = gift.id and task_kind = _task_kind);
begin
  if not coalesce(case _task_kind
    when 'shopping' then gift.status = 'need_to_get'
    when 'wrapping' then gift.status = 'bought' and not gift.wrapped
    when 'return_refund' then gift.status = 'bought' and not gift.return_resolved
  end, false) then
    perform refuse(case _task_kind when 'shopping' then 'not_to_buy' else 'task_over' end);
  end if;
  -- Somebody else has handed it to the same person.
  if _only_if_free and holder = _assignee_user_id then
    return;
  end if;
  if holder <> me and (_only_if_free or level_for(me, gift.id) = 2) then
    perform refuse('task_taken');
  end if;
  -- Whoever asks for help means the one they see there.
  if _needs_help and _assignee_user_id is distinct from holder then
    perform refuse('task_changed');
  end if;
  -- Nobody is handed their own surprise.
  if _assignee_user_id is not null and coalesce(level_for(_assignee_user_id, gift.id), 0) < 2 then
    perform refuse('not_a_helper');
  end if;

  if _assignee_user_id is null then
    delete from item_responsibilities where item_id = gift.id and task_kind = _task_kind;
  else
    insert into item_responsibilities as task (household_id, item_id, task_kind, assignee_user_id, needs_help)
    values (gift.household_id, gift.id, _task_kind, _assignee_user_id, _needs_help)
    on conflict (item_id, task_kind) do update set
      assigned_at = case when holder = _assignee_user_id then task.assigned_at else now() end,
      assignee_user_id = _assignee_user_id,
      needs_help = _needs_help;
  end if;
end $$;

create function access.may_finish(gift items, _task_kind text) returns boolean
language sql stable as $$
  select access.level_for(access.current_user_id(), gift.id) >= 3 or exists (
    select from item_responsibilities
    where item_id = gift.id and task_kind = _task_kind and assignee_user_id = access.current_user_id())
$$;

create function access.return_stage(gift items) returns text
language sql immutable as $$
  select case
    when gift.return_resolved then 'refunded'
    else coalesce((
      select stage from unnest(gift.tags) tag, substring(tag from '^return_stage:(.*)') stage
      where stage in ('returned', 'refund_pending', 'refunded') limit 1), 'needed')
  end
$$;

-- Who does what, of the gifts that the caller may see to, with a fingerprint for each kind of task.
create function access.tasks_i_see(_household_id uuid, _task_kinds text[]) returns jsonb
language plpgsql stable security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  return (
    -- Each is named once, however many tasks they have.
    with seen as materialized (
      -- Each plan that is shared with the caller is worked out once.
      select gift as item_id, 4 as level
      from gifts_to_see_to(me, _household_id) gift
      where is_member(me, _household_id)
      union all
      select shown.item_id, max(level)
      from shares share
      cross join lateral levels_in(share) shown
      where user_id = me and kind = 'plan' and household_id = _household_id and level >= 2
        and not is_member(me, _household_id)
      group by shown.item_id
    ), holders as materialized (
      select id, label_of(id) as label
      from users
      where id in (select assignee_user_id from item_responsibilities where household_id = _household_id)
    ), tasks as materialized (
      select assigned_at, item_id, task_kind, jsonb_build_object(
        'item_id', item_id,
        'task_kind', task_kind,
        'is_mine', is_mine,
        'assignee_user_id', assignee_user_id,
        'assignee_label', label,
        'can_release', may_change,
        'can_reassign', may_change,
        'needs_help', needs_help,
        'return_stage', case task_kind when 'return_refund' then return_stage(gift) end,
        'assigned_at', assigned_at,
        'updated_at', task.updated_at) as told
      from item_responsibilities task
      join items gift on gift.id = item_id
      join holders on holders.id = assignee_user_id
      join seen using (item_id)
      cross join lateral (select assignee_user_id = me as is_mine) whose
      cross join lateral (select is_mine or level >= 3 as may_change) rights
      where task.household_id = _household_id and task_kind = any (_task_kinds)
    )
    select jsonb_build_object(
      'responsibilities', (
        select coalesce(jsonb_agg(told order by assigned_at, item_id, task_kind), '[]') from tasks),
      'versions', (
        select coalesce(jsonb_object_agg(task_kind, version), '{}')
        from (
          select task_kind, md5(string_agg(told::text, ' ' order by assigned_at, item_id)) as version
          from tasks group by task_kind) kind)));
end $$;
