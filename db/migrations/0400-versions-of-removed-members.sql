-- They end with the transaction that removes the member, in the order in which others raise them. Deleted on the way,
-- they made two transactions wait for each other.
alter table member_versions drop constraint member_versions_member_id_fkey;
