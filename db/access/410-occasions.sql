-- Which of these occasions are kept from somebody, as kept_people says. One without gifts yet is as kept as last year's.
-- Whoever deleted one, seeing none of the gifts for which it stays, doesn't have it until they see one.
create function access.occasions_kept_from(_reader uuid, _ids uuid[]) returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
declare
  people constant uuid[] = array(select room_id from kept_people where user_id = _reader);
  households constant uuid[] = array(select household_id from kept_people where user_id = _reader);
  members constant uuid[] = array(select id from household_members where user_id = _reader);
begin
  if people = '{}' and not exists (select from upcoming_occasions where deleted_by && members) then
    return;
  end if;
  return query
    with recursive years as (
      select id as asked, 0 as ago, party.*
      from upcoming_occasions party where id = any (_ids)
      union all
      select asked, ago + 1, before.*
      from years join upcoming_occasions before on before.id = years.previous_occasion_id
    ), gifts as materialized (
      select id, upcoming_occasion_id from items
      where upcoming_occasion_id = any (array(select id from years)) and not is_extra_expense
    ), seen as materialized (
      select upcoming_occasion_id from gifts
      where id not in (
        select item_id from kept_gifts where user_id = _reader and item_id = any (array(select id from gifts)))
    )
    select asked
    from (
      select distinct on (asked) asked, is_kept
      from years party
      cross join lateral (
        select case
          when id in (select upcoming_occasion_id from seen) then false
          when deleted_by && members then true
          when added_by_user_id = _reader then false
          when exists (
            select from people_of_occasions past
            where occasion_id = party.id and (
              room_id = any (people)
              or room_id is null and past.added_by_user_id is distinct from _reader
                and household_id = any (households))) then true
        end as is_kept) said
      where is_kept is not null
      order by asked, ago) latest
    where is_kept;
end $$;
revoke execute on function access.occasions_kept_from from public;

create function access.my_hidden_occasion_ids() returns setof uuid
language sql stable security definer set search_path = public, access as $$
  select occasions_kept_from(current_user_id(), array(
    select id from upcoming_occasions where household_id = any (array(select my_household_ids()))))
$$;

alter table people_of_occasions enable row level security;
alter table upcoming_occasions enable row level security;
create policy "members see occasions that aren't kept from them" on upcoming_occasions for select to tovera_member
  using (household_id = any (array(select access.my_household_ids()))
    and id not in (select access.my_hidden_occasion_ids()));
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

create function access.members_who_see_occasion(_id uuid) returns uuid[]
language sql stable as $$
  select array(
    select member.id
    from upcoming_occasions occasion join household_members member using (household_id)
    where occasion.id = _id and not exists (select from access.occasions_kept_from(user_id, array[_id])))
$$;

-- Remembers for whom these gifts are as long as there is their occasion: its name tells of them also when they are gone.
create function access.note_people_of_occasions(_item_ids uuid[]) returns void
language plpgsql set plan_cache_mode = force_generic_plan set enable_seqscan = off as $$
declare
  party uuid;
  before uuid[];
begin
  for party in
    select distinct upcoming_occasion_id from items where id = any (_item_ids) and upcoming_occasion_id is not null
  loop
    before := members_who_see_occasion(party);
    insert into people_of_occasions
    select party, person, case when person is null then added_by_user_id end
    from items
    left join lateral (
      select room_id from item_recipients where item_id = items.id
      union all
      select unnest(once_for)) people (person) on true
    where id = any (_item_ids) and upcoming_occasion_id = party and private_owner_user_id is null
      and not is_extra_expense
    except
    select occasion_id, room_id, added_by_user_id from people_of_occasions where occasion_id = party;
    if found then
      perform note_change('{}', array(select unnest(before) except select unnest(members_who_see_occasion(party))));
    end if;
  end loop;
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
    update upcoming_occasions
    set deleted_by = deleted_by || array(select id from household_members where user_id = current_user_id()),
      added_by_user_id = nullif(added_by_user_id, current_user_id())
    where id = old.id;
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
