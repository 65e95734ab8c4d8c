import type { Database } from '../database/database'

/** Tells the rules of the database who may plan events. Nobody named means everybody with an account. */
export const nameEventAccounts = (database: Database, emails: string[]) =>
  database.asServer(async (query) => {
    // On a full disk, what is known already needn't be saved.
    const known = await query<{ email: string }>('select email from my_event_accounts')
    if (known.length === new Set(emails).size && known.every(({ email }) => emails.includes(email))) return
    await query(
      `with others as (delete from my_event_accounts where email <> all ($1::text[]))
       insert into my_event_accounts select distinct unnest($1::text[]) on conflict do nothing`,
      [emails],
    )
  })
