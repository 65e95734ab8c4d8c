-- Looks past the rules: nobody reads who the operators are.
create function access.is_owner() returns boolean
language sql stable security definer set search_path = public, access as $$
  select exists (select from operators where user_id = current_user_id() and role = 'owner')
$$;

create function access.is_support() returns boolean
language sql stable security definer set search_path = public, access as $$
  select exists (select from operators where user_id = current_user_id())
$$;
