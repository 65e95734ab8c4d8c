-- What somebody calls themselves, if they told us. Looks past the rules: they are known to whom they share with.
create function access.name_of_account(_user_id uuid) returns text
language sql stable security definer set search_path = public, access as $$
  select left(btrim(name), 80)
  from users, lateral (select coalesce(metadata ->> 'full_name', metadata ->> 'name') as name) named
  where id = _user_id and not is_blank(name)
$$;
revoke execute on function access.name_of_account from public;

-- What people who plan something together call each other. Nobody learns an address.
create function access.label_of(_user_id uuid) returns text
language sql stable security definer set search_path = public, access as $$
  select coalesce(name_of_account(id), nullif(split_part(email, '@', 1), ''), 'Somebody') from users where id = _user_id
$$;
revoke execute on function access.label_of from public;
