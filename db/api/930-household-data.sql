-- The gifts of a household that the caller sees, for a file of their own, the latest first. Private photos and receipts
-- stay here.
create function access.gifts_for_file(_household_id uuid, _before timestamptz, _before_id uuid, _most integer)
returns json
language sql stable as $$
  select coalesce(json_agg(
    case when image like 'gift-photo:%' or receipt_image like 'receipt-photo:%' then
      (to_jsonb(gift) || jsonb_build_object(
        'image', case when image not like 'gift-photo:%' then image end,
        'receipt_image', case when receipt_image not like 'receipt-photo:%' then receipt_image end))::json
    else to_json(gift) end
    order by created_at desc, id desc), '[]')
  from (
    select * from api.items
    where household_id = _household_id and (created_at, id) < (_before, _before_id)
    order by created_at desc, id desc limit _most) gift
$$;

-- Some of them, those that come after the last one read so far.
create function api.list_household_gifts(
  _household_id uuid, _before timestamptz default 'infinity', _before_id uuid default null)
returns json
language sql stable as $$
  select access.gifts_for_file(_household_id, _before, _before_id, 2500)
$$;

-- All of a household's planning that the caller sees, for a file of their own. One statement, so that what others save
-- meanwhile is in all of it or in none: no gift names a person who is missing. Whoever asks for many gifts apart gets null
-- in their place, and reads them in pages: others are answered in between.
create function api.get_household_data(_household_id uuid, _many_gifts_apart boolean default false) returns json
language sql stable as $$
  select json_build_object(
    'household', (select to_json(household) from api.households household where id = _household_id),
    'christmas_settings', (
      select to_json(settings) from api.christmas_settings settings where household_id = _household_id),
    'birthday_settings', (
      select to_json(settings) from api.birthday_settings settings where household_id = _household_id),
    'rooms', (
      select coalesce(json_agg(to_jsonb(person) - 'is_kept_secret' order by sort_order, created_at, id), '[]')
      from api.rooms person where household_id = _household_id),
    'items', case
      when not _many_gifts_apart
        or not exists (select from api.items where household_id = _household_id offset 2500)
      then access.gifts_for_file(_household_id, 'infinity', null, null) end,
    'birthday_plans', (
      select coalesce(json_agg(plan order by year desc, id), '[]')
      from api.birthday_plans plan where household_id = _household_id),
    'birthday_party_expenses', (
      select coalesce(json_agg(expense order by year desc, id), '[]')
      from api.birthday_party_expenses expense where household_id = _household_id),
    'received_gifts', (
      select coalesce(json_agg(gift order by birthday_year desc, id), '[]')
      from api.received_gifts gift where household_id = _household_id),
    'traditions', (
      select coalesce(json_agg(tradition order by created_at, id), '[]')
      from api.traditions tradition where household_id = _household_id),
    'tradition_occurrences', (
      select coalesce(json_agg(occurrence order by occasion_year desc, occurrence.id), '[]')
      from api.tradition_occurrences occurrence
      join api.traditions tradition on tradition.id = tradition_id
      where household_id = _household_id),
    'gift_memory_prompt_dismissals', (
      select coalesce(json_agg(dismissal order by created_at desc, id), '[]')
      from api.gift_memory_prompt_dismissals dismissal where household_id = _household_id))
  where access.fits_one_answer(_household_id)
$$;

-- What belongs to the caller's account. Looks past the rules, since most of it is otherwise for the server alone: so it
-- names what it tells, which is no key, no hash, and nothing that others do with the caller's wishes.
create function access.my_account_data() returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'profile', (
      select json_build_object('id', id, 'email', email, 'is_guest', is_anonymous, 'about', metadata,
        'created_at', created_at, 'last_sign_in_at', last_sign_in_at)
      from users where id = me),
    'identities', (select coalesce(json_agg(provider), '[]') from identities where user_id = me),
    'connected_apps', (
      select coalesce(json_agg(json_build_object(
        'app', app_id, 'created_at', created_at, 'expires_at', expires_at) order by created_at), '[]')
      from connected_apps where user_id = me),
    'personal_wishlist_items', (
      select coalesce(json_agg(
        told_wish(wish) || jsonb_build_object('image', case when image not like 'gift-photo:%' then image end)
        order by created_at desc, id desc), '[]')
      from personal_wishlist_items wish where user_id = me),
    'planning_drafts', (
      select coalesce(json_agg(to_jsonb(draft) - 'user_id' order by last_meaningful_edit_at desc), '[]')
      from planning_drafts draft where user_id = me),
    'saved_favourites', (
      select coalesce(json_agg(to_jsonb(favourite) - 'user_id' order by saved_at desc, id desc), '[]')
      from saved_favourites favourite where user_id = me),
    'shopping_preferences', (
      select json_build_object('retailer_avoidances', retailer_avoidances)
      from shopping_preferences where user_id = me),
    'price_watches', (
      select coalesce(json_agg(json_build_object(
        'item_id', item_id, 'product', title, 'page', page, 'price_then', baseline_price, 'since', created_at)
        order by created_at), '[]')
      from price_watches join products on id = product_id
      where user_id = me and item_id not in (select my_hidden_item_ids())),
    'gift_purchases', (
      select coalesce(json_agg(json_build_object('item_id', item_id, 'bought_at', bought_at) order by bought_at), '[]')
      from gift_purchases where buyer_user_id = me and item_id not in (select my_hidden_item_ids())),
    'item_responsibilities', (
      select coalesce(json_agg(json_build_object(
        'item_id', item_id, 'task', task_kind, 'needs_help', needs_help, 'since', assigned_at) order by assigned_at), '[]')
      from item_responsibilities where assignee_user_id = me),
    'shares', (
      select coalesce(json_agg(json_build_object(
        'shared', kind, 'plan', plan_kind, 'by_me', owner_user_id = me,
        'with', case when owner_user_id = me then email end, 'permission_level', permission_level,
        'created_at', created_at, 'expires_at', expires_at, 'taken_at', granted_at) order by created_at), '[]')
      from shares where me in (owner_user_id, user_id)),
    'shared_plan_archives', (
      select coalesce(json_agg(json_build_object('title', title, 'finished_on', finished_on, 'gifts', gifts)
        order by finished_on desc, plan_id), '[]')
      from (select distinct household_id from shares where user_id = me and kind = 'plan') shared
      cross join lateral my_plan_archives(household_id)),
    'plan_gift_suggestions', (
      select coalesce(json_agg(json_build_object(
        'name', name, 'planned_price', planned_price, 'retailer_name', retailer_name, 'retailer_url', retailer_url,
        'created_at', created_at) order by created_at, id), '[]')
      from plan_gift_suggestions where suggested_by_user_id = me),
    'secret_santa_pairs', (
      select coalesce(json_agg(json_build_object(
        'household_id', pair.household_id, 'i_give_to', receiver.member_email, 'drawn_at', drawn_at)), '[]')
      from secret_santa_pairs pair
      join household_members giver on giver.id = giver_member_id
      join household_members receiver on receiver.id = receiver_member_id
      where giver.user_id = me),
    'newsletter_subscribers', (
      select coalesce(json_agg(subscriber), '[]') from newsletter_subscribers subscriber where email = address),
    'support_requests', (
      select coalesce(json_agg(request order by created_at, id), '[]')
      from support_requests request where email = address),
    'privacy_requests', (
      select coalesce(json_agg(request order by created_at, id), '[]')
      from privacy_requests request where email = address),
    'my_event_series', (
      select coalesce(json_agg(to_jsonb(event) - 'owner_user_id' order by id), '[]')
      from my_event_series event where owner_user_id = me),
    'my_event_occurrences', (
      select coalesce(json_agg(to_jsonb(event) - 'owner_user_id' order by occurrence_year, id), '[]')
      from my_event_occurrences event where owner_user_id = me),
    'my_event_ticket_lines', (
      select coalesce(json_agg(to_jsonb(line) - 'owner_user_id' order by id), '[]')
      from my_event_ticket_lines line where owner_user_id = me),
    'my_event_payments', (
      select coalesce(json_agg(to_jsonb(payment) - 'owner_user_id' order by pay_month, id), '[]')
      from my_event_payments payment where owner_user_id = me),
    'my_event_extra_costs', (
      select coalesce(json_agg(to_jsonb(cost) - 'owner_user_id' order by id), '[]')
      from my_event_extra_costs cost where owner_user_id = me),
    'my_event_links', (
      select coalesce(json_agg(to_jsonb(link) - 'owner_user_id' order by place, id), '[]')
      from my_event_links link where owner_user_id = me),
    'my_event_payday_budgets', (
      select coalesce(json_agg(to_jsonb(month) - 'owner_user_id' order by pay_month), '[]')
      from my_event_payday_budgets month where owner_user_id = me))
  from (select id as me, email as address from users where id = current_user_id()) caller
$$;

-- Everything about the caller, and nothing that is kept from them.
create function access.my_data() returns json
language sql stable as $$
  select json_build_object(
    'exported_at', now(),
    'account', access.my_account_data(),
    'households', (
      select coalesce(json_agg(json_build_object(
        'household_members', (
          select json_agg(member order by created_at, id)
          from api.household_members member where household_id = mine.household_id),
        'planning', api.get_household_data(household_id),
        'upcoming_occasions', (
          select coalesce(json_agg(occasion order by created_at, id), '[]')
          from api.upcoming_occasions occasion where household_id = mine.household_id),
        'quick_notes', (
          select coalesce(json_agg(note order by note.created_at, note.id), '[]')
          from api.quick_notes note join api.rooms person on person.id = room_id
          where household_id = mine.household_id),
        'finished_plans', api.list_archive_summaries(household_id)) order by created_at, household_id), '[]')
      from api.household_members mine
      where user_id = (select access.current_user_id()) and status = 'active'))
$$;
