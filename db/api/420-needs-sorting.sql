-- Gifts that nobody bought before their plan was over, and the plans they can move to. Gifts to buy come before ideas.
create function api.list_needs_sorting(_household_id uuid) returns jsonb
language sql as $$
  select access.file_news(_household_id);
  -- Looked up by plan: a join would compare every gift with every plan.
  with finished as materialized (
    select
      (select jsonb_object_agg(plan_id, title) from access.titles_of_finished_plans(_household_id)) as titles,
      (select jsonb_object_agg(plan_id, jsonb_build_object('kind', kind, 'id', id, 'label', label))
        from access.next_plans(_household_id)) as next
  )
  select jsonb_build_object(
    'items', (
      select coalesce(jsonb_agg(jsonb_build_object(
        'itemId', (gift).id,
        'name', (gift).name,
        'sourceLabel', concat_ws(' · ', (select titles from finished) ->> (plan).id::text, (
          select string_agg(person.name, ' & ' order by position)
          from item_recipients join rooms person on person.id = room_id
          -- A birthday names its person itself.
          where item_id = (gift).id and room_id is distinct from (plan).room_id)),
        -- A birthday is one person's.
        'suggestedTarget', case
          when (plan).room_id is null or (select count(*) = 1 from item_recipients where item_id = (gift).id)
            then (select next from finished) -> (plan).id::text
        end)
        order by (plan).finished_on desc, (plan).id, (gift).status desc, (gift).created_at, (gift).id), '[]')
      from access.waiting_gifts(_household_id)),
    'targets', (
      select coalesce(jsonb_agg(jsonb_build_object('kind', kind, 'id', id, 'label', label)), '[]')
      from access.open_plans(_household_id)))
$$;

-- Does what somebody decided about a waiting gift: move_next_occurrence, move_another_occasion with the target they
-- chose, save_as_idea, keep_not_bought or remove.
create function api.resolve_needs_sorting(_household_id uuid, _item_id uuid, _action text, _target jsonb default null)
returns void
language plpgsql as $$
declare
  waiting record;
  target record;
begin
  -- Locked first: of two who sort it, the second finds it sorted.
  perform from items where id = _item_id and household_id = _household_id for no key update;
  select * into waiting from access.waiting_gifts(_household_id) where (gift).id = _item_id;
  if not found then
    perform access.refuse('already_sorted');
  end if;

  case _action
    when 'remove' then
      delete from items where id = _item_id;
    when 'keep_not_bought' then
      update finished_gifts set kept = true where item_id = _item_id and plan_id = (waiting.plan).id;
    when 'save_as_idea' then
      update items set
        is_stash = true, status = 'inspiration', tags = array_remove(tags, 'gift_inbox') || '{gift_inbox}',
        occasion = 'christmas', occasion_year = null, gift_year = null, upcoming_occasion_id = null
      where id = _item_id;
    when 'move_next_occurrence', 'move_another_occasion' then
      if _action = 'move_next_occurrence' then
        select kind, id into target from access.next_plans(_household_id) where plan_id = (waiting.plan).id;
      else
        select kind, id into target from access.open_plans(_household_id)
        where kind = _target ->> 'kind' and id = _target ->> 'id';
      end if;
      if not found then
        perform access.refuse('occasion_over');
      end if;
      perform access.put_into_plan(
        waiting.gift, target.kind, case target.kind when 'occasion' then target.id::uuid end);
    else
      raise invalid_parameter_value;
  end case;
end $$;
