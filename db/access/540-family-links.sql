alter table shared_lists enable row level security;
alter table link_purchases enable row level security;

-- While a member may not see somebody, no family link of the household opens: it would be a way round that. Whoever is
-- about to be deleted doesn't count, since the owner can't change their privacy any more; their gifts stay off all links.
create function access.keeps_somebody_hidden(_household_id uuid) returns boolean
language sql stable as $$
  select exists (
    select from kept_from_readers
    join rooms person on person.id = room_id
    join household_members member on member.household_id = person.household_id and address_hash(member_email) = reader
    where person.household_id = _household_id and role <> 'owner' and not deletion_pending)
$$;

-- With nobody left to hide them from, links to their gifts would open again, for whoever was kept from them too.
create function access.stop_family_links() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update shared_lists list set active = false
  where household_id = old.household_id and exists (
    select from item_recipients join kept_from_readers kept using (household_id, room_id)
    where item_id = any (list.item_ids) and reader = address_hash(old.member_email));
  return null;
end $$;

create trigger stop_family_links after delete on household_members
  for each row execute function access.stop_family_links();

-- Whether a gift for somebody is or was for another one, too, who is kept from anybody: they may have the link.
create function access.is_also_for_a_secret(gift items, _room_id uuid) returns boolean
language sql stable as $$
  select exists (
    select from kept_from_readers kept
    where household_id = gift.household_id and room_id <> _room_id and (
      room_id = any (gift.once_for)
      or exists (select from item_recipients where item_id = gift.id and room_id = kept.room_id)))
$$;

-- What a link may show of this Christmas: chosen gifts for its person, in the order chosen.
create function access.gifts_on_list(list shared_lists) returns setof items
language sql stable as $$
  select item.*
  from unnest(list.item_ids) with ordinality chosen (id, place)
  join items item using (id)
  where id in (select access.gifts_in_plan(list.household_id, 'christmas', null))
    and exists (select from item_recipients where item_id = id and room_id = list.room_id)
    and not access.is_also_for_a_secret(item, list.room_id)
  order by place
$$;

-- Two random ids in a row: 64 characters that nobody guesses.
create function access.new_list_token() returns text
language sql as $$
  select replace(gen_random_uuid()::text || gen_random_uuid()::text, '-', '')
$$;

-- Whoever made the links of somebody's lists may have been somebody else, and would see what is shared from now on.
create function access.renew_family_links(account uuid) returns void
language sql as $$
  update shared_lists set token = access.new_list_token()
  where household_id in (select id from households where owner_user_id = account)
$$;

-- The list that a link opens. One that was stopped, replaced or never there is refused alike.
create function access.open_list(_token text) returns shared_lists
language plpgsql stable as $$
declare
  list shared_lists;
begin
  select shared_lists.* into list
  from shared_lists
  join rooms person on person.id = room_id
  where token = _token and active and not archived and not access.keeps_somebody_hidden(person.household_id);
  if not found then
    perform access.refuse('list_closed');
  end if;
  return list;
end $$;
