create view api.saved_favourites with (security_invoker = true) as
  select id, user_id, kind, source_key, title, retailer, affiliate_url, image_url, price_gbp, voucher_code, expires_at,
    saved_at
  from public.saved_favourites;

grant select, delete on api.saved_favourites to tovera_member;
grant insert (user_id, kind, source_key, title, retailer, affiliate_url, image_url, price_gbp, voucher_code, expires_at)
  on api.saved_favourites to tovera_member;
