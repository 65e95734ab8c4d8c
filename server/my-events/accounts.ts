import type { Database } from '../database/database'

/** Tells the rules of the database who may plan events. Nobody named means everybody with an account. */
export const nameEventAccounts = (database: Database, emails: string[]) =>
  database.asServer((query) =>
    query(
      `with others as (delete from my_event_accounts where email <> all ($1::text[]))
       insert into my_event_accounts select distinct unnest($1::text[]) on conflict do nothing`,
      [emails],
    ),
  )
