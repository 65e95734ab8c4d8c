-- Whoever looks at who has access to a plan asks for members by their address, and so does the deletion of an account.
create index on household_members (member_email);
