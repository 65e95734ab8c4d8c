-- Days that no page can show are brought within what can be stored from now on: otherwise nothing else in their row could
-- be changed. A year typed with two digits meant one of this century.
do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as in_table, attname as name
    from pg_attribute join pg_class on pg_class.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
      and atttypid in ('date'::regtype, 'timestamptz'::regtype) and relname <> 'applied_scripts'
  loop
    execute format(
      'update %1$s set %2$I = case
         when %2$I between ''0001-01-01'' and ''0099-12-31'' then %2$I + interval ''2000 years''
         else least(greatest(%2$I, ''1900-01-01''), ''2200-12-31'') end
       where %2$I not between ''1900-01-01'' and ''2200-12-31''',
      place.in_table, place.name);
  end loop;
end $$;
