-- All that people may say about a gift, and what holds while they don't. The rest of a gift is the server's.
create function access.gift_details() returns jsonb
language sql immutable as $$
  select '{
    "name": null, "price": null, "actual_price": null, "price_ex_vat": false, "quantity": 1,
    "status": "inspiration", "gift_type": null, "is_stash": false, "is_extra_expense": false, "expense_type": null,
    "tags": [], "occasion": "christmas", "occasion_year": null, "gift_year": null, "upcoming_occasion_id": null,
    "retailer_name": null, "retailer_url": null, "source_url": null, "brand": null, "image": null, "images": [],
    "description": null, "notes": null, "selected_options": null, "purchase_date": null,
    "purchased_by_other": false, "purchased_by_other_name": null, "purchased_by_other_date": null,
    "ordered": false, "ordered_date": null, "delivered": false, "delivered_date": null,
    "wrapped": false, "wrapped_date": null, "storage_location": null, "receipt_image": null, "return_by": null,
    "return_resolved": false, "reminder_date": null, "reminder_note": null,
    "enrichment_status": null, "enrichment_error": null
  }'::jsonb
$$;

-- A gift nobody has said anything about yet.
create function access.new_gift(household uuid) returns items
language sql as $$
  select jsonb_populate_record(
    null::items, access.gift_details() || jsonb_build_object('id', gen_random_uuid(), 'household_id', household))
$$;

-- The gift with what somebody says about it, and with all that follows from that.
create function access.described_gift(gift items, said jsonb) returns items
language plpgsql stable as $$
declare
  before constant items = gift;
begin
  gift := jsonb_populate_record(before, (
    select jsonb_object_agg(detail, coalesce(nullif(said -> detail, 'null'), usual))
    from jsonb_each(access.gift_details()) known (detail, usual)
    where said ? detail));

  if gift.status <> 'bought' then
    gift := jsonb_populate_record(gift, '{
      "actual_price": null, "purchase_date": null, "purchased_by_other": false, "ordered": false, "delivered": false,
      "wrapped": false, "storage_location": null, "return_by": null, "return_resolved": false}');
    gift.tags := array(
      select tag from unnest(gift.tags) with ordinality tags (tag, place)
      where tag !~* '^\s*((gift:)?given\s*$|return_stage:)'
      order by place);
  end if;
  if gift.gift_type = 'handmade' then
    gift := jsonb_populate_record(gift, '{"ordered": false, "delivered": false, "return_by": null}');
  end if;
  gift.ordered := gift.ordered or gift.delivered;
  gift.ordered_date := case when gift.ordered then gift.ordered_date end;
  gift.delivered_date := case when gift.delivered then gift.delivered_date end;
  gift.wrapped_date := case when gift.wrapped then gift.wrapped_date end;

  gift.expense_type := case when gift.is_extra_expense then gift.expense_type end;
  gift.gift_year := case when gift.occasion = 'christmas' then gift.gift_year end;
  gift.upcoming_occasion_id := case when gift.occasion = 'custom' then gift.upcoming_occasion_id end;

  -- Asked for here, since a reference would tell whether an occasion exists that the caller doesn't see.
  if gift.upcoming_occasion_id is not null and gift.upcoming_occasion_id is distinct from before.upcoming_occasion_id
    and not exists (
      select from upcoming_occasions where id = gift.upcoming_occasion_id and household_id = gift.household_id)
  then
    perform access.refuse('occasion_over');
  end if;

  -- Its price is what a link is looked up for. One that still waits may bring a picture.
  if gift.price is not null and gift.enrichment_status <> 'pending' then
    gift := jsonb_populate_record(gift, '{"enrichment_status": null, "enrichment_error": null}');
  end if;

  gift.purchased_by_other_name := case when gift.purchased_by_other then gift.purchased_by_other_name end;
  gift.purchased_by_other_date := case when gift.purchased_by_other then gift.purchased_by_other_date end;

  if exists (
    select from (values (gift.image, before.image), (gift.receipt_image, before.receipt_image)) file (named, already)
    where named is distinct from already and named ~ '^(gift|receipt)-photo:'
      and named !~* format('^\w+-photo:%s/', gift.household_id))
  then
    perform access.refuse('foreign_photo');
  end if;
  return gift;
end $$;

-- A gift to be changed, as long as nobody has changed it since the caller saw it.
create function access.gift_as_last_seen(gift_id uuid, revision timestamptz) returns items
language plpgsql as $$
declare
  gift items;
begin
  select * into gift from items where id = gift_id and updated_at = revision for no key update;
  if not found then
    perform access.refuse('lost_race');
  end if;
  return gift;
end $$;

-- Two functions that name every one of these details, so that nothing else has to.
do $$
declare
  details constant text[] = array(select jsonb_object_keys(access.gift_details()));
begin
  execute format(
    'create function access.add_gift(gift items) returns void language plpgsql as $add$ begin
       insert into items (id, household_id, added_by_user_id, %s)
       values (gift.id, gift.household_id, access.current_user_id(), %s);
     end $add$',
    array_to_string(details, ', '), 'gift.' || array_to_string(details, ', gift.'));
  execute format(
    'create function access.store_gift(gift items) returns void language plpgsql as $store$ begin
       update items set %s where id = gift.id;
     end $store$',
    (select string_agg(format('%1$s = gift.%1$s', detail), ', ') from unnest(details) detail));
end $$;

-- Names the people a gift is for: in their order, each once, the first of them primary. They stay when none are given.
create function access.name_recipients(gift items, room_ids uuid[]) returns void
language plpgsql as $$
declare
  before constant uuid[] = array(select room_id from item_recipients where item_id = gift.id order by position);
begin
  if room_ids is null or room_ids = before then
    return;
  end if;
  -- Whoever was deleted takes their gifts along when they go.
  if exists (select from rooms where id = any (room_ids) and id <> all (before) and deletion_pending) then
    perform access.refuse('person_deleted');
  end if;
  if room_ids = '{}' then
    -- Whoever says so goes on seeing it, also when others' gifts for nobody are kept from them. Whoever added it doesn't
    -- come to see what was for a secret.
    if exists (select from access.my_hidden_room_ids()) or access.is_kept_from(gift.added_by_user_id, before) then
      update items set added_by_user_id = access.current_user_id() where id = gift.id;
    end if;
    delete from item_recipients where item_id = gift.id;
    return;
  end if;
  -- New people join before others leave, so that the gift is never for nobody meanwhile.
  update item_recipients set is_primary = false where item_id = gift.id and is_primary;
  insert into item_recipients (household_id, item_id, room_id, position, is_primary)
  select gift.household_id, gift.id, room_id, position, position = 1
  from (
    select room_id, row_number() over (order by min(place)) as position
    from unnest(room_ids) with ordinality given (room_id, place)
    group by room_id
  ) people
  -- Locked in the order in which people are removed.
  order by room_id
  on conflict (item_id, room_id) do update set position = excluded.position, is_primary = excluded.is_primary;
  delete from item_recipients where item_id = gift.id and room_id <> all (room_ids);
end $$;
