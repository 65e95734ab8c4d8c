create function access.carries_file(gift items, _path text) returns boolean
language sql immutable as $$
  select (gift.image like 'gift-photo:%' and gift.image = 'gift-photo:' || _path)
    or (gift.receipt_image like 'receipt-photo:%' and gift.receipt_image = 'receipt-photo:' || _path)
$$;

-- Whether a gift that I see carries the file. What a gift refers to is text that anybody can write, so it
-- opens files of the gift's own household only.
create function access.is_on_a_gift_i_see(_path text, _household_id uuid) returns boolean
language sql stable as $$
  select exists (
    select from items
    where household_id = _household_id and image like 'gift-photo:%' and image = 'gift-photo:' || _path
  ) or exists (
    select from items
    where household_id = _household_id
      and receipt_image like 'receipt-photo:%' and receipt_image = 'receipt-photo:' || _path
  )
$$;

-- Whoever adds a file names themselves in its path.
create function access.note_uploader() returns trigger
language plpgsql as $$
begin
  new.uploader_user_id := substr(split_part(new.path, '/', 2), 1, 36)::uuid;
  return new;
end $$;

create trigger note_uploader before insert on gift_files
  for each row execute function access.note_uploader();

alter table gift_files enable row level security;
create policy "members see files of the gifts they see, and those they added" on gift_files for select to tovera_member
  using (
    household_id = any (array(select access.my_household_ids()))
    and (uploader_user_id = access.current_user_id() or access.is_on_a_gift_i_see(path, household_id)));
create policy "members add files" on gift_files for insert to tovera_member
  with check (
    household_id = any (array(select access.my_household_ids())) and uploader_user_id = access.current_user_id());
grant select (path, id), insert (path, content_type, bytes) on gift_files to tovera_member;

-- Saving a gift holds the files it names, so that nobody removes one meanwhile.
create function access.hold_gift_files() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform from gift_files
  where path in (substr(new.image, length('gift-photo:') + 1), substr(new.receipt_image, length('receipt-photo:') + 1))
  for key share;
  return null;
end $$;

create trigger hold_gift_files after insert or update of image, receipt_image on items for each row
  when (new.image like 'gift-photo:%' or new.receipt_image like 'receipt-photo:%')
  execute function access.hold_gift_files();

create function access.is_carried(_path text) returns boolean
language sql stable as $$
  select exists (select from items where carries_file(items, _path))
    or exists (select from personal_wishlist_items where image like 'gift-photo:%' and image = 'gift-photo:' || _path)
$$;

-- Removes a file that I added or that belongs to a household of mine, unless a gift or a wish carries it. Answers
-- nothing when it is neither. Looks past the rules: what carries it may be kept from me.
create function access.remove_unused_gift_file(_path text) returns table (removed boolean, in_use boolean)
language plpgsql security definer set search_path = public, access as $$
begin
  if split_part(_path, '/', 1)::uuid not in (select my_household_ids())
    and substr(split_part(_path, '/', 2), 1, 36)::uuid <> current_user_id()
  then
    return;
  end if;
  perform from gift_files where path = _path for update;
  in_use := is_carried(_path);
  delete from gift_files where path = _path and not in_use;
  removed := found;
  return next;
end $$;

-- Files whose gift was never saved, or is gone. A form may stay open for a while: a day.
create function access.remove_unused_gift_files(_now timestamptz) returns void
language sql security definer set search_path = public, access as $$
  delete from gift_files
  where created_at < _now - interval '1 day'
    and not is_carried(path)
$$;
