-- Days and sums that no page can show, such as "infinity" or a hundred digits, stay out of every table. What was stored
-- earlier is left alone until it is changed.
do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as in_table, attname as name, case
      when atttypid = 'numeric'::regtype then format('abs(%1$I) < 1e12 and scale(%1$I) <= 20', attname)
      else format('%1$I between %2$L and %3$L', attname, '1900-01-01', '2200-12-31')
    end as rule
    from pg_attribute join pg_class on pg_class.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
      and atttypid in ('date'::regtype, 'timestamptz'::regtype, 'numeric'::regtype)
  loop
    execute format('alter table %s add constraint %I check (%s) not valid',
      place.in_table, place.name || ' is sound', place.rule);
  end loop;
end $$;
