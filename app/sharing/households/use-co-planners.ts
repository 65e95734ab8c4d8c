/*
 * Holds the state behind inviting and removing co-planners. The changes go through `run`, which
 * shares one busy flag among them and turns an error into whatever the caller wants to tell. The
 * link on show is replaced by the next one made, and cleared when its member is removed.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { planningQueryKeys } from '~/app/planning/planning-query-keys'
import type { HouseholdMember } from '~/app/planning/records'
import { notSaved } from '~/app/planning/saving/not-saved'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import {
  createHouseholdJoinLink,
  type HouseholdJoinLink,
  normaliseInviteEmail,
  removeHouseholdMember,
} from './members'

/** Invites and removes the co-planners of a household, one at a time, and keeps the last link on show. */
export function useCoPlanners(householdId: string) {
  const queryClient = useQueryClient()
  const [isBusy, once] = useOnce()
  const [link, setLink] = useState<HouseholdJoinLink | null>(null)

  const refresh = () =>
    Promise.all(
      [planningQueryKeys.members(householdId), planningQueryKeys.space].map((queryKey) =>
        queryClient.invalidateQueries({ queryKey }),
      ),
    )

  // On failure the lists are refetched without waiting, and the answer of `fail` becomes the
  // result. `invite` thus gives the form something to show, while the others report through
  // `tell`.
  const run = <Failure>(change: () => Promise<unknown>, fail: (error: unknown) => Failure) =>
    once(async () => {
      try {
        await change()
      } catch (error) {
        // It may have happened all the same.
        void refresh()
        return fail(error)
      }
    })

  async function makeLink(address: string) {
    // Set only after success, so a failed attempt leaves the previous link on show.
    setLink(await createHouseholdJoinLink(householdId, normaliseInviteEmail(address)))
    void refresh()
  }

  return {
    isBusy,
    link,
    /** Answers what the form has to say where it failed. Another link for the same person replaces theirs. */
    invite: (address: string, onInvited: () => void) =>
      run(
        () => makeLink(address).then(onInvited),
        (error) => notSaved('email', "Couldn't create that join link", { error }),
      ),
    renewLink: (address: string) => run(() => makeLink(address), tell("Couldn't create that join link")),
    remove: ({ id }: HouseholdMember, label: string) =>
      run(async () => {
        await removeHouseholdMember(householdId, id)
        // Clears the link only if it belongs to the removed member: with a link for member 7 on
        // show, removing member 9 leaves it alone.
        setLink((shown) => (shown?.memberId === id ? null : shown))
        // Awaited, so the refetch has finished before the message says that they are gone.
        await refresh()
        toast.success(`${label} removed from household planning`)
      }, tell("Couldn't remove that co-planner")),
  }
}

const tell = (failed: string) => (error: unknown) => tellFailedChange(failed, error)

export type CoPlannersState = ReturnType<typeof useCoPlanners>
