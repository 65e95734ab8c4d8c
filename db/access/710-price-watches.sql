alter table price_watches enable row level security;
create policy "price watches are for whoever watches" on price_watches to tovera_member
  using (user_id = (select access.current_user_id()));
grant select on price_watches to tovera_member;

-- A gift that links elsewhere is another product. What a bought one saved stays known until it is to buy again.
create function access.end_price_watches() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if old.status = 'bought' and new.status = 'bought' then
    update price_watches set is_over = true where item_id = new.id;
  else
    delete from price_watches
    where item_id = new.id
      and (is_over or (new.retailer_url, new.source_url) is distinct from (old.retailer_url, old.source_url));
  end if;
  return null;
end $$;

create trigger end_price_watches after update of status, retailer_url, source_url on items for each row
  when (
    (old.status = 'bought' and new.status <> 'bought')
    or (new.retailer_url, new.source_url) is distinct from (old.retailer_url, old.source_url))
  execute function access.end_price_watches();
