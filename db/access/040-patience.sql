-- Until when the present transaction may go on. A PostgreSQL server sees to that by itself; the embedded database can't
-- be interrupted, so what people ask of tables looks at the clock for every row.
create function access.patience_ends() returns timestamptz
language sql stable as $$
  select now() + current_setting('tovera.patience', true)::interval
$$;

create function access.give_up() returns boolean
language plpgsql as $$
begin
  raise exception using errcode = 'query_canceled', message = 'This took too long.';
end $$;

-- An answer that is whole and small enough to be sent.
create function access.sendable(answer text) returns text
language plpgsql immutable as $$
begin
  if octet_length(answer) > 10000000 then
    raise exception using errcode = 'program_limit_exceeded', message = 'This is too much for one answer.';
  end if;
  return answer;
end $$;
