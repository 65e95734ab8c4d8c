-- A name from the public family link is shown to the household's owner alone.
create view api.items with (security_invoker = true) as
  select id, household_id, name, price, actual_price, price_ex_vat, quantity, status, gift_type, is_stash,
    is_extra_expense, expense_type, tags, occasion, occasion_year, gift_year, upcoming_occasion_id, retailer_name,
    retailer_url, source_url, brand, image, images, description, notes, selected_options, purchase_date,
    purchased_by_other,
    case when not purchased_through_link or household_id in (select access.my_own_household_ids())
      then purchased_by_other_name end as purchased_by_other_name,
    purchased_by_other_date, ordered, ordered_date, delivered, delivered_date, wrapped, wrapped_date,
    storage_location, receipt_image, return_by, return_resolved, reminder_date, reminder_note, enrichment_status,
    enrichment_error, private_owner_user_id, created_at, updated_at,
    (select coalesce(json_agg(json_build_object('room_id', room_id, 'is_primary', is_primary) order by position), '[]')
      from public.item_recipients where item_id = items.id) as item_recipients
  from public.items;

grant select, delete on api.items to tovera_member;
