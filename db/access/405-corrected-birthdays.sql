-- Everything about somebody's birthdays, by year. Presents say whether they are bought.
create function access.birthday_records(_room_id uuid) returns table (record_id uuid, year integer, bought boolean)
language sql stable as $$
  select gift.id, access.year_of(gift), status = 'bought'
  from items gift join item_recipients on item_id = gift.id
  where room_id = _room_id and occasion = 'birthday' and not is_stash
  union all
  select id, year, null from birthday_party_expenses where room_id = _room_id
  union all
  select id, year, null from birthday_plans where room_id = _room_id
$$;

-- A date that was typed wrongly may come next in another year than the right one: what is planned for it goes along. What
-- belongs to a birthday that is over stays in its year, also when the date is put right again. Looks past the rules,
-- since others' private gifts are planned for it too.
create function access.follow_birthday() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  before constant integer = next_birthday_year(old);
  next constant integer = next_birthday_year(new);
  -- Corrected by some days, it is the same birthday, and it has been: what was bought for it has been given.
  celebrated constant boolean = next > before and abs(birthday_in(before, new) - birthday_in(before, old)) < 183;
  moving uuid[];
begin
  -- The dates of many people can be corrected at once.
  perform insist_on_time();
  if before = next or birthday_in(2000, old) is null or birthday_in(2000, new) is null then
    return null;
  end if;
  with planned as (
    select record.record_id, bought, earlier.year as year_before
    from birthday_records(new.id) record
    left join years_before_correction earlier on earlier.room_id = new.id and earlier.record_id = record.record_id
    where record.year = before
  )
  select array_agg(record_id) into moving
  from planned
  where case
    when year_before in (before, next) then year_before = next
    -- A budget and a party stay with the presents.
    when celebrated then not coalesce(bought, exists (select from planned where bought and year_before is distinct from next))
    else true
  end;

  delete from years_before_correction where room_id = new.id;
  insert into years_before_correction (room_id, record_id, year)
  select new.id, record_id, year from birthday_records(new.id) where year in (before, next);
  update items set occasion_year = next where id = any (moving);
  update birthday_party_expenses set year = next where id = any (moving);
  -- A page may have made the plan of that year already, with nothing in it.
  delete from birthday_plans
  where room_id = new.id and year = next and budget = 0 and party_budget = 0 and not skip_gift
    and party_checklist_completed = '{}' and wrap_up_status is null;
  update birthday_plans set year = next
  where id = any (moving) and not exists (select from birthday_plans where room_id = new.id and year = next);
  return null;
end $$;

create trigger follow_birthday after update of birthday_day, birthday_month, birthday_non_leap_observance on rooms
  for each row execute function access.follow_birthday();
alter table years_before_correction enable row level security;
