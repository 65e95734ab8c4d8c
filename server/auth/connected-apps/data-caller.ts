import type { Query } from '../../database/database'
import type { Settings } from '../../settings'
import { findCaller } from '../caller'
import { hashOf } from '../keys'

/**
 * Who asks for planning data: somebody signed in, or an application that acts for them. Nothing else listens to
 * applications, so none can change how its user signs in.
 */
export async function findDataCaller(
  query: Query,
  request: Request,
  { CONNECTED_APPS }: Settings,
): Promise<{ userId: string | null; isApp?: boolean }> {
  const token = request.headers.get('authorization')?.match(/^Bearer ([\w-]+)$/)?.[1]
  if (!token) return findCaller(query, request)
  const [app] = await query<{ user_id: string }>(
    `select user_id from connected_apps
     where access_hash = $1 and access_expires_at > now() and app_id = any($2)`,
    [hashOf(token), CONNECTED_APPS.map(({ id }) => id)],
  )
  return { userId: app?.user_id ?? null, isApp: true }
}
