-- What became of each finished plan, latest first, over the gifts that the caller sees. Money is that of the gifts as
-- they are now, so refunds and corrected prices count, and adds up as on their own pages (budget-summary.ts).
create function api.list_archive_summaries(_household_id uuid) returns jsonb
language sql stable as $$
  -- Looked up by plan: a join would compare every plan with every other.
  with known as materialized (
    select
      (select jsonb_object_agg(plan_id, title) from access.titles_of_finished_plans(_household_id)) as titles,
      (select jsonb_object_agg(plan_id, gifts)
        from (select (plan).id as plan_id, count(*) as gifts from access.waiting_gifts(_household_id) group by 1) plan)
        as waiting
  ), sums as (
    select plan_id, count(*) as gifts, count(*) filter (where not line.bought) as not_bought,
      count(*) filter (where line.bought and access.return_stage(gift) = 'needed') as bought,
      count(*) filter (where ours and paid is null) as unpriced,
      coalesce(sum(paid * quantity) filter (where ours), 0) as purchased,
      coalesce(sum(paid * quantity) filter (
        where ours and (return_resolved or 'return_stage:refunded' = any (tags))), 0) as refunded,
      -- What the caller saved by watching prices.
      coalesce(sum(greatest(baseline_price - coalesce(actual_price, bought_price), 0) * quantity) filter (where ours), 0) as tracked_saving
    from finished_gifts line
    join items gift on gift.id = item_id
    left join price_watches watch on watch.item_id = gift.id and watch.user_id = current_user_id()
    cross join lateral (
      select line.bought and status = 'bought' and not purchased_by_other as ours, coalesce(actual_price, price) as paid) sum
    where gift.household_id = _household_id
    group by plan_id
  )
  select coalesce(jsonb_agg(jsonb_build_object(
    'id', plan.id,
    'title', (select titles from known) -> plan.id::text,
    'dateLabel', finished_on,
    'giftCount', sums.gifts,
    'boughtCount', bought,
    'purchased', purchased,
    'refunded', refunded,
    'netSpent', purchased - refunded,
    'trackedSaving', tracked_saving,
    'unpricedBoughtCount', unpriced,
    'notBoughtCount', not_bought,
    'needsSortingCount', coalesce((select waiting from known) -> plan.id::text, '0'))
    order by finished_on desc, plan.id), '[]')
  from finished_plans plan
  -- None for a plan of which the caller sees no gift.
  join sums on sums.plan_id = plan.id
$$;
