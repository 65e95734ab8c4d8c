-- The gifts of a plan as it stands now, or those that a finished one ended with. A private gift is in nobody's plan but
-- its holder's.
create function access.gifts_in_plan(household uuid, kind text, occasion_id uuid, finished_plan_id uuid default null)
returns setof uuid
language plpgsql stable as $$
begin
  if finished_plan_id is not null then
    return query
      select id from finished_gifts join items on id = item_id
      where plan_id = finished_plan_id and private_owner_user_id is null;
  elsif kind = 'occasion' then
    return query
      select id from items
      where upcoming_occasion_id = occasion_id and household_id = household
        and private_owner_user_id is null and not is_stash and not is_extra_expense;
  elsif kind = 'christmas' then
    return query
      select id from items
      where household_id = household and occasion <> 'birthday' and upcoming_occasion_id is null
        and access.year_of(items) = (select active_year from christmas_settings where household_id = household)
        and private_owner_user_id is null and not is_stash and not is_extra_expense;
  else
    return query
      select distinct item.id
      from items item
      join item_recipients recipient on recipient.item_id = item.id
      join rooms person on person.id = recipient.room_id
      -- Named for both, or everybody's people are read.
      where item.household_id = household and person.household_id = household
        and item.occasion = 'birthday' and not person.archived
        and access.year_of(item) = access.next_birthday_year(person)
        and private_owner_user_id is null and not is_stash and not is_extra_expense;
  end if;
end $$;

-- Which gifts of a plan somebody sees, whoever they are: the one answer for every page, total, archive and export.
-- Members see what isn't kept from them. Others see of that what their share shows: gifts for its people only, or all
-- when it names none.
create function access.gifts_shown_to(
  _reader uuid, _household_id uuid, _plan_kind text, _occasion_id uuid, _share_kind text default 'plan',
  _finished_plan_id uuid default null)
returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
declare
  member constant boolean = is_member(_reader, _household_id);
  share shares;
begin
  select * into share
  from shares
  where user_id = _reader and kind = _share_kind and household_id = _household_id
    and (kind = 'occasion' or plan_kind = _plan_kind) and occasion_id is not distinct from _occasion_id;
  if not member and share.id is null then
    return;
  end if;
  return query
    select id
    from items
    -- Named although the plan says it: otherwise the gifts of all households are read.
    where household_id = _household_id
      and id in (
        select gifts_in_plan(_household_id, _plan_kind, _occasion_id, _finished_plan_id)
        union all
        -- Whoever takes a gift back to the shop does so after its day, until the refund is there.
        select returns_taken_on(_reader, _household_id, _plan_kind, _occasion_id)
        where _share_kind = 'plan' and _finished_plan_id is null)
      -- A member from whom somebody is kept doesn't get round that with a share.
      and id not in (select item_id from kept_gifts where user_id = _reader)
      and (member or share.room_ids is null or (once_for = '{}' or once_for <@ share.room_ids) and (
        -- Nothing, and so not shown, for a gift that is for nobody.
        select bool_and(room_id = any (share.room_ids)) from item_recipients where item_id = items.id));
end $$;

create function access.is_member(_reader uuid, _household_id uuid) returns boolean
language sql stable as $$
  select exists (
    select from household_members where household_id = _household_id and user_id = _reader and status = 'active')
$$;

-- How far a share goes: when its occasion is over, there is only something to look at.
create function access.level_of(share shares) returns integer
language sql stable as $$
  select case
    when exists (select from upcoming_occasions where id = share.occasion_id and archived_at is not null) then 1
    else share.permission_level
  end
$$;

-- How far a share goes with each gift that it shows. One that is only there to be returned can't be changed any more.
create function access.levels_in(share shares) returns table (item_id uuid, level integer)
language plpgsql stable as $$
declare
  usual constant integer = access.level_of(share);
  to_return constant uuid[] = array(
    select access.returns_taken_on(share.user_id, share.household_id, share.plan_kind, share.occasion_id));
begin
  return query
    select gift, case when gift = any (to_return) then least(share.permission_level, 2) else usual end
    from access.gifts_shown_to(share.user_id, share.household_id, share.plan_kind, share.occasion_id) gift;
end $$;

-- The gifts of a household that somebody may see to, asked once for all of them: buy, wrap or send back, and from level
-- 3 on change.
create function access.gifts_to_see_to(_reader uuid, _household_id uuid, _level integer default 2) returns setof uuid
language plpgsql stable security definer set search_path = public, access as $$
begin
  if is_member(_reader, _household_id) then
    return query
      select id from items
      where household_id = _household_id and id not in (select item_id from kept_gifts where user_id = _reader);
  else
    return query
      select item_id
      from shares share
      cross join lateral levels_in(share)
      where user_id = _reader and kind = 'plan' and household_id = _household_id and level >= _level;
  end if;
end $$;

-- How far somebody may go with one gift: 4 for members, what their share says for others, null when they don't see it.
create function access.level_for(_reader uuid, _item_id uuid) returns integer
language plpgsql stable security definer set search_path = public, access as $$
declare
  household constant uuid = (select household_id from items where id = _item_id);
begin
  if is_member(_reader, household) then
    return (select 4 where not exists (select from kept_gifts where item_id = _item_id and user_id = _reader));
  end if;
  return (
    select max(level)
    from shares share
    cross join lateral levels_in(share)
    where user_id = _reader and kind = 'plan' and household_id = household and item_id = _item_id);
end $$;

-- Whoever can name the reader could ask what others see.
revoke execute on function access.gifts_shown_to, access.gifts_to_see_to, access.level_for from public;
