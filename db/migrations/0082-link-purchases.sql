-- Which press of "I've bought this" bought a gift. When its answer gets lost it is sent again, and is the same one.
create table link_purchases (
  item_id uuid primary key references items on delete cascade,
  claim_id uuid not null
);
