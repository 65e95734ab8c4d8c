-- Until when the present transaction may go on. A PostgreSQL server sees to that by itself; the embedded database can't
-- be interrupted, so what people ask of tables looks at the clock for every row.
create function access.patience_ends() returns timestamptz
language sql stable as $$
  select now() + nullif(current_setting('tovera.patience', true), '')::interval
$$;

create function access.give_up() returns boolean
language plpgsql as $$
begin
  raise exception using errcode = 'query_canceled', message = 'This took too long.';
end $$;

-- For triggers that run for each of many rows: those after a change run when it no longer looks at the clock itself.
-- What the server does by itself is never given up.
create function access.insist_on_time() returns void
language plpgsql as $$
begin
  if current_setting('role') <> 'none' and clock_timestamp() > access.patience_ends() then
    perform access.give_up();
  end if;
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
