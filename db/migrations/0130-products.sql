-- What the partnered shops sell, as their feeds last told. Only the server reads and writes it.
create table shops (
  -- Its number in the affiliate network.
  id bigint primary key check (id between 1 and 9999999999),
  name text not null check (not is_blank(name)),
  -- How many gifts it sells and of which families: counted after each read.
  gifts integer not null default 0,
  families text[] not null default '{}'
);

-- Products are never deleted: favourites and price watches know them by their id.
create table products (
  id integer generated always as identity primary key,
  shop_id bigint not null references shops,
  -- What the shop itself calls it.
  code text not null,
  title text not null,
  brand text,
  image text not null default '',
  page text not null,
  -- The same address without what shops and mails hang on it: a gift's link finds its product by this.
  page_key text not null,
  price numeric not null check (price > 0 and price < 1000000),
  category text,
  family text,
  -- Words of the title and brand, and marks such as 'c=toys'. Null when it is no gift, or is no longer sold.
  words tsvector,
  rank integer check ((rank is null) = (words is null)),
  -- Of the row in the feed and of the rules that sorted it.
  fingerprint bigint,
  -- When it was last seen, once a whole feed no longer holds it.
  sold_until timestamptz check (sold_until is null or (fingerprint is null and words is null)),
  unique (shop_id, code)
);
create index on products using gin (words);
create index on products (rank desc, id) where rank is not null;
create index on products (price, id) where rank is not null;
create index on products (shop_id, rank desc, id) where rank is not null;
create index on products using hash (page_key);

-- A row each time a price changed, not each time it was read.
create table product_prices (
  product_id integer not null references products on delete cascade,
  since timestamptz not null,
  price numeric not null,
  primary key (product_id, since)
);

create table feed_reads (
  feed text not null check (feed in ('products', 'offers')),
  read_at timestamptz not null,
  -- Whether it was read to its end. Null: somebody is reading it, or had to stop.
  whole boolean,
  -- Read by the server itself, as it does once a day.
  daily boolean not null default false,
  primary key (feed, read_at)
);
