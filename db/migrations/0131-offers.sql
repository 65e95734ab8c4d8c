-- Vouchers and promotions of the partnered shops, as their feed last told. Only the server reads and writes them.
create table offers (
  id bigint primary key check (id > 0),
  shop_id bigint not null references shops,
  type text not null check (type in ('voucher', 'promotion')),
  title text not null check (not is_blank(title)),
  description text not null,
  terms text,
  voucher_code text,
  discount_percent numeric check (discount_percent between 0 and 100),
  -- The percentage is the highest on offer.
  up_to boolean not null default false,
  ends_at timestamptz,
  -- The first time it was seen.
  added_at timestamptz not null,
  page text not null,
  -- As a product has it: an offer for one product finds it by this.
  page_key text not null
);
create index on offers (shop_id);
