import { call } from '../database/call'
import type { Query } from '../database/database'
import { findCaller } from './caller'

/** Brings what a guest has planned on this device into the account that it is now signed in to. */
export async function bringGuest(query: Query, request: Request, accountId: string) {
  const { userId } = await findCaller(query, request)
  if (userId && userId !== accountId)
    await call(query, 'access.bring_guest', { guest: userId, account: accountId })
}
