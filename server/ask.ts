import type { Functions } from '~/app/core/backend/contract.gen'
import { asCaller } from './database/as-caller'
import { call, type Named } from './database/call'
import { service } from './service'

export interface Caller {
  userId: string
}

/** What one function of the database answers, asked with the caller's own rights, or with a visitor's. */
export async function ask<Name extends keyof Functions>(
  caller: Caller | null,
  name: Name,
  ...named: Named<Name>
) {
  const { database } = await service()
  return asCaller(database, caller?.userId ?? null, (query) => call(query, name, ...named))
}
