-- With the price beside their order, the best gifts within a budget are found without reading those outside it.
drop index products_rank_id_idx;
create index on products (rank desc, id, price) where rank is not null;
