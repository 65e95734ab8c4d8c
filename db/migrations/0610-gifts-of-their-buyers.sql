-- Who added a gift wasn't noted at first. Whoever bought it knows of it, and sees it also while it is for nobody yet.
update items set added_by_user_id = buyer_user_id
from gift_purchases
where item_id = id and added_by_user_id is null;
