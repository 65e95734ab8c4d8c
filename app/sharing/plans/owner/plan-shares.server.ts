/*
 * Carries out what the owner decides about a plan's shares, by asking database procedures in the
 * caller's name. Input is put in order first, then one procedure is asked, and its answer becomes
 * an outcome with `ok` and, if not, a sentence to show. Invitations also need a token, which goes
 * to the procedure and into the link alike. Errors that are no refusal are thrown on.
 */
import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { isRefusal } from '~/app/core/backend/refused'
import { ask, type Caller } from '~/server/ask'
import { siteOf } from '~/server/auth/return-address'
import { refusalFor } from '~/server/http/refusal'
import { service } from '~/server/service'
import { isId } from '../../access/is-id'
import type { SharingOutcome } from '../../access/share-access'
import { newInvitationToken } from '../../invitations/invitations.server'
import { askedPlan } from '../asked-plan'
import type { PlanAddress, PlanPermission } from '../plan-address'
import { themselvesIn } from './access-choice'
import type { PlanAccess, PlanShareAccess, PlanShareLink, PlanSharePerson } from './plan-shares'

/**
 * Adds the answers of the two reading procedures to the shared `Answers` type, so that `ask` knows
 * what they return.
 */
declare module '~/server/database/call' {
  interface Answers {
    'access.people_i_can_share': PlanSharePerson[]
    'access.access_to_my_plan': PlanShareAccess
  }
}

export const people = async ({ householdId }: PlanAddress, caller: Caller) =>
  isId(householdId) ? ask(caller, 'access.people_i_can_share', { _household_id: householdId }) : []

/**
 * An address that names no plan has two empty lists, in the same form as a real answer, so readers
 * need no case of their own.
 */
export async function access(address: PlanAddress, caller: Caller) {
  const plan = askedPlan(address)
  return plan ? ask(caller, 'access.access_to_my_plan', plan) : { active: [], pending: [] }
}

interface Level {
  permissionLevel: PlanPermission
  fullAccessAcknowledged?: boolean
}

/** Makes the link by which one person joins a plan of the caller's. */
export async function invite(
  share: PlanAddress & PlanAccess & Level & { email: string },
  caller: Caller,
): Promise<PlanShareLink> {
  // Spaces around it and capitals are dropped before the check. The hook brings the address into
  // the same form when it remembers whom a link is for.
  const email = z.email().max(254).safeParse(share.email.trim().toLowerCase())
  if (!email.success) return { ok: false, error: 'Enter the email address they use for Tovera.' }
  if (!isAcknowledged(share)) return notAcknowledged
  const token = newInvitationToken()
  // The link is built inside, after the procedure has agreed, so a refused share never hands out
  // an address.
  return orRefusal(async () => {
    await ask(caller, 'access.share_plan', {
      _household_id: share.householdId,
      _plan_kind: share.planKind,
      _occasion_id: share.scopeId,
      _email: email.data,
      _permission: share.permissionLevel,
      _room_ids: share.roomIds,
      _blind_room_id: themselvesIn(share),
      _token: token,
    })
    return { ok: true, shareUrl: await linkTo(token) }
  })
}

/** A new link for somebody who was invited. The one before ends. */
export async function renew(
  { householdId, inviteId }: { householdId: string; inviteId: string },
  caller: Caller,
): Promise<PlanShareLink> {
  const token = newInvitationToken()
  // A falsy answer means that there was no such invitation left to renew, and then no link is made
  // from the token.
  const renewed = await ask(caller, 'access.renew_plan_invitation', {
    _household_id: householdId,
    _share_id: inviteId,
    _token: token,
  })
  return renewed ? { ok: true, shareUrl: await linkTo(token) } : goneInvitation
}

/**
 * The site comes from the current request and the service's settings, so this works only while a
 * request is being handled.
 */
const linkTo = async (token: string) =>
  `${siteOf(getRequest(), (await service()).settings)}/plan-invite/${token}`

type Collaborator = { householdId: string; collaboratorId: string }

export async function setPermission(share: Collaborator & Level, caller: Caller): Promise<SharingOutcome> {
  // Checked before asking, so full access without the confirmation changes nothing.
  if (!isAcknowledged(share)) return notAcknowledged
  const isSet = await ask(caller, 'access.set_plan_permission', {
    _household_id: share.householdId,
    _share_id: share.collaboratorId,
    _permission: share.permissionLevel,
  })
  return isSet ? { ok: true } : goneAccess
}

export const setPeople = (
  share: Collaborator & Partial<Omit<PlanAccess, 'permissionLevel'>> & { noLongerBlindRoomIds?: string[] },
  caller: Caller,
): Promise<SharingOutcome> =>
  orRefusal(async () => {
    // What the caller left out goes as null, or as an empty list for `_no_longer_blind`. With only
    // `recipientBlindRoomId` given, `_room_ids` is null and `_no_longer_blind` is `[]`.
    const isSet = await ask(caller, 'access.set_plan_people', {
      _household_id: share.householdId,
      _share_id: share.collaboratorId,
      _room_ids: share.roomIds ?? null,
      _blind_room_id: share.recipientBlindRoomId ?? null,
      _no_longer_blind: share.noLongerBlindRoomIds ?? [],
    })
    return isSet ? { ok: true } : goneAccess
  })

/** Ends an invitation, or the access that somebody has. */
export async function end(
  householdId: string,
  id: string,
  { isTaken }: { isTaken: boolean },
  caller: Caller,
): Promise<SharingOutcome> {
  // One procedure ends both kinds; `isTaken` also picks the sentence for when nothing was left to
  // end.
  const isEnded = await ask(caller, 'access.end_plan_share', {
    _household_id: householdId,
    _share_id: id,
    _is_taken: isTaken,
  })
  if (isEnded) return { ok: true }
  return isTaken ? goneAccess : goneInvitation
}

/**
 * `view` passes without a flag, while `full_access` passes only with exactly true, not when the
 * flag is missing.
 */
const isAcknowledged = ({ permissionLevel, fullAccessAcknowledged }: Level) =>
  permissionLevel !== 'full_access' || fullAccessAcknowledged === true

const notAcknowledged = { ok: false, error: 'Confirm first that you want to give full access.' }
const goneInvitation = { ok: false, error: 'This invitation was used or cancelled already.' }
const goneAccess = { ok: false, error: 'This person can’t see the plan any more.' }

/** A rule that says no is an answer, not a failure. */
async function orRefusal<Answer extends SharingOutcome>(work: () => Promise<Answer>) {
  // The `await` matters: if the promise were returned as it is, its rejection would pass by this
  // catch.
  try {
    return await work()
  } catch (error) {
    // The error is translated first and then judged. What isn't a refusal is thrown on as the
    // original error, not as its translation.
    const told = refusalFor(error)
    if (!isRefusal(told)) throw error
    return { ok: false, error: told.message }
  }
}
