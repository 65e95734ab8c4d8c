alter table price_watches enable row level security;
create policy "price watches are for whoever watches" on price_watches to tovera_member
  using (user_id = (select access.current_user_id()));
grant select on price_watches to tovera_member;

-- A gift that links elsewhere is another product. What a bought one saved stays known.
create function access.end_price_watches() returns trigger
language plpgsql security definer set search_path = public, access as $$
begin
  delete from price_watches where item_id = new.id;
  return null;
end $$;

create trigger end_price_watches after update of retailer_url, source_url on items for each row
  when (
    (old.status <> 'bought' or new.status <> 'bought')
    and (new.retailer_url, new.source_url) is distinct from (old.retailer_url, old.source_url))
  execute function access.end_price_watches();
