-- What a watched gift cost when it was bought. Those bought before keep what their product costs today.
alter table price_watches add column bought_price numeric;
update price_watches watch set bought_price = products.price
from products, items
where products.id = product_id and items.id = item_id and status = 'bought';
