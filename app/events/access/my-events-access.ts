import { call } from '~/app/core/backend/data'

export type MyEventsAccess = 'enabled' | 'denied' | 'unavailable'

/** Whether this account plans events here. Guests never do, so nobody is asked for them. */
export async function getMyEventsAccess(
  isPermanent: boolean,
  { checkPilotAccess } = { checkPilotAccess: () => call('my_events_is_enabled') },
): Promise<MyEventsAccess> {
  if (!isPermanent) return 'denied'
  const enabled = await checkPilotAccess().catch(() => undefined)
  if (typeof enabled !== 'boolean') return 'unavailable'
  return enabled ? 'enabled' : 'denied'
}
