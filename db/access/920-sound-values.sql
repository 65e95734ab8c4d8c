-- Days and sums that no page can show, such as "infinity" or a hundred digits, stay out of every table, and so do texts
-- so long that a household full of them could not be read any more. Fields stop at the same lengths: see
-- app/ui/fields/limits.ts. What was stored earlier is left alone until it is changed.
do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as in_table, attname as name, case
      when atttypid = 'numeric'::regtype then format('abs(%1$I) < 1e12 and scale(%1$I) <= 20', attname)
      when atttypid = 'text'::regtype then
        format('char_length(%I) <= %s', attname, case when attname like '%name' then 500 else 5000 end)
      when atttypid = 'text[]'::regtype then
        format('cardinality(%1$I) <= 100 and char_length(array_to_string(%1$I, '''')) <= 20000', attname)
      when attname = 'selected_options' then format('char_length(%I::text) <= 5000', attname)
      else format('%1$I between %2$L and %3$L', attname, '1900-01-01', '2200-12-31')
    end as rule
    from pg_attribute join pg_class on pg_class.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
      and (atttypid in ('date'::regtype, 'timestamptz'::regtype, 'numeric'::regtype)
        -- What shops send is cut as it is read.
        or (atttypid in ('text'::regtype, 'text[]'::regtype) or attname = 'selected_options')
          and relname not in ('shops', 'products', 'offers'))
  loop
    execute format('alter table %s add constraint %I check (%s) not valid',
      place.in_table, place.name || ' is sound', place.rule);
  end loop;
end $$;
