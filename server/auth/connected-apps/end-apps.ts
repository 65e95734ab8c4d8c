import type { Query } from '../../database/database'

/** Ends what applications may do for somebody, and what they are still on their way to: all of them, or the one named. */
export async function endApps(query: Query, userId: string, appId?: string) {
  for (const table of ['connected_apps', 'app_requests'])
    await query(`delete from ${table} where user_id = $1 and app_id = coalesce($2, app_id)`, [
      userId,
      appId ?? null,
    ])
}
