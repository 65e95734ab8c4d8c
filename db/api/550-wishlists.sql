-- What I would like to be given, the newest wish first.
create function api.list_personal_wishlist() returns jsonb
language sql stable as $$
  select coalesce(jsonb_agg(access.told_wish(wish) order by created_at desc, id desc), '[]')
  from public.personal_wishlist_items wish
$$;

-- Changes a wish, or adds one when none is named. Whoever names the new one can save it again after an answer that got
-- lost. An older form names the columns that were typed in: the others may have changed elsewhere meanwhile.
create function api.save_personal_wishlist_item(
  _id uuid, _name text, _image text, _price numeric, _product_url text, _notes text, _retailer_name text, _brand text,
  _selected_options jsonb, _new_id uuid default gen_random_uuid(), _only text[] default null)
returns jsonb
language plpgsql as $$
declare
  saved public.personal_wishlist_items;
  photo constant text = case when 'image' <> all (_only) then _image else access.photo_at_home(_image) end;
  entries constant jsonb = jsonb_build_object(
    'name', _name, 'image', photo, 'price', _price, 'product_url', _product_url, 'notes', _notes,
    'retailer_name', _retailer_name, 'brand', _brand, 'selected_options', coalesce(_selected_options, '{}'));
  change constant jsonb = (
    select coalesce(jsonb_object_agg(key, value), '{}') from jsonb_each(entries)
    where _only is null or key = any (_only));
begin
  update public.personal_wishlist_items wish
  set (name, image, price, product_url, notes, retailer_name, brand, selected_options) = (
    select changed.name, changed.image, changed.price, changed.product_url, changed.notes,
      changed.retailer_name, changed.brand, changed.selected_options
    from jsonb_populate_record(wish, change) changed)
  where id = coalesce(_id, _new_id)
  returning * into saved;
  if saved.id is null and _id is not null then
    perform access.refuse('wish_gone');
  elsif saved.id is null then
    insert into public.personal_wishlist_items (
      id, user_id, name, image, price, product_url, notes, retailer_name, brand, selected_options)
    values (
      _new_id, access.current_user_id(), _name, photo, _price, _product_url, _notes, _retailer_name, _brand,
      coalesce(_selected_options, '{}'))
    returning * into saved;
  end if;
  return access.told_wish(saved);
end $$;

create function api.delete_personal_wishlist_item(_id uuid) returns void
language sql as $$
  delete from public.personal_wishlist_items where id = _id
$$;
