-- Gifts whose link nobody looked up, because the page that saved them was closed at once. A shop may take its time.
create function access.settle_unread_links(at timestamptz) returns void
language sql as $$
  with waiting as (
    select id from items
    where enrichment_status = 'pending' and updated_at <= at - interval '15 minutes'
    order by id
    for update
  )
  update items set
    enrichment_status = case when price is null then 'failed' end,
    enrichment_error = case when price is null then 'The page of this link was not read. Please add the details yourself.' end
  where id in (select id from waiting)
$$;
