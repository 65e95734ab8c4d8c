/*
 * Reads shared plans and their archives, ends access to them and handles their invitations, mostly
 * through named database queries asked for the caller. Addresses and ids are checked first, and
 * one that names nothing leads to no query. What the database returns is then completed: totals
 * are computed here, and photo addresses are added to the gifts of a current plan.
 */
import { ask, type Caller } from '~/server/ask'
import { isId } from '../access/is-id'
import type { SharingOutcome } from '../access/share-access'
import { withPhotoAddresses } from '../access/shared-photos.server'
import type { PlanInvitation } from '../invitations/invitation'
import { inspectInvitation, takeInvitation } from '../invitations/invitations.server'
import { askedPlan } from './asked-plan'
import type { PlanAddress } from './plan-address'
import type {
  SharedPlanArchiveAnswer,
  SharedPlanArchiveSnapshot,
  SharedPlanArchiveSummary,
} from './plan-archives'
import { sumsOfPlan } from './plan-sums'
import type {
  PlanCollaborationSummary,
  SharedPlanAnswer,
  SharedPlanAwarenessContext,
  SharedPlanGift,
  SharedPlanSnapshot,
} from './shared-plan'

/**
 * Adds the answer types of the queries used here to the shared interface. A declaration checks
 * nothing at run time, so when a query changes its answer, its type has to be changed here by
 * hand.
 */
declare module '~/server/database/call' {
  interface Answers {
    'access.plans_shared_with_me': PlanCollaborationSummary[]
    'access.read_shared_plan': { version: string; plan: Shown } | null
    'access.shared_plan_awareness': SharedPlanAwarenessContext | null
    'access.offered_plan': Partial<PlanInvitation> | null
    'access.list_my_plan_archives': SharedPlanArchiveSummary[]
    'access.my_plan_archive': Omit<SharedPlanArchiveSnapshot, 'plannedTotal' | 'actualTotal'> | null
  }
}

export const sharedWithMe = (caller: Caller) => ask(caller, 'access.plans_shared_with_me')

/**
 * The plan as the database returns it: still without the two totals, which `show` computes, and
 * with a photo id on each gift, from which the photo addresses are made.
 */
type Shown = Omit<SharedPlanSnapshot, 'plannedTotal' | 'actualTotal'> & {
  gifts: (SharedPlanGift & { photoId: string | null; boughtByOther: boolean })[]
}

/** A plan as the caller may see it, if they may. */
export async function show(address: PlanAddress, caller: Caller): Promise<SharedPlanAnswer> {
  // An address that names no plan skips the query and gets the same answer as a plan that the
  // database withholds, so the reader isn't told which it was.
  const plan = askedPlan(address)
  const read = plan && (await ask(caller, 'access.read_shared_plan', plan))
  if (!read) return { ok: false, error: 'This plan is not shared with you any more.' }
  const { version, plan: shown } = read
  const gifts = await withPhotoAddresses(shown.gifts)
  // Last year's Christmas cost this one nothing.
  const counted = shown.gifts.filter((gift) => shown.planKind === 'occasion' || !gift.isOnlyToReturn)
  // The order of the spreads matters: `gifts` comes last so that the list with photo addresses
  // replaces the one in `shown`. The totals cover fewer gifts than are sent: if one of three gifts
  // in a birthdays plan is only to return, two are summed and all three are listed.
  return { ok: true, version, snapshot: { ...shown, ...sumsOfPlan(counted), gifts } }
}

export async function awareness(address: PlanAddress, caller: Caller): Promise<SharedPlanAwarenessContext> {
  const plan = askedPlan(address)
  const context = plan && (await ask(caller, 'access.shared_plan_awareness', plan))
  // A missing context and an address that names no plan both become a plain `ok: false`.
  return context ? { ...context, ok: true } : { ok: false }
}

/** Ends the caller's own access. It may have ended before. */
export async function leave(address: PlanAddress, caller: Caller): Promise<SharingOutcome> {
  const plan = askedPlan(address)
  // Having nothing to leave counts as success, so a repeated call does no harm. A failing query
  // rejects, and then no `ok` is returned.
  if (plan) await ask(caller, 'access.leave_shared_plan', plan)
  return { ok: true }
}

/** What an invitation offers, to whoever holds its link. */
export async function inspect(token: string): Promise<PlanInvitation> {
  const found = await inspectInvitation('plan', token)
  // Any other status goes back as it was found. For a valid invitation the offer is asked for
  // without a caller, so the token is all that the query has to go by; if it answers null, the
  // spread adds nothing.
  if (found.status !== 'valid') return found
  return { ...found, ...(await ask(null, 'access.offered_plan', { _token: token })) }
}

/** Gives the caller the access that an invitation offers. */
export async function join(token: string, caller: Caller): Promise<SharingOutcome & Partial<PlanAddress>> {
  const { outcome, householdId, planKind, occasionId } = await takeInvitation('plan', token, caller)
  // An invitation without an occasion gives a `scopeId` of null, never undefined.
  if (outcome === 'ok') return { ok: true, householdId, planKind, scopeId: occasionId ?? null }
  return { ok: false, code: outcome, error: unopened[outcome] ?? 'This invitation is no longer available.' }
}

/**
 * Texts for the outcomes that the reader can do something about. An outcome that isn't listed gets
 * the general sentence in `join`, and its code is returned in either case.
 */
const unopened: Record<string, string> = {
  own: 'This invitation is to your own plan. Send its link to the person you invited: it still works.',
  not_registered: 'Joining a shared plan needs a registered Tovera account.',
  email_mismatch: 'Sign in with the invited email address.',
}

export const archives = async (householdId: string, caller: Caller) =>
  isId(householdId) ? ask(caller, 'access.list_my_plan_archives', { _household_id: householdId }) : []

export async function archive(
  householdId: string,
  archiveKey: string,
  caller: Caller,
): Promise<SharedPlanArchiveAnswer> {
  // Becomes false for a malformed id and null when the database returns no archive, and both are
  // answered with `ok: false`. The totals are summed over all gifts of the archive.
  const snapshot =
    isId(householdId) &&
    isId(archiveKey) &&
    (await ask(caller, 'access.my_plan_archive', { _household_id: householdId, _plan_id: archiveKey }))
  return snapshot ? { ok: true, snapshot: { ...snapshot, ...sumsOfPlan(snapshot.gifts) } } : { ok: false }
}
