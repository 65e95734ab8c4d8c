-- What makes up so much of a shop that it speaks for whatever is unclear there: 'pets', or things for adults.
alter table shops add column trade text check (trade in ('rude', 'adults', 'pets', 'children'));

-- What is there says nothing yet of what is only for adults, so the next start reads the feeds again at once.
update feed_reads set daily = false where feed = 'products';
