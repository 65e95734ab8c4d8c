import type { Query } from '../../database/database'

/** Ends what applications may do for somebody, and what they are still on their way to: all of them, or the one named. */
export async function endApps(query: Query, userId: string, appId?: string) {
  // Requests first: one may just be turning into access.
  for (const table of ['app_requests', 'connected_apps'])
    await query(`delete from ${table} where user_id = $1 and app_id = coalesce($2, app_id)`, [
      userId,
      appId ?? null,
    ])
}
