import { randomBytes } from 'node:crypto'
import { getRequest } from '@tanstack/react-start/server'
import { countAttempt } from '~/server/auth/attempts'
import { asCaller } from '~/server/database/as-caller'
import { call } from '~/server/database/call'
import type { Query } from '~/server/database/database'
import { service } from '~/server/service'
import type { PlanKind } from '../plans/plan-address'
import type { InvitationInspection, InvitationStatus } from './invitation'
import type { InvitationKind } from './pending-invitations'

declare module '~/server/database/call' {
  interface Answers {
    'access.inspect_share': { status: InvitationStatus; expires_at: string } | null
    'access.take_share': { outcome: string; share: Share | null }
  }
}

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
    const { outcome, share } = await call(query, 'access.take_share', { _token: token })
    // Whoever made the link learns what became of it.
    return {
      outcome: outcome === 'own' && found.status !== 'valid' ? found.status : outcome,
      householdId: share?.household_id ?? undefined,
      ownerUserId: share?.owner_user_id,
      planKind: share?.plan_kind ?? undefined,
      occasionId: share?.occasion_id ?? undefined,
    }
  })
}

interface Share {
  owner_user_id: string
  household_id: string | null
  plan_kind: PlanKind | null
  occasion_id: string | null
}

const inspect = (query: Query, kind: InvitationKind, token: string) =>
  call(query, 'access.inspect_share', { _token: token, _kind: kind })
