-- Every write gives a row a later revision, also the second one within a transaction.
create function access.renew_revision() returns trigger
language plpgsql as $$
begin
  new.updated_at := greatest(clock_timestamp(), old.updated_at + interval '1 microsecond');
  return new;
end $$;

-- A table has revisions when it has the column for them.
do $$
declare changing text;
begin
  for changing in
    select format('%I', table_name)
    from information_schema.columns
    where table_schema = 'public' and column_name = 'updated_at'
  loop
    execute format(
      'create trigger renew_revision before update on %s for each row execute function access.renew_revision()',
      changing);
  end loop;
end $$;
