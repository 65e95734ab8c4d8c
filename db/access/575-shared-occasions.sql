-- An occasion of the household that I own.
create function access.my_own_occasion(_id uuid) returns setof upcoming_occasions
language sql stable security definer set search_path = public, access as $$
  select * from upcoming_occasions where id = _id and household_id in (select my_own_household_ids())
$$;

-- The link by which one other account may look at it, unless it is over. Earlier links stay good.
create function access.share_occasion(_id uuid, _token text) returns timestamptz
language sql security definer set search_path = public, access as $$
  insert into shares (kind, owner_user_id, household_id, occasion_id, token_hash, expires_at)
  select 'occasion', current_user_id(), household_id, id, sha256(convert_to(_token, 'UTF8')),
    access.unused_until('occasion')
  from my_own_occasion(_id)
  where archived_at is null and is_registered()
  returning expires_at
$$;

-- The occasions that others share with me. One that is kept from me, or that I deleted in the household too,
-- is gone here as well.
create function access.occasions_i_may_view()
returns table (id uuid, household_id uuid, name text, occasion_date date, granted_at timestamptz)
language sql stable security definer set search_path = public, access as $$
  select occasion.id, occasion.household_id, name, occasion_date, granted_at
  from shares
  join upcoming_occasions occasion on occasion.id = occasion_id
  where kind = 'occasion' and user_id = current_user_id()
    and not exists (select from occasions_kept_from(current_user_id(), array[occasion.id]))
$$;

create function access.occasions_shared_with_me() returns json
language sql stable as $$
  select coalesce(json_agg(json_build_object(
    'occasionId', id,
    'occasionName', name,
    'occasionDate', occasion_date,
    'grantedAt', granted_at) order by granted_at desc, id), '[]')
  from access.occasions_i_may_view()
$$;

-- An occasion as its viewers see it, or nothing without access.
create function access.shared_occasion(_id uuid) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'occasionName', name,
    'occasionDate', occasion_date,
    'gifts', (
      select coalesce(json_agg(json_build_object(
        'id', gift.id,
        'name', gift.name,
        'image', substring(image from '(?i)^https?://.*'),
        'photoId', photo.id,
        'price', price,
        'actualPrice', actual_price,
        'status', status,
        'giftType', gift_type,
        'quantity', quantity,
        'recipientNames', (
          select coalesce(json_agg(person.name order by position), '[]')
          from item_recipients join rooms person on person.id = room_id
          where item_id = gift.id),
        'retailerName', retailer_name,
        'retailerUrl', retailer_url) order by gift.created_at, gift.id), '[]')
      from items gift
      left join gift_files photo
        on path = substring(image from '^gift-photo:(.+)') and photo.household_id = gift.household_id
      where gift.id in (
        select gifts_shown_to(current_user_id(), occasion.household_id, 'occasion', occasion.id, 'occasion'))))
  from occasions_i_may_view() occasion
  where id = _id
$$;
