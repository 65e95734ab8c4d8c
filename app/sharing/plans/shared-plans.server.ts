import { ask, type Caller, isId } from '../access/ask.server'
import type { SharingOutcome } from '../access/share-access'
import { withPhotoAddresses } from '../access/shared-photos.server'
import type { PlanInvitation } from '../invitations/invitation'
import { inspectInvitation, takeInvitation } from '../invitations/invitations.server'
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

export const sharedWithMe = (caller: Caller) =>
  ask<PlanCollaborationSummary[]>(caller, 'access.plans_shared_with_me()')

type Shown = Omit<SharedPlanSnapshot, 'plannedTotal' | 'actualTotal'> & {
  gifts: (SharedPlanGift & { photoId: string | null; boughtByOther: boolean })[]
}

/** A plan as the caller may see it, if they may. */
export async function show(address: PlanAddress, caller: Caller): Promise<SharedPlanAnswer> {
  const shown = await askAbout<Shown>('access.shared_plan', address, caller)
  if (!shown) return { ok: false, error: 'This plan is not shared with you any more.' }
  const gifts = await withPhotoAddresses(shown.gifts)
  return { ok: true, snapshot: { ...shown, ...sumsOfPlan(shown.gifts), gifts } }
}

export async function awareness(address: PlanAddress, caller: Caller): Promise<SharedPlanAwarenessContext> {
  const context = await askAbout<SharedPlanAwarenessContext>('access.shared_plan_awareness', address, caller)
  return context ? { ...context, ok: true } : { ok: false }
}

/** Ends the caller's own access. It may have ended before. */
export async function leave(address: PlanAddress, caller: Caller): Promise<SharingOutcome> {
  await askAbout('access.leave_shared_plan', address, caller)
  return { ok: true }
}

/** What a function of the database answers about a plan: nothing where the address names none. */
async function askAbout<Answer>(
  name: string,
  { householdId, planKind, scopeId }: PlanAddress,
  caller: Caller,
) {
  if (!isId(householdId) || (scopeId && !isId(scopeId))) return null
  return ask<Answer | null>(caller, `${name}($1, $2, $3)`, householdId, planKind, scopeId)
}

/** What an invitation offers, to whoever holds its link. */
export async function inspect(token: string): Promise<PlanInvitation> {
  const found = await inspectInvitation('plan', token)
  if (found.status !== 'valid') return found
  return { ...found, ...(await ask<Partial<PlanInvitation> | null>(null, 'access.offered_plan($1)', token)) }
}

/** Gives the caller the access that an invitation offers. */
export async function join(token: string, caller: Caller): Promise<SharingOutcome & Partial<PlanAddress>> {
  const { outcome, householdId, planKind, occasionId } = await takeInvitation('plan', token, caller)
  if (outcome === 'ok') return { ok: true, householdId, planKind, scopeId: occasionId ?? null }
  return { ok: false, code: outcome, error: unopened[outcome] ?? 'This invitation is no longer available.' }
}

const unopened: Record<string, string> = {
  own: 'This invitation is to your own plan. Send its link to the person you invited: it still works.',
  not_registered: 'Joining a shared plan needs a registered Tovera account.',
  email_mismatch: 'Sign in with the invited email address.',
}

export const archives = async (householdId: string, caller: Caller) =>
  isId(householdId)
    ? ask<SharedPlanArchiveSummary[]>(caller, 'access.list_my_plan_archives($1)', householdId)
    : []

export async function archive(
  householdId: string,
  archiveKey: string,
  caller: Caller,
): Promise<SharedPlanArchiveAnswer> {
  const snapshot =
    isId(householdId) &&
    isId(archiveKey) &&
    (await ask<Omit<SharedPlanArchiveSnapshot, 'plannedTotal' | 'actualTotal'> | null>(
      caller,
      'access.my_plan_archive($1, $2)',
      householdId,
      archiveKey,
    ))
  return snapshot ? { ok: true, snapshot: { ...snapshot, ...sumsOfPlan(snapshot.gifts) } } : { ok: false }
}
