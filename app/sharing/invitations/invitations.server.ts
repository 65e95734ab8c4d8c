import { randomBytes } from 'node:crypto'
import { getRequest } from '@tanstack/react-start/server'
import { countAttempt } from '~/server/auth/attempts'
import { asCaller } from '~/server/database/as-caller'
import type { Query } from '~/server/database/database'
import { service } from '~/server/service'
import type { PlanKind } from '../plans/plan-address'
import type { InvitationInspection, InvitationStatus } from './invitation'
import type { InvitationKind } from './pending-invitations'

/** 64 characters that nobody guesses. The database keeps their hash only. */
export const newInvitationToken = () => randomBytes(32).toString('hex')

/** What an invitation says to whoever holds its link, signed in or not. Never uses it up. */
export async function inspectInvitation(kind: InvitationKind, token: string): Promise<InvitationInspection> {
  const tovera = await service()
  await countAttempt(getRequest(), tovera, 'invitation')
  const found = await asCaller(tovera.database, null, (query) => inspect(query, kind, token))
  return found ? { status: found.status, expiresAt: found.expires_at } : { status: 'invalid' }
}

/** Takes an invitation of this kind for somebody, and says what came of it. */
export async function takeInvitation(kind: InvitationKind, token: string, caller: { userId: string }) {
  const { database } = await service()
  return asCaller(database, caller.userId, async (query) => {
    // One of another kind has a page of its own, which says what taking it means.
    const found = await inspect(query, kind, token)
    if (!found) return { outcome: 'invalid' }
    const [taken] = await query<Taken>('select outcome, (share).* from access.take_share($1)', [token])
    // Whoever made the link learns what became of it.
    const outcome = taken?.outcome === 'own' && found.status !== 'valid' ? found.status : taken?.outcome
    return {
      outcome: outcome ?? 'invalid',
      householdId: taken?.household_id ?? undefined,
      ownerUserId: taken?.owner_user_id,
      planKind: taken?.plan_kind ?? undefined,
      occasionId: taken?.occasion_id ?? undefined,
    }
  })
}

interface Taken {
  outcome: string
  owner_user_id: string
  household_id: string | null
  plan_kind: PlanKind | null
  occasion_id: string | null
}

async function inspect(query: Query, kind: InvitationKind, token: string) {
  const [found] = await query<{ status: InvitationStatus; expires_at: string }>(
    'select status, to_json(expires_at) as expires_at from access.inspect_share($1, $2)',
    [token, kind],
  )
  return found
}
