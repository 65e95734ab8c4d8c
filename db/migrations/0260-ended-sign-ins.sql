-- Devices whose sign-in has ended, and with whose account: nobody's once that is deleted. So each learns whether to ask
-- its person to sign in, or to forget them.
alter table deleted_sign_ins rename to ended_sign_ins;
alter table ended_sign_ins add column user_id uuid references users on delete set null;
create index on ended_sign_ins (user_id);

-- Which browser opened a link. If the answer got lost, it may open it again.
alter table link_codes add column opened_by bytea;

-- A guest's sign-in that stayed behind in an account: whoever confirmed its address may be somebody else.
with ended as (
  delete from sign_ins using users
  where users.id = user_id and not is_anonymous and proof is null
  returning key_hash, expires_at, user_id)
insert into ended_sign_ins select * from ended on conflict do nothing;
