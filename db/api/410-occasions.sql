create view api.upcoming_occasions with (security_invoker = true) as
  select id, household_id, name, occasion_date, occasion_type, recurrence_rule, archived_at, created_at, updated_at
  from public.upcoming_occasions;

grant select, delete on api.upcoming_occasions to tovera_member;
grant insert (id, household_id, name, occasion_date, occasion_type, recurrence_rule),
  update (name, occasion_date, occasion_type, recurrence_rule)
  on api.upcoming_occasions to tovera_member;

create trigger delete_occasion instead of delete on api.upcoming_occasions
  for each row execute function access.delete_occasion();

-- Ends an occasion that no date ends. Answers whether it was still there to finish.
create function api.finish_undated_upcoming_occasion(_household_id uuid, _occasion_id uuid) returns boolean
language plpgsql as $$
begin
  update upcoming_occasions set archived_at = now()
  where id = _occasion_id and household_id = _household_id and archived_at is null and occasion_date is null;
  if not found then
    return false;
  end if;
  perform access.file_plans(array[_household_id], access.uk_day());
  return true;
end $$;

-- The gifts of an occasion that the caller sees, the newest first.
create function api.list_upcoming_occasion_item_ids(_household_id uuid, _upcoming_occasion_id uuid) returns uuid[]
language sql stable as $$
  select array(
    select id from items
    where household_id = _household_id and upcoming_occasion_id = _upcoming_occasion_id
    order by created_at desc, id desc)
$$;

-- Adds a gift for some people to an occasion that isn't over. Whoever names its id can look for it after an answer
-- that got lost.
create function api.create_upcoming_occasion_item_atomic(
  _household_id uuid, _upcoming_occasion_id uuid, _values jsonb, _room_ids uuid[],
  _new_id uuid default gen_random_uuid())
returns uuid
language plpgsql as $$
declare
  gift items = access.described_gift(
    access.new_gift(_household_id),
    _values || jsonb_build_object('occasion', 'custom', 'upcoming_occasion_id', _upcoming_occasion_id));
begin
  gift.id := _new_id;
  perform access.add_gift(gift);
  perform access.name_recipients(gift, _room_ids);
  perform access.put_into_plan(gift, 'occasion', _upcoming_occasion_id);
  return gift.id;
end $$;
