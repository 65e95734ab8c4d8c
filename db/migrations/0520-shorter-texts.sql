-- Texts, lists and days that go beyond what can be stored from now on are cut to it: otherwise nothing else in their row
-- could be changed. A year typed with two digits meant one of this century.
delete from planning_drafts where char_length(scope) > 5000;

do $$
declare
  -- Nothing may begin with blanks alone.
  blanks constant text = '^[\u0009-\u000d\u0020\u00a0\u1680\u2000-\u200a\u2028\u2029\u202f\u205f\u3000\ufeff]+';
  place record;
begin
  for place in
    select attrelid::regclass as in_table, attname as name, atttypid = 'text'::regtype as is_text,
      atttypid = 'text[]'::regtype as is_list, atttypid in ('date'::regtype, 'timestamptz'::regtype) as is_day,
      atttypid::regtype as type, case when attname like '%name' then 500 else 5000 end as longest
    from pg_attribute join pg_class on pg_class.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
      and (atttypid in ('text'::regtype, 'text[]'::regtype, 'date'::regtype, 'timestamptz'::regtype)
        or attname = 'selected_options')
      and relname not in ('shops', 'products', 'offers', 'applied_scripts')
  loop
    if place.is_text then
      execute format(
        'update %1$s set %2$I = btrim(left(regexp_replace(%2$I, %3$L, ''''), %4$s)) where char_length(%2$I) > %4$s',
        place.in_table, place.name, blanks, place.longest);
    elsif place.is_list then
      execute format(
        'update %1$s set %2$I = array(
           select entry
           from (
             select entry, place, sum(char_length(entry)) over (order by place) as so_far
             from unnest(%2$I) with ordinality listed (entry, place)) counted
           where place <= 100 and so_far <= 20000
           order by place)
         where cardinality(%2$I) > 100 or char_length(array_to_string(%2$I, '''')) > 20000',
        place.in_table, place.name);
    elsif place.is_day then
      execute format(
        'update %1$s set %2$I = case
           when %2$I between ''0001-01-01'' and ''0099-12-31'' then %2$I + interval ''2000 years''
           else least(greatest(%2$I, ''1900-01-01''), ''2200-12-31'') end
         where %2$I not between ''1900-01-01'' and ''2200-12-31''',
        place.in_table, place.name);
    else
      execute format('update %1$s set %2$I = ''{}'' where char_length(%2$I::text) > 5000',
        place.in_table, place.name);
    end if;
  end loop;
end $$;
