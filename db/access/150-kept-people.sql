-- Who may not know what somebody is given. An owner says once who reads the mail of an address, or whom they are to keep
-- away from, and only the owner takes it back, naming that person: what an older page doesn't mention stays. It holds for
-- members, readers of shared plans and links, and outlives all of these, the account and the person, also when they are
-- added again by anybody who saw them. All that is hidden is asked of this, whenever somebody looks:
-- * a gift, when one of its people is kept from the reader, or was until they were removed. One for nobody yet may be for
--   anybody, so only whoever added it sees it;
-- * an occasion, when it has or had such a gift, and none that the reader sees.
create view access.kept_people as
  select kept.household_id, room_id, users.id as user_id
  from kept_from_readers kept
  join users on address_hash(email) = reader
  join households household on household.id = household_id and owner_user_id <> users.id;

alter table kept_from_readers enable row level security;
create policy "owners see whom they keep secret" on kept_from_readers for select to tovera_member
  using (household_id = any (array(select access.my_own_household_ids())));
grant select (household_id, room_id) on kept_from_readers to tovera_member;

-- Looks past the rules, as only owners know.
create function access.is_kept_from(_reader uuid, _room_ids uuid[]) returns boolean
language sql stable security definer set search_path = public, access as $$
  select exists (select from kept_people where user_id = _reader and room_id = any (_room_ids))
$$;

create function access.people_kept_from(_reader uuid, _household_id uuid) returns uuid[]
language sql stable as $$
  select array(
    select room_id from access.kept_people where user_id = _reader and household_id = _household_id order by room_id)
$$;
