-- What an account may hold, with all its households: far more than any family's plans come to, so that nobody fills the
-- disk, or makes others wait while everything of theirs is read. Counted in characters. A row counts as a thousand at
-- least, so that an ordinary change never needs more room, and a person as ten thousand: most work is done for each of
-- them. An invitation counts as two, and whoever it names as a row. Photos count a twentieth, since only whoever looks at
-- one reads it.
create function access.room_of(account uuid) returns bigint
language sql stable as $$
  select case when is_anonymous then 10000000 else 200000000 end from users where id = account
$$;

-- Refuses what would not fit. What is there already can be read, changed and deleted all the same.
create function access.insist_on_room(account uuid, added bigint, reason text) returns void
language plpgsql as $$
begin
  if access.size_of(account) + added > access.room_of(account) then
    perform access.refuse(reason);
  end if;
end $$;

-- Measuring a large household takes as long as many saves. So few saves do it, the larger the likelier, and note who is
-- full: from then on every one does, until there is room again. Looks past the rules, since others fill a household too.
create function access.look_for_room() returns trigger
language plpgsql security definer set search_path = public, access as $$
declare
  holder uuid;
begin
  if tg_argv[0] = 'household_id' then
    holder := (select owner_user_id from households where id = new.household_id);
  elsif tg_argv[0] = 'room_id' then
    holder := (
      select owner_user_id from rooms join households on households.id = household_id where rooms.id = new.room_id);
  elsif tg_argv[0] = 'tradition_id' then
    holder := (
      select owner_user_id from traditions join households on households.id = household_id
      where traditions.id = new.tradition_id);
  elsif tg_argv[0] = 'owner_user_id' then
    holder := new.owner_user_id;
  else
    holder := new.user_id;
  end if;

  if exists (select from full_accounts where user_id = holder) then
    perform insist_on_room(holder, 0, case when is_registered() then 'no_room' else 'no_room_for_guest' end);
    delete from full_accounts where ctid = any (array(
      select ctid from full_accounts where user_id = holder for update skip locked));
  elsif random() < 100.0 * (weight(new) - case tg_op when 'UPDATE' then weight(old) else 0 end) / room_of(holder)
    and size_of(holder) > room_of(holder)
  then
    -- Whoever holds the account is not waited for: the next save notes it.
    insert into full_accounts select id from users where id = holder for key share skip locked;
  end if;
  return null;
end $$;

do $$
declare
  filled record;
  columns text;
  sums text[];
begin
  for filled in
    select *
    from (values
      ('rooms', 'household_id'), ('items', 'household_id'), ('item_recipients', 'room_id'),
      ('gift_files', 'household_id'), ('upcoming_occasions', 'household_id'), ('birthday_plans', 'household_id'),
      ('birthday_party_expenses', 'household_id'), ('received_gifts', 'household_id'), ('traditions', 'household_id'),
      ('gift_memory_prompt_dismissals', 'household_id'), ('shared_lists', 'household_id'),
      ('plan_gift_suggestions', 'household_id'), ('christmas_settings', 'household_id'),
      ('quick_notes', 'room_id'), ('tradition_occurrences', 'tradition_id'),
      ('personal_wishlist_items', 'user_id'), ('saved_favourites', 'user_id'),
      ('shares', 'owner_user_id'),
      ('my_event_series', 'owner_user_id'), ('my_event_occurrences', 'owner_user_id'),
      ('my_event_ticket_lines', 'owner_user_id'), ('my_event_payments', 'owner_user_id'),
      ('my_event_extra_costs', 'owner_user_id'), ('my_event_links', 'owner_user_id'),
      ('my_event_payday_budgets', 'owner_user_id')) listed (name, belongs_by)
  loop
    select string_agg(format(case
      when atttypid = 'text'::regtype then 'coalesce(octet_length(filled.%I), 0)'
      when atttypid = 'bytea'::regtype then 'octet_length(filled.%I) / 20'
      when attname = 'room_ids' then 'coalesce(cardinality(filled.%I), 0) * 1000'
      else 'coalesce(octet_length(filled.%I::text), 0)' end, attname), ' + ')
    into columns
    from pg_attribute
    where attrelid = filled.name::regclass and attnum > 0 and not attisdropped
      and (atttypid in ('text'::regtype, 'bytea'::regtype, 'jsonb'::regtype) or attndims > 0);
    execute format(
      'create function access.weight(filled %I) returns bigint language sql stable as
       $weight$ select greatest(%s, %s)::bigint $weight$',
      filled.name, case filled.name when 'rooms' then 10000 when 'shares' then 20000 else 1000 end, coalesce(columns, '0'));
    -- What the server does by itself, such as bringing a backup back, it asks about before.
    execute format(
      'create trigger look_for_room after insert on %I for each row
         when (access.current_user_id() is not null and %s) execute function access.look_for_room(%L)',
      filled.name, case filled.name
        -- A gift that goes to others names all its people anew.
        when 'item_recipients' then 'new.position > 4'
        -- Made by whoever looks at a birthday.
        when 'birthday_plans' then 'abs(new.year - extract(year from now())) > 1'
        else 'true'
      end, filled.belongs_by);
    execute format(
      'create trigger look_for_more_room after update on %I for each row
         when (access.weight(new) > access.weight(old) and access.current_user_id() is not null)
         execute function access.look_for_room(%L)',
      filled.name, filled.belongs_by);
    sums := sums || format('(select coalesce(sum(access.weight(%1$I)), 0) from %1$I where %2$I = any (%3$s))',
      filled.name, filled.belongs_by, case filled.belongs_by
        when 'household_id' then 'households'
        when 'room_id' then 'array(select id from rooms where household_id = any (households))'
        when 'tradition_id' then 'array(select id from traditions where household_id = any (households))'
        else 'array[account]'
      end);
  end loop;
  execute format(
    'create function access.size_of(account uuid) returns bigint language plpgsql stable as $size$
     declare
       households constant uuid[] = array(select id from households where owner_user_id = account);
     begin
       return %s;
     end $size$', array_to_string(sums, ' + '));
end $$;

-- Whether the texts of a household fit into one answer, told before any of them is read: putting together all that a
-- full account holds takes gigabytes. A backup file takes a fifth of this.
create function access.fits_one_answer(household uuid) returns boolean
language plpgsql stable security definer set search_path = public, access as $$
begin
  if household in (select my_household_ids()) and 50000000 < (
    select sum(size) from (
      select sum(weight(gift) - 1000) from items gift where household_id = household
      union all select sum(weight(person) - 10000) from rooms person where household_id = household
      union all select sum(weight(gift) - 1000) from received_gifts gift where household_id = household
      union all select sum(weight(plan) - 1000) from birthday_plans plan where household_id = household
      union all select sum(weight(expense) - 1000) from birthday_party_expenses expense where household_id = household
      union all select sum(weight(tradition) - 1000) from traditions tradition where household_id = household
    ) texts (size))
  then
    raise exception using errcode = 'program_limit_exceeded', message = 'This is too much for one answer.';
  end if;
  return true;
end $$;
