import type { Database, Query } from './database'

/** Runs the work with the rights of one user, or of a visitor without a sign-in. */
export function asCaller<T>(database: Database, userId: string | null, work: (query: Query) => Promise<T>) {
  return database.asServer(async (query) => {
    await become(query, userId)
    return work(query)
  })
}

/** From here on the transaction has no more than this caller's rights, and no more time than a page would wait. */
export async function become(query: Query, userId: string | null) {
  await query(
    `select set_config('tovera.user_id', $1, true), set_config('role', $2, true),
       set_config('statement_timeout', '10s', true)`,
    [userId ?? '', userId ? 'tovera_member' : 'tovera_visitor'],
  )
}
