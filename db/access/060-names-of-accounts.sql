-- What somebody calls themselves, if they told us. Looks past the rules: they are known to whom they share with.
create function access.name_of_account(_user_id uuid) returns text
language sql stable security definer set search_path = public, access as $$
  select left(btrim(name), 80)
  from users, lateral (select coalesce(metadata ->> 'full_name', metadata ->> 'name') as name) named
  where id = _user_id and not is_blank(name)
$$;
revoke execute on function access.name_of_account from public;
