alter table support_requests enable row level security;
create policy "support staff answer what people ask" on support_requests to tovera_member
  using ((select access.is_support()));
grant select, update (status) on support_requests to tovera_member;

alter table privacy_requests enable row level security;
create policy "the owner answers privacy requests" on privacy_requests to tovera_member
  using ((select access.is_owner()));
grant select, update (acknowledged_at, closed_at) on privacy_requests to tovera_member;

-- What is settled is kept for another year, in case its sender comes back to it.
create function access.forget_settled_enquiries(at timestamptz) returns void
language sql as $$
  delete from support_requests where status in ('resolved', 'closed') and updated_at <= at - interval '1 year';
  delete from privacy_requests where closed_at <= at - interval '1 year';
$$;
