import { z } from 'zod'
import { isRefusal } from '~/app/core/backend/refused'
import { ask, type Caller } from '~/server/ask'
import { refusalFor } from '~/server/http/refusal'
import { type HouseholdRedemption, joinInviteStatusMessage } from '../invitations/invitation'
import { newInvitationToken, takeInvitation } from '../invitations/invitations.server'

declare module '~/server/database/call' {
  interface Answers {
    'access.invite_co_planner': { member_id: string; expires_at: string; kept_from: string[] }
  }
}

interface Invited {
  ok: boolean
  error?: string
  token?: string
  memberId?: string
  expiresAt?: string
  /** The people that stay hidden from whoever is invited. */
  keptFrom?: string[]
}

/** Makes the link by which somebody joins the caller's household. */
export async function invite(householdId: string, address: string, caller: Caller): Promise<Invited> {
  const email = z.email().max(254).safeParse(address.trim().toLowerCase())
  if (!email.success) return { ok: false, error: 'Enter the email address they use for Tovera.' }
  const token = newInvitationToken()
  try {
    const invited = await ask(caller, 'access.invite_co_planner', {
      _household_id: householdId,
      _email: email.data,
      _token: token,
    })
    return {
      ok: true,
      token,
      memberId: invited.member_id,
      expiresAt: invited.expires_at,
      keptFrom: invited.kept_from,
    }
  } catch (error) {
    const told = refusalFor(error)
    if (!isRefusal(told)) throw error
    return { ok: false, error: told.message }
  }
}

/** The address of whoever invites the caller, or null where there is nothing to take. */
export const inviterOf = (token: string, caller: Caller) =>
  ask(caller, 'access.household_inviter', { _token: token })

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
