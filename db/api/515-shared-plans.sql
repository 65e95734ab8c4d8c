-- What the caller may do in a plan, or nothing when it isn't shared with them.
create function api.get_plan_collaboration_context(_household_id uuid, _plan_kind text, _scope_id uuid) returns jsonb
language sql stable as $$
  select jsonb_build_object(
    'permission_level', permission,
    'is_owner', is_owner,
    'is_household_member', is_member,
    'can_shop', level >= 2,
    'can_edit_gifts', level >= 3,
    'can_full_access', level >= 4)
  from access.my_plan(_household_id, _plan_kind, _scope_id)
$$;

-- What a page of this plan compares with what it shows, or nothing without access: see the function.
create function api.get_shared_plan_version(_household_id uuid, _plan_kind text, _scope_id uuid) returns jsonb
language sql as $$
  select access.shared_plan_version(_household_id, _plan_kind, _scope_id)
$$;

-- Who can take tasks in a plan: its household, and those it is shared with who shop along. Each with the gifts, of those
-- the caller can hand to others, that aren't theirs to see: nobody is offered their own surprise.
create function api.list_plan_responsibility_people(_household_id uuid, _plan_kind text, _scope_id uuid) returns jsonb
language sql stable security definer set search_path = public, access as $$
  with shown as materialized (
    select gift as id from gifts_shown_to(current_user_id(), _household_id, _plan_kind, _scope_id) gift
    where exists (select from my_plan(_household_id, _plan_kind, _scope_id) where level >= 3)
      or exists (select from item_responsibilities where item_id = gift and assignee_user_id = current_user_id())
  )
  select coalesce(jsonb_agg(jsonb_build_object(
    'user_id', user_id, 'display_label', label_of(user_id), 'is_current', user_id = current_user_id(),
    'hidden_gift_ids', array(
      select id from shown except select gifts_shown_to(user_id, _household_id, _plan_kind, _scope_id)))
    order by place, since, user_id), '[]')
  from (
    select user_id, min(place) as place, min(since) as since
    from (
      select user_id, 1 as place, created_at as since from household_members
      where household_id = _household_id and status = 'active'
      union all
      select user_id, 2, granted_at from shares
      where kind = 'plan' and household_id = _household_id and plan_kind = _plan_kind
        and occasion_id is not distinct from _scope_id and user_id is not null and permission_level >= 2
    ) helper
    group by user_id
  ) people
  where exists (select from my_plan(_household_id, _plan_kind, _scope_id) where level >= 2)
$$;

-- For whom gifts can be added or suggested.
create function api.list_plan_collaboration_recipients(_household_id uuid, _plan_kind text, _scope_id uuid)
returns jsonb
language sql stable as $$
  select coalesce(jsonb_agg(jsonb_build_object('room_id', id, 'display_name', name)
    order by sort_order, created_at, id), '[]')
  from access.people_in_my_plan(_household_id, _plan_kind, _scope_id) person
  where exists (select from access.my_plan(_household_id, _plan_kind, _scope_id) where level >= 2)
    and (_plan_kind <> 'birthdays' or access.has_birthday_ahead(person))
$$;

-- What waits to be accepted: for editors everything, for others what they suggested themselves.
create function api.get_plan_gift_suggestions(_household_id uuid, _plan_kind text, _scope_id uuid) returns jsonb
language sql stable security definer set search_path = public, access as $$
  select jsonb_build_object('suggestions', coalesce(jsonb_agg(jsonb_build_object(
    'id', suggestion.id,
    'recipient_room_id', room_id,
    'recipient_name', person.name,
    'name', suggestion.name,
    'planned_price', planned_price,
    'retailer_name', retailer_name,
    'retailer_url', retailer_url,
    'suggested_by_user_id', suggested_by_user_id,
    'suggested_by_label', label_of(suggested_by_user_id),
    'created_at', suggestion.created_at) order by suggestion.created_at, suggestion.id), '[]'))
  from plan_gift_suggestions suggestion
  join people_in_my_plan(_household_id, _plan_kind, _scope_id) person on person.id = room_id
  join my_plan(_household_id, _plan_kind, _scope_id) mine
    on level >= 3 or level = 2 and suggested_by_user_id = current_user_id()
  where suggestion.household_id = _household_id and plan_kind = _plan_kind
    and occasion_id is not distinct from _scope_id
$$;

-- Proposes a gift. Whoever names its id can send it again after an answer that got lost.
create function api.submit_plan_gift_suggestion(
  _household_id uuid, _plan_kind text, _scope_id uuid, _room_id uuid, _name text, _price numeric, _retailer_name text,
  _retailer_url text, _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql security definer set search_path = public, access as $$
declare
  typed jsonb;
begin
  perform insist_on_plan(_household_id, _plan_kind, _scope_id, _room_id, 2);
  typed := typed_gift(_name, _price, 1, _retailer_name, _retailer_url);
  insert into plan_gift_suggestions (
    id, household_id, plan_kind, occasion_id, room_id, name, planned_price, retailer_name, retailer_url,
    suggested_by_user_id)
  values (
    _new_id, _household_id, _plan_kind, _scope_id, _room_id, typed ->> 'name', _price, _retailer_name, _retailer_url,
    current_user_id())
  on conflict (id) do nothing;
  return _new_id;
end $$;

-- Adds a gift to buy. Sent again, it finds the gift there.
create function api.add_shared_plan_gift(
  _household_id uuid, _plan_kind text, _scope_id uuid, _room_id uuid, _name text, _price numeric, _quantity integer,
  _retailer_name text, _retailer_url text, _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql security definer set search_path = public, access as $$
begin
  perform insist_on_plan(_household_id, _plan_kind, _scope_id, _room_id, 3);
  if not exists (select from items where id = _new_id and household_id = _household_id) then
    perform add_to_plan(
      _household_id, _plan_kind, _scope_id, _room_id,
      typed_gift(_name, _price, _quantity, _retailer_name, _retailer_url), _new_id);
  end if;
  return _new_id;
end $$;

-- Accepts a suggestion as a gift to buy, or dismisses it. Of two who do so at once, the second finds it done.
create function api.review_plan_gift_suggestion(_suggestion_id uuid, _decision text) returns void
language plpgsql security definer set search_path = public, access as $$
declare
  suggestion plan_gift_suggestions;
begin
  select * into suggestion
  from plan_gift_suggestions waiting
  where id = _suggestion_id
    and exists (select from my_plan(household_id, plan_kind, occasion_id) where level >= 3)
    and room_id in (select id from people_in_my_plan(household_id, plan_kind, occasion_id));
  if found then
    perform insist_on_plan(
      suggestion.household_id, suggestion.plan_kind, suggestion.occasion_id, suggestion.room_id, 3);
    delete from plan_gift_suggestions where id = suggestion.id;
  end if;
  if not found then
    perform refuse('suggestion_reviewed');
  end if;
  if _decision = 'accept' then
    perform add_to_plan(
      suggestion.household_id, suggestion.plan_kind, suggestion.occasion_id, suggestion.room_id,
      typed_gift(suggestion.name, suggestion.planned_price, 1, suggestion.retailer_name, suggestion.retailer_url),
      suggestion.id);
  elsif _decision is distinct from 'dismiss' then
    perform refuse('no_such_choice');
  end if;
end $$;
