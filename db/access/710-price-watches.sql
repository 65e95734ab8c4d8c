alter table price_watches enable row level security;
create policy "price watches are for whoever watches" on price_watches to tovera_member
  using (user_id = (select access.current_user_id()));
grant select on price_watches to tovera_member;

-- A gift that links elsewhere is another product. A watch stands still from the purchase on, and what it saved stays
-- known until the gift is to buy again.
create function access.end_price_watches() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  if old.status = 'bought' and new.status = 'bought' then
    update price_watches set is_over = true where item_id = new.id;
    return null;
  end if;
  delete from price_watches
  where item_id = new.id
    and (is_over or (new.retailer_url, new.source_url) is distinct from (old.retailer_url, old.source_url));
  update price_watches set bought_price = case when new.status = 'bought' then (
    select price from products
    where page_key = (select page_key from products where id = product_id)
    order by sold_until is not null, price
    limit 1) end
  where item_id = new.id;
  return null;
end $$;

create trigger end_price_watches after update of status, retailer_url, source_url on items for each row
  when (
    (old.status = 'bought') <> (new.status = 'bought')
    or (new.retailer_url, new.source_url) is distinct from (old.retailer_url, old.source_url))
  execute function access.end_price_watches();
