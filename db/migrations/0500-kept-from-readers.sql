-- How an address is remembered once nobody needs to write to it any more.
create function address_hash(email text) returns bytea language sql immutable as $$
  select sha256(convert_to(email, 'UTF8'))
$$;
create index on users (address_hash(email));

-- Whoever reads the mail of an address is kept from this person. The person may be gone, and so may the account.
create table kept_from_readers (
  household_id uuid not null references households on delete cascade,
  room_id uuid not null,
  reader bytea not null,
  primary key (household_id, room_id, reader)
);
create index on kept_from_readers (reader);

insert into kept_from_readers
select household_id, room_id, address_hash(coalesce(email, member_email))
from room_exclusions
join household_members member using (household_id)
left join users on users.id = user_id
where member.id = member_id and coalesce(email, member_email) is not null
union
select household_id, room_id, address_hash(email) from past_exclusions
union
select household_id, recipient_blind_room_id, address_hash(coalesce(users.email, shares.email))
from shares
left join users on users.id = user_id
where recipient_blind_room_id is not null;

-- For whom a gift was too, until they were removed.
alter table items add column once_for uuid[] not null default '{}';
create index on items (household_id) where once_for <> '{}';
-- Who they were isn't known of earlier gifts: each stands for them itself.
update items set once_for = array[id] where kept_from <> '{}';
insert into kept_from_readers
select item.household_id, item.id, address_hash(email)
from items item
join (
  select member.id, coalesce(email, member_email) as email
  from household_members member left join users on users.id = user_id
  union all
  select share.id, coalesce(users.email, share.email) from shares share left join users on users.id = user_id
  where recipient_blind_room_id is not null
) reader on reader.id = any (kept_from)
where email is not null
on conflict do nothing;
update shares set room_ids = room_ids || array(
  select id from items
  where household_id = shares.household_id and kept_from <> '{}' and shares.id <> all (kept_from))
where kind = 'plan';

-- Until it is said for whom a gift is, it is seen by whoever added it.
alter table items add column added_by_user_id uuid references users on delete set null;
create index on items (added_by_user_id) where added_by_user_id is not null;
update items set added_by_user_id = private_owner_user_id where private_owner_user_id is not null;

-- For whom an occasion has or had gifts. When that isn't said, who added them.
create table people_of_occasions (
  occasion_id uuid not null references upcoming_occasions on delete cascade,
  room_id uuid,
  added_by_user_id uuid references users on delete set null
);
create index on people_of_occasions (occasion_id);
create index on people_of_occasions (added_by_user_id);

insert into people_of_occasions
select distinct upcoming_occasion_id, room_id, case when room_id is null then added_by_user_id end
from items
left join item_recipients on item_id = items.id
where upcoming_occasion_id is not null and private_owner_user_id is null and not is_extra_expense
union
-- What an occasion was kept from somebody for may be gone since.
select occasion.id, room_id, null
from upcoming_occasions occasion
join room_exclusions on member_id = any (kept_from);

update upcoming_occasions set added_by_user_id = null
from household_members member
where member.id = any (kept_from) and member.user_id = added_by_user_id;
-- Memberships that deleted an occasion without seeing the gifts for which it stays.
alter table upcoming_occasions add column deleted_by uuid[] not null default '{}';
update upcoming_occasions set deleted_by = array(
  select unnest(kept_from) except select member_id from room_exclusions)
where kept_from <> '{}';
create index on upcoming_occasions using gin (deleted_by);

alter table upcoming_occasions drop column kept_from;
alter table items drop column kept_from;
alter table shares drop column recipient_blind_room_id;
drop table room_exclusions, past_exclusions;
