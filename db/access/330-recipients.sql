-- When a gift's first person goes, the next in its list takes their place.
create function access.keep_a_primary_recipient() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update item_recipients recipient
  set is_primary = true
  from (
    select distinct on (item_id) item_id, room_id
    from item_recipients
    where item_id in (select item_id from removed where is_primary)
    order by item_id, position
  ) next
  where recipient.item_id = next.item_id and recipient.room_id = next.room_id
    and not exists (select from item_recipients kept where kept.item_id = next.item_id and kept.is_primary);
  return null;
end $$;

create trigger keep_a_primary_recipient after delete on item_recipients referencing old table as removed
  for each statement execute function access.keep_a_primary_recipient();

-- A gift's people are part of it: changing them renews its revision, unless this transaction has just done so.
create function access.renew_gifts_of_recipients() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  update items set updated_at = updated_at
  where id in (select item_id from changed) and xmin <> pg_current_xact_id()::xid;
  return null;
end $$;

create trigger renew_gifts_after_insert after insert on item_recipients referencing new table as changed
  for each statement execute function access.renew_gifts_of_recipients();
create trigger renew_gifts_after_update after update on item_recipients referencing new table as changed
  for each statement execute function access.renew_gifts_of_recipients();
create trigger renew_gifts_after_delete after delete on item_recipients referencing old table as changed
  for each statement execute function access.renew_gifts_of_recipients();
