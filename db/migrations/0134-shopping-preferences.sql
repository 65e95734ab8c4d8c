create table shopping_preferences (
  user_id uuid primary key references users on delete cascade,
  -- Shops that somebody doesn't like to buy from.
  retailer_avoidances text[] not null
);
