-- Whoever stops planning in a household takes home what only they could see there: gifts that are private to them, into
-- their stash, and photos of their own wishes. Done as by nobody, of whom a full planner at home asks no room.
create function access.take_home(_leaver uuid, _household_id uuid) returns void
language plpgsql as $$
declare
  caller constant text = coalesce(current_setting('tovera.user_id', true), '');
  home constant uuid = (select id from households where owner_user_id = _leaver and is_default);
  here constant text = format('^(gift|receipt)-photo:(%s/.{36})', _household_id);
  there constant text = format('\1-photo:%s/%s', home, _leaver);
  -- Locked before their people are, and in one order, as in a save.
  gifts constant uuid[] = array(
    select id from items where household_id = _household_id and private_owner_user_id = _leaver order by id for update);
  photos constant text[] = array(
    select substring(photo from ':(.+)')
    from (
      select unnest(array[image, receipt_image]) from items where id = any (gifts)
      union
      select image from personal_wishlist_items where user_id = _leaver) shown (photo)
    where photo ~ here);
begin
  if home is null then
    return;
  end if;
  perform set_config('tovera.user_id', '', true);
  -- Last year's presents have been given, and wait for nobody.
  update items set tags = tags || '{gift:given}'
  where id = any (gifts) and status = 'bought' and access.is_past(items) and tags::text !~* 'return_stage:|\mgiven\M';
  delete from item_recipients where item_id = any (gifts);
  delete from item_responsibilities where item_id = any (gifts);
  delete from finished_gifts where item_id = any (gifts);
  update items set
    household_id = home, is_stash = true, once_for = '{}',
    occasion = 'christmas', occasion_year = null, gift_year = null, upcoming_occasion_id = null,
    image = regexp_replace(image, here, there), receipt_image = regexp_replace(receipt_image, here, there)
  where id = any (gifts);
  update personal_wishlist_items set image = regexp_replace(image, here, there)
  where user_id = _leaver and image ~ here;
  -- Copied, as another gift may show the same. What nobody carries any more is removed by itself.
  insert into gift_files (path, content_type, bytes)
  select home || '/' || _leaver || substr(path, 74), content_type, bytes
  from gift_files where path = any (photos)
  on conflict do nothing;
  perform set_config('tovera.user_id', caller, true);
end $$;

create function access.take_along() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform take_home(old.user_id, old.household_id);
  return null;
end $$;

create trigger take_along after delete on household_members
  for each row when (old.role <> 'owner' and old.status = 'active') execute function access.take_along();

-- The photo of a wish. One that was added in a household where I plan no longer comes home, too, also when its form was
-- open all the while. Looks past the rules, by which it is out of my sight.
create function access.photo_at_home(_image text) returns text
language plpgsql security definer set search_path = public, access as $$
declare
  me constant uuid = current_user_id();
  whence constant uuid = substring(_image from '^gift-photo:([0-9a-f-]{36})/');
  photo constant text = substring(_image from '^gift-photo:(.+)');
  home text;
begin
  perform hold_access(whence, array[me]);
  if whence is null or whence in (select my_household_ids()) then
    return _image;
  end if;
  home := (select id from households where owner_user_id = me and is_default) || '/' || me || substr(photo, 74);
  insert into gift_files (path, content_type, bytes)
  select home, content_type, bytes from gift_files where path = photo and uploader_user_id = me
  on conflict do nothing;
  if not exists (select from gift_files where path = home) then
    perform refuse('foreign_photo');
  end if;
  return 'gift-photo:' || home;
end $$;
