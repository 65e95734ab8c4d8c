-- Who runs the service: an owner may do all that support staff may. Named by the deployment alone, by command.
create table operators (
  user_id uuid primary key references users on delete cascade,
  role text not null check (role in ('owner', 'support'))
);
