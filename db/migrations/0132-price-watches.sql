-- Somebody watches the price of a gift, from what it cost then. Once it is bought, the row tells what was saved.
create table price_watches (
  user_id uuid not null references users on delete cascade,
  item_id uuid not null references items on delete cascade,
  product_id integer not null references products,
  baseline_price numeric not null,
  created_at timestamptz not null default now(),
  primary key (user_id, item_id)
);
create index on price_watches (item_id);
create index on price_watches (product_id);
