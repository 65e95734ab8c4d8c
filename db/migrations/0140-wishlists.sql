-- What somebody would like to be given. It belongs to their account, and to no household.
create table personal_wishlist_items (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references users on delete cascade,
  name text not null check (not is_blank(name) and char_length(name) <= 500),
  image text,
  price numeric check (price >= 0 and price < 'infinity'),
  product_url text check (product_url ~* '^https?://\S+$'),
  notes text,
  retailer_name text,
  brand text,
  selected_options jsonb not null default '{}' check (
    jsonb_typeof(selected_options) = 'object'
    and not jsonb_path_exists(selected_options, '$.* ? (@.type() != "string")')),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on personal_wishlist_items (user_id, created_at desc, id desc);
create index on personal_wishlist_items using hash (image) where image like 'gift-photo:%';

-- The wishes that are bought. One row each: of two who buy the same at once, one is told in time.
create table wishlist_claims (
  wishlist_item_id uuid primary key references personal_wishlist_items on delete cascade,
  -- Bought all the same when the buyer's account is gone.
  viewer_user_id uuid references users on delete set null,
  unique (wishlist_item_id, viewer_user_id)
);
create index on wishlist_claims (viewer_user_id);

-- The buyer's own copies. They outlive the wish, and the access to it.
alter table items
  add column wishlist_item_id uuid,
  add foreign key (wishlist_item_id, private_owner_user_id)
    references wishlist_claims (wishlist_item_id, viewer_user_id) on delete set null (wishlist_item_id);
create index on items (wishlist_item_id) where wishlist_item_id is not null;
