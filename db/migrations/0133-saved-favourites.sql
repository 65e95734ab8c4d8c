-- Products and vouchers that somebody keeps for later. They belong to the account, and to no list.
create table saved_favourites (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references users on delete cascade,
  kind text not null check (kind in ('gift', 'voucher')),
  -- The shop's number, a colon, and the product's or the offer's.
  source_key text not null check (char_length(source_key) <= 150),
  title text not null check (char_length(title) <= 300),
  retailer text not null check (char_length(retailer) <= 160),
  affiliate_url text not null check (char_length(affiliate_url) <= 4096),
  image_url text check (char_length(image_url) <= 4000),
  price_gbp numeric check (price_gbp >= 0),
  voucher_code text check (char_length(voucher_code) <= 120),
  expires_at timestamptz,
  saved_at timestamptz not null default now(),
  unique (user_id, kind, source_key)
);
create index on saved_favourites (user_id, saved_at desc, id desc);
create index on saved_favourites (source_key) where kind = 'gift';
