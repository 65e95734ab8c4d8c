-- What makes up so much of a shop that it speaks for whatever is unclear there: 'pets', or things for adults.
alter table shops add column trade text check (trade in ('rude', 'adults', 'pets', 'children'));
