-- Wishlists and occasions are shared read-only, by links for one account each. Here a wishlist goes by the id of its
-- owner, an occasion by its own.

-- Who can look at something of mine, and which links to it are still unused.
create function access.viewers_of_mine(_kind text, _shared_id uuid) returns json
language sql stable security definer set search_path = public, access as $$
  select json_build_object(
    'viewers', coalesce(json_agg(json_build_object(
      'viewerUserId', viewer.id,
      'viewerLabel', coalesce(name_of_account(viewer.id), viewer.email),
      'grantedAt', granted_at) order by granted_at, share.id) filter (where viewer.id is not null), '[]'),
    'pendingInvites', coalesce(json_agg(json_build_object(
      'inviteId', share.id,
      'expiresAt', expires_at) order by expires_at, share.id) filter (where viewer.id is null), '[]'))
  from shares share
  left join users viewer on viewer.id = share.user_id
  where kind = _kind and owner_user_id = current_user_id() and coalesce(occasion_id, owner_user_id) = _shared_id
    and (user_id is not null or expires_at > now())
$$;

-- Ends what somebody can look at: its owner does, or they do themselves.
create function access.end_viewing(_kind text, _shared_id uuid, _viewer_user_id uuid) returns void
language sql security definer set search_path = public, access as $$
  delete from shares
  where kind = _kind and user_id = _viewer_user_id and coalesce(occasion_id, owner_user_id) = _shared_id
    and current_user_id() in (owner_user_id, user_id)
$$;

-- Answers whether it was still unused. A link that somebody has taken is access, and is ended as such.
create function access.cancel_viewing_link(_kind text, _share_id uuid) returns boolean
language sql security definer set search_path = public, access as $$
  with cancelled as (
    delete from shares
    where id = _share_id and kind = _kind and owner_user_id = current_user_id() and user_id is null
    returning id)
  select exists (select from cancelled)
$$;
