-- Only the owner sees a name that came in through the family link. Everyone else's form sends it back empty,
-- so for them it stays as it is until the gift is no longer bought by someone else.
create function access.keep_link_name() returns trigger
language plpgsql as $$
begin
  if new.purchased_by_other and old.purchased_by_other_name is not null
    and old.household_id not in (select access.my_own_household_ids())
  then
    new.purchased_by_other_name := old.purchased_by_other_name;
  else
    new.purchased_through_link :=
      new.purchased_by_other and new.purchased_by_other_name is not distinct from old.purchased_by_other_name;
  end if;
  return new;
end $$;

create trigger keep_link_name before update on items
  for each row when (old.purchased_through_link) execute function access.keep_link_name();
