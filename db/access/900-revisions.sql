-- Every write gives a row a later revision, also the second one within a transaction.
create function access.renew_revision() returns trigger
language plpgsql as $$
begin
  new.updated_at := greatest(clock_timestamp(), old.updated_at + interval '1 microsecond');
  return new;
end $$;

do $$
declare changing text;
begin
  foreach changing in array array[
    'households', 'profiles', 'christmas_settings', 'birthday_settings', 'rooms', 'items', 'upcoming_occasions',
    'quick_notes']
  loop
    execute format(
      'create trigger renew_revision before update on %I for each row execute function access.renew_revision()',
      changing);
  end loop;
end $$;
