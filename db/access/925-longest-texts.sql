-- Texts have an end, or a household full of them could not be read any more. Fields stop at the same lengths: see
-- app/ui/fields/limits.ts. A text from before there were limits keeps its length, and can be changed as long as it doesn't
-- grow. A gift may repeat the long text of another one, or join its notes. Whatever comes along whole from elsewhere
-- keeps its texts, too, once `keep_long_texts` was called.
create function access.refuse_long_text() returns trigger
language plpgsql as $$
begin
  if current_setting('tovera.long_texts', true) = 'kept' then
    return null;
  end if;
  if tg_table_name = 'items' then
    -- It is planned again, or takes the place of another one, whose notes come after its own.
    if starts_with(new.notes, old.notes || e'\n\n') and char_length(new.notes) <= 20000 or exists (
      select from items
      where household_id = new.household_id and id <> new.id and (
        char_length(new.name) > 500 and name = new.name
        or char_length(new.description) > 5000 and description = new.description
        or char_length(new.notes) > 5000 and notes = new.notes))
    then
      return null;
    end if;
  end if;
  raise exception using errcode = 'check_violation', message = 'A text is longer than what can be stored.';
end $$;

-- For the rest of the transaction.
create function access.keep_long_texts() returns void
language sql as $$
  select set_config('tovera.long_texts', 'kept', true)
$$;

do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as in_table,
      string_agg(format(size || ' > ' || longest, 'new'), ' or ') as is_long,
      string_agg(
        format(size || ' > ' || longest, 'new') || ' and '
          || format(size, 'new') || ' > coalesce(' || format(size, 'old') || ', 0)',
        ' or ') as has_grown
    from pg_attribute
    join pg_class on pg_class.oid = attrelid
    cross join lateral (
      select format('char_length(%%1$s.%I)', attname), case when attname like '%name' then 500 else 5000 end
      where atttypid = 'text'::regtype
      union all
      select format('char_length(%%1$s.%I::text)', attname), 5000 where attname = 'selected_options'
      union all
      select format('char_length(array_to_string(%%1$s.%I, ''''))', attname), 20000 where atttypid = 'text[]'::regtype
      union all
      select format('cardinality(%%1$s.%I)', attname), 100 where atttypid = 'text[]'::regtype) measured (size, longest)
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attnum > 0
      -- What shops send is cut as it is read.
      and relname not in ('shops', 'products', 'offers')
    group by attrelid
  loop
    execute format(
      'create trigger refuse_long_text after insert on %s
       for each row when (%s) execute function access.refuse_long_text()',
      place.in_table, place.is_long);
    execute format(
      'create trigger refuse_longer_text after update on %s
       for each row when (%s) execute function access.refuse_long_text()',
      place.in_table, place.has_grown);
  end loop;
end $$;
