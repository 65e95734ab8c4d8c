/*
 * Reads and ends the connections between a user and outside applications. The database knows only
 * the ids of the apps, and the settings supply their names.
 */
import { endApps } from '~/server/auth/connected-apps/end-apps'
import { service } from '~/server/service'

interface Caller {
  userId: string
}

/** The applications that reach somebody's plans now, each once however often it was connected. */
export async function connectedAppsOf({ userId }: Caller) {
  const { database, settings } = await service()
  const connected = await database.asServer((query) =>
    query<{ app_id: string }>(
      'select distinct app_id from connected_apps where user_id = $1 and expires_at > now()',
      [userId],
    ),
  )
  const ids = new Set(connected.map(({ app_id }) => app_id))
  // Filtering the settings keeps their order and leaves out an app that is connected but no longer
  // configured. An app without a name goes by its id.
  return settings.CONNECTED_APPS.filter(({ id }) => ids.has(id)).map(({ id, name = id }) => ({ id, name }))
}

export async function disconnect(appId: string, { userId }: Caller) {
  const { database } = await service()
  await database.asServer((query) => endApps(query, userId, appId))
}
