create function access.my_member_ids() returns uuid[]
language sql stable security definer set search_path = public, access as $$
  select array(select id from household_members where user_id = current_user_id())
$$;

-- One that is kept from somebody, or that they deleted without seeing its gifts, is gone for them until they see a gift
-- in it.
alter table upcoming_occasions enable row level security;
create policy "members see occasions" on upcoming_occasions for select to tovera_member
  using (
    household_id = any (array(select access.my_household_ids()))
    and (not kept_from && (select access.my_member_ids())
      or exists (select from items where upcoming_occasion_id = upcoming_occasions.id)));
create policy "members add occasions" on upcoming_occasions for insert to tovera_member
  with check (household_id = any (array(select access.my_household_ids())));
create policy "members change occasions that aren't over" on upcoming_occasions for update to tovera_member
  using (household_id = any (array(select access.my_household_ids())) and archived_at is null)
  with check (household_id = any (array(select access.my_household_ids())));
grant select, insert, update on upcoming_occasions to tovera_member;

create function access.note_who_added_occasion() returns trigger
language plpgsql as $$
begin
  new.added_by_user_id := coalesce(new.added_by_user_id, access.current_user_id());
  return new;
end $$;

create trigger note_who_added before insert on upcoming_occasions
  for each row execute function access.note_who_added_occasion();

-- "Dad's surprise party" tells him of it. So when some of these gifts are kept from somebody, their occasion is too, as
-- long as they see nothing in it. It stays so when the gifts are gone: its name would tell just as much then.
create function access.keep_occasions(_item_ids uuid[]) returns void
language plpgsql set plan_cache_mode = force_generic_plan set enable_seqscan = off as $$
declare
  parties constant uuid[] = array(
    select distinct upcoming_occasion_id from items
    where id = any (_item_ids) and upcoming_occasion_id is not null and private_owner_user_id is null);
begin
  if parties = '{}' then
    return;
  end if;
  -- Counted once for all gifts: asked for each by itself, a hundred would take a quarter of a minute.
  update upcoming_occasions occasion set kept_from = kept_from || unseeing.member_ids
  from (
    select party.id, array_agg(member_id) as member_ids
    from (
      select upcoming_occasion_id, member_id, user_id, count(distinct item_id) as gifts
      from kept_gifts join items on id = item_id
      where item_id = any (array(select id from items where upcoming_occasion_id = any (parties)))
      group by upcoming_occasion_id, member_id, user_id) kept
    join upcoming_occasions party on party.id = upcoming_occasion_id
    where member_id <> all (kept_from) and (user_id = added_by_user_id) is not true
      and gifts = (select count(*) from items where upcoming_occasion_id = party.id)
    group by party.id) unseeing
  where occasion.id = unseeing.id;
end $$;

-- Only an occasion without gifts can go. Whoever can't see those it has finds it gone too, since a refusal would tell
-- of them, and it stays for the others.
create function access.delete_occasion() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform from upcoming_occasions where id = old.id and archived_at is null for update;
  if not found then
    return null;
  end if;
  if exists (
    select from items where upcoming_occasion_id = old.id and id not in (select my_hidden_item_ids()))
  then
    perform refuse('occasion_with_gifts');
  end if;
  if exists (select from items where upcoming_occasion_id = old.id) then
    update upcoming_occasions set kept_from = kept_from || my_member_ids() where id = old.id;
  else
    delete from upcoming_occasions where id = old.id;
  end if;
  return old;
end $$;

-- Gifts are for the year of their occasion, also when it is put off until the next.
create function access.put_off_gifts() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update items set occasion_year = extract(year from new.occasion_date) where upcoming_occasion_id = new.id;
  return null;
end $$;

create trigger put_off_gifts after update on upcoming_occasions for each row
  when (extract(year from old.occasion_date) is distinct from extract(year from new.occasion_date))
  execute function access.put_off_gifts();
