-- Deletes an account with all that is its own, and with the households it owns, for whoever plans there too. What
-- others own stays, without a trace of whoever left. Run while no other transaction does: of two who plan together and
-- leave at once, each would wait for the other.
create function access.delete_account(leaver uuid) returns void
language plpgsql as $$
declare
  address constant text = (select email from users where id = leaver);
  photos text[];
begin
  perform access.end_sign_ins(leaver);
  perform access.send_others_home(leaver);

  -- Gifts before their people: one statement instead of one for each person.
  delete from items
  where household_id = any (array(select id from households where owner_user_id = leaver))
    or private_owner_user_id = leaver;
  delete from households where owner_user_id = leaver;

  with gone as (delete from gift_files where uploader_user_id = leaver returning path)
  select array_agg(path) into photos from gone;
  update items set image = null where image in (select 'gift-photo:' || path from unnest(photos) path);
  update items set receipt_image = null where receipt_image in (select 'receipt-photo:' || path from unnest(photos) path);

  -- What was sent to their address, or is kept by it.
  delete from link_codes where email = address;
  delete from shares where email = address;
  delete from household_members where member_email = address and user_id is null;
  delete from newsletter_subscribers where email = address;
  delete from support_requests where email = address;
  -- A complaint is answered first, and forgotten like all others.
  delete from privacy_requests where email = address and not (complaint and closed_at is null);

  delete from analytics_events where user_id = leaver;
  delete from client_error_events where user_id = leaver;
  delete from users where id = leaver;
end $$;

-- Begins with the gifts and then their people, some at a time so that nobody waits for it. Answers whether there may be
-- more.
create function access.empty_some_households(leaver uuid) returns boolean
language plpgsql as $$
declare
  own constant uuid[] = array(select id from households where owner_user_id = leaver);
begin
  perform access.send_others_home(leaver);
  delete from items where id in (select id from items where household_id = any (own) limit 500);
  if not found then
    delete from rooms where id in (select id from rooms where household_id = any (own) limit 50);
  end if;
  return found;
end $$;

-- Whoever else plans in these households keeps what only they see there.
create function access.send_others_home(leaver uuid) returns void
language sql as $$
  select access.take_home(user_id, household_id)
  from household_members
  where household_id = any (array(select id from households where owner_user_id = leaver)) and user_id <> leaver
$$;
