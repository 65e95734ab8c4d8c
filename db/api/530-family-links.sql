-- Reads, saves, stops or replaces the family link of somebody I plan for.
create function api.manage_shared_list(_action text, _room_id uuid, _item_ids uuid[] default null) returns jsonb
language plpgsql security definer set search_path = public, access as $$
declare
  person rooms;
  list shared_lists;
  before shared_lists;
  is_restricted boolean;
begin
  select * into person
  from rooms where id = _room_id and not archived and household_id in (select my_own_household_ids());
  if not found then
    perform refuse('not_the_owner');
  end if;
  is_restricted := keeps_somebody_hidden(person.household_id);
  if is_restricted and _action in ('save', 'regenerate') then
    perform refuse('family_links_off');
  end if;

  if _action = 'save' then
    list := row(person.id, person.household_id, new_list_token(), true, _item_ids);
    select * into before from shared_lists where room_id = person.id;
    -- What was bought from the list still counts for the family.
    list.item_ids := array(select id from gifts_on_list(list) where status = 'need_to_get')
      || array(select id from gifts_on_list(before) where status = 'bought');
    insert into shared_lists select list.*
    on conflict (room_id) do update set active = true, item_ids = excluded.item_ids;
  elsif _action = 'stop' then
    update shared_lists set active = false where room_id = person.id;
  elsif _action = 'regenerate' then
    update shared_lists set active = true, token = new_list_token() where room_id = person.id;
  end if;

  select * into list from shared_lists where room_id = person.id;
  return jsonb_build_object(
    'exists', list.room_id is not null,
    'active', coalesce(list.active, false) and not is_restricted,
    'restricted', is_restricted,
    'token', list.token,
    'secret_item_ids', array(
      select item_id from items gift join item_recipients on item_id = gift.id
      where room_id = person.id and is_also_for_a_secret(gift, person.id)),
    'item_ids', array(select id from gifts_on_list(list) where status = 'need_to_get'));
end $$;

-- For whom there are family links that open now, in a household of mine.
create function api.list_people_with_family_links(_household_id uuid) returns text[]
language sql stable security definer set search_path = public, access as $$
  select array(
    select name
    from shared_lists list join rooms person on person.id = room_id
    where list.household_id = _household_id and active and not archived and not keeps_somebody_hidden(_household_id)
      and _household_id in (select my_own_household_ids())
    order by sort_order, person.created_at, person.id)
$$;

-- What the family sees. Nobody else is offered what somebody in the household is about to buy. Looks past the rules,
-- since it is there for everybody who has the link.
create function api.get_shared_list(_token text) returns jsonb
language plpgsql stable security definer set search_path = public, access as $$
declare
  list constant shared_lists = open_list(_token);
begin
  return (
    select jsonb_build_object(
      'recipient_name', (select name from rooms where id = list.room_id),
      'purchased_count', count(*) filter (where status = 'bought'),
      'gifts', coalesce(jsonb_agg(jsonb_build_object(
        'id', id,
        'name', name,
        -- A private photo is for members.
        'image', case when image ~* '^https?://' then image end,
        'retailer_name', retailer_name,
        'brand', brand,
        'price', price,
        'price_ex_vat', price_ex_vat,
        'quantity', quantity,
        'selected_options', selected_options,
        'retailer_url', retailer_url) order by place) filter (where status = 'need_to_get' and not is_reserved), '[]'))
    from (
      select *, row_number() over () as place,
        has_several_buyers(list.household_id) and exists (
          select from item_responsibilities where item_id = item.id and task_kind = 'shopping') as is_reserved
      from gifts_on_list(list) item) gift);
end $$;

-- "I've bought this", said by anybody who has the link. Only the household's owner is told the name they leave. Whoever
-- says it again because the answer got lost gives the same claim.
create function api.claim_shared_gift(
  _token text, _item_id uuid, _buyer_name text, _claim_id uuid default gen_random_uuid())
returns void
language plpgsql security definer set search_path = public, access as $$
declare
  list constant shared_lists = open_list(_token);
begin
  -- Locked, so that of all who press at once the second finds it bought.
  perform from items where id = _item_id and id = any (list.item_ids) for no key update;
  update items set
    status = 'bought',
    purchase_date = coalesce(purchase_date, uk_day()),
    purchased_by_other = true,
    purchased_by_other_name = nullif(btrim(left(_buyer_name, 80)), ''),
    purchased_by_other_date = uk_day(),
    purchased_through_link = true
  where id = _item_id and status = 'need_to_get' and id in (select id from gifts_on_list(list));
  if found then
    insert into link_purchases (item_id, claim_id) values (_item_id, _claim_id)
    on conflict (item_id) do update set claim_id = excluded.claim_id;
  elsif not exists (
    select from link_purchases
    join items on id = item_id
    where item_id = _item_id and claim_id = _claim_id and purchased_through_link)
  then
    perform refuse('already_claimed');
  end if;
end $$;

grant execute on function api.get_shared_list, api.claim_shared_gift to tovera_visitor;
