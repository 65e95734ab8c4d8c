-- Few gifts wait for their details at any time.
create index on items (id) where enrichment_status = 'pending';
