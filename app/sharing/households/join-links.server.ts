import { z } from 'zod'
import { isRefusal } from '~/app/core/backend/refused'
import { asCaller } from '~/server/database/as-caller'
import { refusalFor } from '~/server/http/refusal'
import { service } from '~/server/service'
import { type HouseholdRedemption, joinInviteStatusMessage } from '../invitations/invitation'
import { newInvitationToken, takeInvitation } from '../invitations/invitations.server'

type Caller = { userId: string }

interface Invited {
  ok: boolean
  error?: string
  token?: string
  memberId?: string
  expiresAt?: string
}

/** Makes the link by which somebody joins the caller's household. */
export async function invite(householdId: string, address: string, caller: Caller): Promise<Invited> {
  const email = z.email().max(254).safeParse(address.trim().toLowerCase())
  if (!email.success) return { ok: false, error: 'Enter the email address they use for Tovera.' }
  const token = newInvitationToken()
  try {
    const { database } = await service()
    const [invited] = await asCaller(database, caller.userId, (query) =>
      query<{ member_id: string; expires_at: string }>(
        `select member_id, to_json(expires_at) as expires_at from access.invite_co_planner($1, $2, $3)`,
        [householdId, email.data, token],
      ),
    )
    return { ok: true, token, memberId: invited?.member_id, expiresAt: invited?.expires_at }
  } catch (error) {
    const told = refusalFor(error)
    if (!isRefusal(told)) throw error
    return { ok: false, error: told.message }
  }
}

/** The address of whoever invites the caller, or null where there is nothing to take. */
export async function inviterOf(token: string, caller: Caller) {
  const { database } = await service()
  const [row] = await asCaller(database, caller.userId, (query) =>
    query<{ inviter: string | null }>('select access.household_inviter($1) as inviter', [token]),
  )
  return row?.inviter ?? null
}

/** Makes the caller a co-planner of the household that a link is about. */
export async function join(token: string, caller: Caller): Promise<HouseholdRedemption> {
  const { outcome, householdId } = await takeInvitation('household', token, caller)
  if (outcome === 'ok') return { ok: true, householdId }
  return { ok: false, code: outcome, error: reasons[outcome] ?? joinInviteStatusMessage(outcome) }
}

const reasons: Record<string, string> = {
  own: 'This invitation is to your own household. Send its link to the person you invited: it still works.',
  email_mismatch:
    'This invitation is for another email address. Sign in with the address the household owner invited.',
  not_registered: 'Joining a household needs a registered Tovera account.',
}
