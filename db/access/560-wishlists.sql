alter table personal_wishlist_items enable row level security;
create policy "a wishlist is for the account it belongs to" on personal_wishlist_items to tovera_member
  using (user_id = (select access.current_user_id()))
  -- Guests keep none.
  with check (user_id = (select access.current_user_id()) and (select access.is_registered()));
grant select, insert, update, delete on personal_wishlist_items to tovera_member;

-- Nobody reads these: least of all the one whose wishes are bought.
alter table wishlist_claims enable row level security;

-- A wish as its owner's pages know it.
create function access.told_wish(wish personal_wishlist_items) returns jsonb
language sql immutable as $$
  select to_jsonb(wish) - array['user_id', 'created_at', 'updated_at']
$$;
