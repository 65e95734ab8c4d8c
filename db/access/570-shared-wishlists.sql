-- The link by which one other account may look at my wishlist. Earlier links stay good.
create function access.share_my_wishlist(_token text) returns timestamptz
language sql security definer set search_path = public, access as $$
  insert into shares (kind, owner_user_id, token_hash, expires_at)
  select 'wishlist', current_user_id(), sha256(convert_to(_token, 'UTF8')), access.unused_until('wishlist')
  where is_registered()
  returning expires_at
$$;

-- Whose wishlists I may look at, those last shared with me first.
create function access.wishlists_shared_with_me() returns json
language sql stable security definer set search_path = public, access as $$
  select coalesce(json_agg(json_build_object(
    'ownerUserId', owner_user_id,
    'ownerLabel', label_of(owner_user_id),
    'itemCount', (select count(*) from personal_wishlist_items where user_id = owner_user_id),
    'grantedAt', granted_at) order by granted_at desc, id), '[]')
  from shares
  where kind = 'wishlist' and user_id = current_user_id()
$$;

-- My own gift that came of a wish, the first of them that is bought.
create function access.my_copy(_wish_id uuid) returns setof items
language sql stable as $$
  select * from items
  where wishlist_item_id = _wish_id and private_owner_user_id = access.current_user_id()
    and household_id = any (array(select access.my_household_ids()))
  order by status <> 'bought', created_at, id
  limit 1
$$;

-- Whoever made an idea again of all that they bought or wanted to buy of a wish leaves it to others.
create function access.is_given_up(_wish_id uuid) returns boolean
language sql stable security definer set search_path = public, access as $$
  select coalesce(bool_and(status = 'inspiration'), false) from items where wishlist_item_id = _wish_id
$$;
revoke execute on function access.is_given_up from public;

-- A wishlist as one viewer sees it: what others bought, but not who. Nothing without access, and so nothing for the
-- owner, who would learn here what they are given.
create function access.shared_wishlist(_owner_user_id uuid) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'ownerLabel', label_of(_owner_user_id),
    'items', (
      select coalesce(json_agg(json_build_object(
        'id', wish.id,
        'name', wish.name,
        'image', substring(image from '(?i)^https?://.*'),
        'photoId', photo.id,
        'price', price,
        'brand', brand,
        'retailerName', retailer_name,
        'productUrl', product_url,
        'notes', notes,
        'selectedOptions', selected_options,
        'claimedByMe', coalesce(viewer_user_id = current_user_id(), false),
        'claimedByOther', wishlist_item_id is not null and viewer_user_id is distinct from current_user_id(),
        'importedItemId', copy.id,
        -- The wish may have become another since.
        'copyName', nullif(copy.name, wish.name),
        'wrappedByMe', copy.wrapped) order by wish.created_at desc, wish.id desc), '[]')
      from personal_wishlist_items wish
      left join wishlist_claims on wishlist_item_id = wish.id and not is_given_up(wish.id)
      left join gift_files photo
        on path = substring(image from '^gift-photo:(.+)') and uploader_user_id = _owner_user_id
      left join lateral (
        select id, name, case when status = 'bought' then wrapped end as wrapped from my_copy(wish.id)) copy on true
      where user_id = _owner_user_id))
  where exists (
    select from shares
    where kind = 'wishlist' and owner_user_id = _owner_user_id and user_id = current_user_id())
$$;

-- Marks a wish as bought by me, and says why not. Of two who ask at once, the second waits for the first.
create function access.claim_wish(_owner_user_id uuid, _wish_id uuid, _another boolean)
returns table (outcome text, wish personal_wishlist_items)
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
begin
  -- Locked, so that nobody buys on access that is just being ended.
  perform from shares
  where kind = 'wishlist' and owner_user_id = _owner_user_id and user_id = me
  for key share;
  if not found then
    outcome := 'no_access';
    return next;
    return;
  end if;
  select * into wish from personal_wishlist_items where id = _wish_id and user_id = _owner_user_id for key share;
  if not found then
    outcome := 'gone';
    return next;
    return;
  end if;
  -- Its buyer may just be changing their mind again.
  perform from items where wishlist_item_id = _wish_id order by id for no key update;
  delete from wishlist_claims where wishlist_item_id = _wish_id and is_given_up(_wish_id);
  insert into wishlist_claims (wishlist_item_id, viewer_user_id) values (_wish_id, me) on conflict do nothing;
  if found then
    outcome := 'ok';
  else
    -- Locked too: its last copy may just be going, and take the claim along.
    select case when viewer_user_id is distinct from me then 'claimed' when _another then 'ok' else 'already_yours' end
    into outcome
    from wishlist_claims
    where wishlist_item_id = _wish_id
    for key share;
  end if;
  outcome := coalesce(outcome, 'claimed');
  return next;
end $$;

-- Buys a wish for one of my people: a gift that I alone see, in the plan that I choose. Answers 'ok' or why not. A copy
-- that was added already, but whose answer got lost, isn't added again.
create function access.buy_wish(
  _owner_user_id uuid, _wish_id uuid, _household_id uuid, _room_id uuid, _occasion text, _occasion_year integer,
  _another boolean, _copy_id uuid)
returns text
language plpgsql as $$
declare
  claimed record;
  gift items;
begin
  if exists (select from items where id = _copy_id) then
    return 'ok';
  end if;
  -- Or the gift would stay behind where somebody is just being removed.
  perform access.hold_access(_household_id, array[access.current_user_id()]);
  perform from rooms where id = _room_id and household_id = _household_id and not deletion_pending for key share;
  if not found then
    return 'no_person';
  end if;
  select * into claimed from access.claim_wish(_owner_user_id, _wish_id, _another);
  if claimed.outcome <> 'ok' then
    return claimed.outcome;
  end if;

  gift := access.described_gift(access.new_gift(_household_id), jsonb_build_object(
    'name', (claimed.wish).name,
    'price', (claimed.wish).price,
    'status', 'bought',
    'purchase_date', access.uk_day(),
    'occasion', _occasion,
    'occasion_year', _occasion_year,
    'gift_year', _occasion_year,
    'retailer_name', (claimed.wish).retailer_name,
    'retailer_url', (claimed.wish).product_url,
    'source_url', (claimed.wish).product_url,
    'brand', (claimed.wish).brand,
    'image', access.copied_photo((claimed.wish).image, _owner_user_id, _household_id),
    'notes', (claimed.wish).notes,
    'selected_options', (claimed.wish).selected_options,
    'tags', array['capture_source:shared_wishlist']));
  gift.id := _copy_id;
  perform access.keep_long_texts();
  perform access.add_gift(gift);
  -- Within one transaction: nobody else ever sees it.
  update items set private_owner_user_id = access.current_user_id(), wishlist_item_id = _wish_id where id = gift.id;
  perform access.name_recipients(gift, array[_room_id]);
  return 'ok';
end $$;

-- The image of a wish for a gift in another household. A photo its owner added is copied there: the one they have goes
-- with their wish.
create function access.copied_photo(_image text, _owner_user_id uuid, _household_id uuid) returns text
language plpgsql security definer set search_path = public, access as $$
declare
  copy text;
begin
  if _image ~* '^https?://' then
    return _image;
  end if;
  insert into gift_files (path, content_type, bytes)
  select format('%s/%s--%s.%s', _household_id, current_user_id(), gen_random_uuid(), substring(path from '\w+$')),
    content_type, bytes
  from gift_files
  where path = substr(_image, length('gift-photo:') + 1) and uploader_user_id = _owner_user_id
  returning 'gift-photo:' || path into copy;
  return copy;
end $$;

-- Whether my copy of a wish is wrapped now, or nothing when I have none that is bought.
create function access.wrap_my_copy(_wish_id uuid, _wrapped boolean) returns boolean
language sql as $$
  update items set wrapped = _wrapped, wrapped_date = case when _wrapped then access.uk_day() end
  where id = (select id from access.my_copy(_wish_id)) and status = 'bought'
  returning wrapped
$$;

-- Whoever deletes the last copy of what they bought didn't buy it after all. When somebody else deletes it, with the
-- person it was for, it stays bought; and so it does when the buyer's account goes.
create function access.free_wish() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if old.private_owner_user_id = current_user_id() and exists (select from users where id = current_user_id()) then
    -- Locked first, and looked at then: another copy may be on its way.
    perform from wishlist_claims where wishlist_item_id = old.wishlist_item_id for update;
    delete from wishlist_claims
    where wishlist_item_id = old.wishlist_item_id
      and not exists (select from items where wishlist_item_id = old.wishlist_item_id);
  end if;
  return null;
end $$;

create trigger free_wish after delete on items for each row when (old.wishlist_item_id is not null)
  execute function access.free_wish();

-- Holds the copies of a wish that goes before its claim goes, in the order in which a buyer deletes theirs.
create function access.hold_copies() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform from items where wishlist_item_id = old.id order by id for no key update;
  return old;
end $$;

create trigger hold_copies before delete on personal_wishlist_items
  for each row execute function access.hold_copies();
