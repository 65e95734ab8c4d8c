-- The people somebody buys for.
create table rooms (
  -- Made by the browser; backups know ids of these versions only.
  id uuid primary key default gen_random_uuid() check (id::text ~ '^.{14}[1-5].{4}[89ab]'),
  household_id uuid not null references households on delete cascade,
  name text not null check (not is_blank(name)),
  sort_order integer not null default 0,
  archived boolean not null default false,
  deletion_pending boolean not null default false,
  deleted_at timestamptz,
  delete_after timestamptz,
  relationship text,
  pronouns text,
  card_colour text check (card_colour in ('sage', 'powder-blue', 'peach', 'lilac')),
  budget numeric not null default 0 check (budget >= 0 and budget < 'infinity'),
  age_group text,
  birthday_day integer check (birthday_day between 1 and 31),
  birthday_month integer check (birthday_month between 1 and 12),
  birth_year integer,
  birthday_non_leap_observance text check (birthday_non_leap_observance in ('feb28', 'mar1')),
  notes text,
  likes text,
  dislikes text,
  sizes text,
  favourite_colours text,
  favourite_brands text,
  shops_to_avoid text,
  interests text,
  gift_hints text,
  inspiration_image text check (inspiration_image ~* '^https?://\S+$'),
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (household_id, id),
  check (archived or not deletion_pending),
  check ((deleted_at is null) = (delete_after is null))
);
create index on rooms (household_id, sort_order, created_at, id);
create index on rooms (delete_after) where deletion_pending;

-- One row: this member may not see this person, nor anything that names them.
-- Kept by membership, so that it already holds when an invited member joins.
create table room_exclusions (
  household_id uuid not null,
  room_id uuid not null,
  member_id uuid not null,
  primary key (room_id, member_id),
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade,
  foreign key (household_id, member_id) references household_members (household_id, id) on delete cascade
);
create index on room_exclusions (member_id);

create table upcoming_occasions (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  name text not null check (not is_blank(name) and char_length(name) <= 120),
  occasion_date date,
  occasion_type text not null default 'other' check (occasion_type in (
    'wedding', 'new_baby', 'anniversary', 'graduation', 'housewarming', 'celebration',
    'mothers_day', 'fathers_day', 'other')),
  recurrence_rule text not null default 'none' check (recurrence_rule in (
    'none', 'annual_fixed', 'uk_mothering_sunday', 'uk_fathers_day')),
  previous_occasion_id uuid unique,
  archived_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (household_id, id),
  foreign key (household_id, previous_occasion_id) references upcoming_occasions (household_id, id)
    on delete set null (previous_occasion_id),
  check (recurrence_rule = 'none' or occasion_date is not null),
  check ((occasion_type = 'mothers_day') = (recurrence_rule = 'uk_mothering_sunday')),
  check ((occasion_type = 'fathers_day') = (recurrence_rule = 'uk_fathers_day')),
  check (recurrence_rule <> 'annual_fixed'
    or (extract(month from occasion_date), extract(day from occasion_date)) <> (2, 29))
);
create index on upcoming_occasions (household_id, occasion_date, id);

create table items (
  id uuid primary key default gen_random_uuid(),
  household_id uuid not null references households on delete cascade,
  name text not null check (not is_blank(name)),
  price numeric check (price >= 0 and price < 'infinity'),
  actual_price numeric check (actual_price >= 0 and actual_price < 'infinity'),
  price_ex_vat boolean not null default false,
  quantity integer not null default 1 check (quantity >= 1),
  status text not null default 'inspiration' check (status in ('inspiration', 'need_to_get', 'bought')),
  gift_type text,
  is_stash boolean not null default false,
  is_extra_expense boolean not null default false,
  expense_type text check (expense_type in (
    'wrapping_paper', 'gift_bags', 'bows_ribbon', 'tape', 'gift_tags', 'boxes', 'tissue_paper', 'cards',
    'postage', 'other')),
  tags text[] not null default '{}',
  occasion text not null default 'christmas' check (occasion in ('christmas', 'birthday', 'custom')),
  occasion_year integer check (occasion_year between 1900 and 2200),
  gift_year integer check (gift_year between 1900 and 2200),
  upcoming_occasion_id uuid,
  retailer_name text,
  retailer_url text,
  source_url text,
  brand text,
  image text,
  images text[] not null default '{}',
  description text,
  notes text,
  selected_options jsonb check (jsonb_typeof(selected_options) = 'object'),
  purchase_date date,
  purchased_by_other boolean not null default false,
  purchased_by_other_name text,
  purchased_by_other_date date,
  -- The name came in through the public family link: it is for the household's owner alone.
  purchased_through_link boolean not null default false,
  ordered boolean not null default false,
  ordered_date date,
  delivered boolean not null default false,
  delivered_date date,
  wrapped boolean not null default false,
  wrapped_date date,
  storage_location text,
  receipt_image text,
  return_by date,
  return_resolved boolean not null default false,
  reminder_date date,
  reminder_note text,
  enrichment_status text check (enrichment_status in ('pending', 'partial', 'failed')),
  enrichment_error text,
  -- Set: only this member sees the gift, not even the household's owner.
  private_owner_user_id uuid references users on delete cascade,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (household_id, id),
  foreign key (household_id, upcoming_occasion_id) references upcoming_occasions (household_id, id),
  check (upcoming_occasion_id is null or occasion = 'custom')
);
create index on items (household_id, created_at desc, id desc);
create index on items (upcoming_occasion_id) where upcoming_occasion_id is not null;
create index on items (household_id) where private_owner_user_id is not null;
create index on items (private_owner_user_id) where private_owner_user_id is not null;
create index on items using hash (image) where image is not null;
create index on items using hash (receipt_image) where receipt_image is not null;

create table item_recipients (
  household_id uuid not null,
  item_id uuid not null,
  room_id uuid not null,
  position integer not null,
  is_primary boolean not null default false,
  primary key (item_id, room_id),
  foreign key (household_id, item_id) references items (household_id, id) on delete cascade,
  foreign key (household_id, room_id) references rooms (household_id, id) on delete cascade
);
create index on item_recipients (room_id);
create unique index on item_recipients (item_id) where is_primary;
