alter table shops drop constraint shops_trade_check;
alter table shops add constraint shops_trade_check check (trade in ('rude', 'adults', 'pets', 'books', 'children'));
