-- Procedures are for people who are signed in. One that answers visitors too grants them that by name.
revoke execute on all functions in schema api from public;
grant execute on all functions in schema api to tovera_member;
