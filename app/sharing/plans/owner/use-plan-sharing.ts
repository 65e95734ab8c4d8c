/*
 * Holds the state behind the share panel: the lists of people and access, the link made last, and
 * the actions that change them. Inviting, renewing and changing go through `attempt`, which runs
 * the work under `once` and reads the lists again; cancelling and revoking go through `end`.
 * Server answers that say no are turned into thrown refusals by `insist`, so each action has a
 * single way to fail. After a change the lists come from the server, not from a guess made here.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { isRefusal, refused } from '~/app/core/backend/refused'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { resultOf } from '~/app/planning/saving/save-result'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import type { SharingOutcome } from '../../access/share-access'
import type { PlanAddress } from '../plan-address'
import { type AccessChoice, touchedSince } from './access-choice'
import { type PendingPlanInvite, type PlanCollaborator, planSharingQuery } from './plan-shares'

/**
 * Imported when an action first needs it. The actions await this inside their work, so a failed
 * import is handled like a failed call.
 */
const server = () => import('./plan-shares.functions')

/**
 * Taken from the hook itself, so the parts of the panel that receive it follow whatever it
 * returns.
 */
export type PlanSharing = ReturnType<typeof usePlanSharing>

/** Who can see a plan of mine, read whenever the panel opens, and all that can be changed about it. */
export function usePlanSharing(address: PlanAddress, isOpen: boolean) {
  const queryClient = useQueryClient()
  const query = planSharingQuery(address, isOpen)
  const { data, dataUpdatedAt, error, isFetching, isPaused, refetch } = useQuery(query)
  const [isBusy, once] = useOnce()
  // `madeAt` is compared with the time of the last reading, since lists older than the link can't
  // know its invitation. A link made at 1000 stays with lists from 900; lists from 1200 without
  // that email hide it.
  const [link, setLink] = useState<{ address: string; email: string; madeAt: number } | null>(null)
  const { householdId } = address

  // Depends on the error object, so the same failure is told once and not on each render.
  useEffect(() => {
    if (error) toast.error("Couldn't load plan sharing", { description: describeRecoveryAction(error) })
  }, [error])

  const showLink = (address: string, email: string) =>
    setLink({ address, email: email.trim().toLowerCase(), madeAt: Date.now() })
  // It opens nothing any more once it was used.
  const isUsed =
    !!link && dataUpdatedAt > link.madeAt && !data?.pending.some(({ email }) => email === link.email)

  // Resolves once the lists on show have been read again, so whoever awaits it goes on with fresh
  // ones.
  const reload = () => queryClient.invalidateQueries({ queryKey: query.queryKey })

  /** Reads the lists anew once there is an answer. Without one, a form tries again by itself. */
  const attempt = (work: () => Promise<void>, done: string) =>
    once(async () => {
      const result = await resultOf(work)
      // A refusal reloads as well, because it often means that the lists on show are out of date.
      // Waiting here puts the success message after the new lists.
      if (result.ok || result.why !== 'unconfirmed') await reload()
      if (result.ok) toast.success(done)
      return result
    })

  /** Answers whether it worked. */
  async function run(work: () => Promise<void>, done: string, failed: string) {
    // There may be no result at all; then nothing is told, and the answer is false.
    const result = await attempt(work, done)
    if (result?.ok === false) {
      tellFailedChange(failed, result.error)
      // It may have happened all the same.
      if (result.why === 'unconfirmed') await reload()
    }
    return !!result?.ok
  }

  async function end(work: () => Promise<SharingOutcome>, failed: string) {
    try {
      // `insist` throws an outcome that isn't ok, so refusals and broken calls meet in the same
      // catch. Only a refusal is shown in its own words.
      insist(await work(), failed)
    } catch (error) {
      if (isRefusal(error)) toast.error(error.message)
      else tellFailedChange(failed, error)
    }
    // Runs after success and failure alike, because a call that failed may still have ended the
    // share.
    await reload()
  }

  return {
    people: data?.people ?? [],
    /** There is nobody yet whose gifts could be shared. */
    hasNobody: data?.people.length === 0,
    /** Nothing is known of who sees the plan. */
    isUnreachable: !data && (!!error || isPaused),
    tryAgain: refetch,
    collaborators: data?.active ?? [],
    pending: data?.pending ?? [],
    isLoading: isFetching,
    isBusy,
    link: isUsed ? null : link,
    /** Leaves it to the form to say why that failed. Another invitation for the same address replaces theirs. */
    invite: (email: string, { isAcknowledged, blindRoomIds, ...choice }: AccessChoice) =>
      attempt(async () => {
        const { createPlanShareInvite } = await server()
        // The form keeps a list of blind rooms, but an invitation takes one: `['r1']` sends `r1`,
        // and an empty list sends null.
        const made = insist(
          await createPlanShareInvite({
            data: {
              ...address,
              email,
              ...choice,
              recipientBlindRoomId: blindRoomIds[0] ?? null,
              ...acknowledged(choice, isAcknowledged),
            },
          }),
          "Couldn't create the invitation.",
        )
        if (made.shareUrl) showLink(made.shareUrl, email)
      }, 'Invitation ready'),
    renew: ({ id: inviteId, email }: PendingPlanInvite) =>
      run(
        async () => {
          const { refreshPlanShareInvite } = await server()
          // The email comes from the pending invitation, as the server answers with the address of
          // the link only.
          const made = insist(
            await refreshPlanShareInvite({ data: { householdId, inviteId } }),
            "Couldn't create a fresh link.",
          )
          if (made.shareUrl) showLink(made.shareUrl, email)
        },
        'Fresh invitation link ready',
        "Couldn't refresh that invitation",
      ),
    cancel: ({ id: inviteId, email }: PendingPlanInvite) =>
      end(async () => {
        const { cancelPlanCollaborationInvite } = await server()
        // The outcome is looked at before `end` judges it, so a refused cancel leaves the link
        // where it is.
        const outcome = await cancelPlanCollaborationInvite({ data: { householdId, inviteId } })
        // The link on show opens nothing any more.
        if (outcome.ok) setLink((shown) => (shown?.email === email ? null : shown))
        return outcome
      }, "Couldn't cancel that invitation."),
    change: (
      { id: collaboratorId }: PlanCollaborator,
      known: readonly AccessChoice[],
      choice: AccessChoice,
    ) =>
      run(
        async () => {
          const { updatePlanCollaboratorPeople, updatePlanCollaboratorPermission } = await server()
          const collaborator = { householdId, collaboratorId }
          // Only what differs from the known choices is sent. The level goes first, then the
          // people one call after another; a refusal throws, so the steps behind it don't run,
          // while those before it stay made.
          const { permissionLevel, isAcknowledged, people } = touchedSince(known, choice)
          if (permissionLevel)
            insist(
              await updatePlanCollaboratorPermission({
                data: { ...collaborator, permissionLevel, ...acknowledged(choice, isAcknowledged) },
              }),
              "Couldn't update that permission.",
            )
          for (const touched of people)
            insist(
              await updatePlanCollaboratorPeople({ data: { ...collaborator, ...touched } }),
              "Couldn't update shared people.",
            )
        },
        'Collaboration access updated',
        "Couldn't update collaboration access",
      ),
    revoke: ({ id: collaboratorId }: PlanCollaborator) =>
      end(async () => {
        const { revokePlanCollaborator } = await server()
        return revokePlanCollaborator({ data: { householdId, collaboratorId } })
      }, "Couldn't remove access."),
  }
}

/**
 * Spreading false adds nothing, so `view` sends no acknowledgement at all, and `full_access` sends
 * the flag as it was ticked.
 */
const acknowledged = ({ permissionLevel }: Pick<AccessChoice, 'permissionLevel'>, isAcknowledged: boolean) =>
  permissionLevel === 'full_access' && { fullAccessAcknowledged: isAcknowledged }

/** What was refused is told in the server's own sentence. */
function insist<Outcome extends SharingOutcome>(outcome: Outcome, otherwise: string) {
  if (!outcome.ok) throw refused(outcome.error || otherwise)
  return outcome
}
