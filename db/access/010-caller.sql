grant usage on schema public, access, api to tovera_member, tovera_visitor;

-- Who asks: set by the server for one transaction, null for a visitor without a sign-in.
create function access.current_user_id() returns uuid
language sql stable as $$
  select nullif(current_setting('tovera.user_id', true), '')::uuid
$$;

-- Nothing can be saved on a full disk. What people read then has to do without whatever it would note on the way.
create function access.only_reads() returns boolean
language sql stable as $$
  select current_setting('transaction_read_only')::boolean
$$;

-- Guests use the planner like anyone; sharing, wishlists and invitations ask for a registered account.
create function access.is_registered() returns boolean
language sql stable security definer set search_path = public, access as $$
  select exists (select from users where id = current_user_id() and not is_anonymous)
$$;
