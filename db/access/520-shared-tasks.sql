-- Whoever may no longer see to a gift leaves their tasks there to others. After its day there is only a way back to the
-- shop.
create function access.leave_lost_tasks(_holder uuid, _household_id uuid) returns void
language sql as $$
  delete from item_responsibilities
  where household_id = _household_id and assignee_user_id = _holder
    and (item_id not in (select access.gifts_to_see_to(_holder, _household_id))
      -- As `exists` it would be asked for everybody's gifts.
      or task_kind <> 'return_refund' and (select access.is_past(items) from items where id = item_id))
$$;

create function access.leave_shared_tasks() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  perform leave_lost_tasks(old.user_id, old.household_id);
  return null;
end $$;

create trigger leave_tasks after update or delete on shares
  for each row when (old.kind = 'plan' and old.user_id is not null) execute function access.leave_shared_tasks();

-- The same for gifts that changed, and so may have come to be for somebody who is kept from the holder.
create function access.leave_hidden_tasks(_item_ids uuid[]) returns void
language plpgsql as $$
begin
  delete from item_responsibilities
  where item_id = any (_item_ids)
    -- Asked once for all, as for family links.
    and (item_id, assignee_user_id) in (select item_id, user_id from kept_gifts where item_id = any (_item_ids));
  perform leave_lost_tasks(assignee_user_id, household_id)
  from (
    select distinct assignee_user_id, household_id
    from item_responsibilities
    where item_id = any (_item_ids) and not is_member(assignee_user_id, household_id)
  ) holder;
end $$;
