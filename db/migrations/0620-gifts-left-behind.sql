-- What only somebody saw who has been removed from a household since: their private gifts, and photos of their wishes.
-- All goes to where that person plans, the gifts into their stash.
do $$
declare
  left_behind record;
  gifts uuid[];
  photos text[];
  here text;
  there text;
begin
  for left_behind in
    select had.household_id, home.owner_user_id as leaver, home.id as home_id
    from (
      select household_id, private_owner_user_id as user_id from items where private_owner_user_id is not null
      union
      select household_id, user_id
      from personal_wishlist_items
      join gift_files on image = 'gift-photo:' || path and uploader_user_id = user_id) had
    join households home on home.owner_user_id = had.user_id and home.is_default
    where not exists (
      select from household_members member
      where member.household_id = had.household_id and member.user_id = had.user_id)
  loop
    gifts := array(
      select id from items
      where household_id = left_behind.household_id and private_owner_user_id = left_behind.leaver);
    here := format('^(gift|receipt)-photo:(%s/.{36})', left_behind.household_id);
    there := format('\1-photo:%s/%s', left_behind.home_id, left_behind.leaver);
    photos := array(
      select substring(photo from ':(.+)')
      from (
        select unnest(array[image, receipt_image]) from items where id = any (gifts)
        union
        select image from personal_wishlist_items where user_id = left_behind.leaver) shown (photo)
      where photo ~ here);
    -- Presents of earlier years have been given, and wait for nobody.
    update items set tags = tags || '{gift:given}'
    where id = any (gifts) and status = 'bought' and upcoming_occasion_id is null and not is_stash
      and coalesce(occasion_year, gift_year) < extract(year from now())
      and tags::text !~* 'return_stage:|\mgiven\M';
    delete from item_recipients where item_id = any (gifts);
    delete from item_responsibilities where item_id = any (gifts);
    delete from finished_gifts where item_id = any (gifts);
    update items set
      household_id = left_behind.home_id, is_stash = true, once_for = '{}',
      occasion = 'christmas', occasion_year = null, gift_year = null, upcoming_occasion_id = null,
      image = regexp_replace(image, here, there), receipt_image = regexp_replace(receipt_image, here, there)
    where id = any (gifts);
    update personal_wishlist_items set image = regexp_replace(image, here, there)
    where user_id = left_behind.leaver and image ~ here;
    insert into gift_files (path, uploader_user_id, content_type, bytes)
    select left_behind.home_id || '/' || left_behind.leaver || substr(path, 74), left_behind.leaver, content_type, bytes
    from gift_files where path = any (photos)
    on conflict do nothing;
  end loop;
end $$;
