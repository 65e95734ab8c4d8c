-- What others bought counts in no sum, also in the shared plans that ended before this was kept.
update shared_plan_archives archive
set gifts = (
  select jsonb_agg(
    gift || jsonb_build_object('boughtByOther', coalesce(purchased_by_other, false)) order by place)
  from jsonb_array_elements(archive.gifts) with ordinality listed (gift, place)
  left join items on id = (gift ->> 'id')::uuid)
where jsonb_array_length(gifts) > 0;
