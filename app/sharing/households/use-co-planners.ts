import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { planningQueryKeys } from '~/app/planning/planning-query-keys'
import type { HouseholdMember } from '~/app/planning/records'
import { toast } from '~/app/ui/notices/toast'
import {
  createHouseholdJoinLink,
  type HouseholdJoinLink,
  normaliseInviteEmail,
  removeHouseholdMember,
} from './members'

/** Invites and removes the co-planners of a household, one at a time, and keeps the last link on show. */
export function useCoPlanners(householdId: string) {
  const queryClient = useQueryClient()
  const [isBusy, setBusy] = useState(false)
  const [link, setLink] = useState<HouseholdJoinLink | null>(null)

  const refresh = () =>
    Promise.all(
      [planningQueryKeys.members(householdId), planningQueryKeys.space].map((queryKey) =>
        queryClient.invalidateQueries({ queryKey }),
      ),
    )

  async function run<Answer>(failed: string, change: () => Promise<Answer>) {
    if (isBusy) return null
    setBusy(true)
    try {
      return await change()
    } catch (error) {
      toast.error(failed, { description: describeRecoveryAction(error, undefined, { mayHaveSaved: true }) })
      // It may have happened all the same.
      void refresh()
      return null
    } finally {
      setBusy(false)
    }
  }

  return {
    isBusy,
    link,
    /** Answers the link, or null when there is none. */
    async invite(address: string) {
      const email = normaliseInviteEmail(address)
      if (!email) return null
      return run("Couldn't create that join link", async () => {
        const made = await createHouseholdJoinLink(householdId, email)
        setLink(made)
        await refresh()
        return made
      })
    },
    remove: ({ id }: HouseholdMember, label: string) =>
      run("Couldn't remove that co-planner", async () => {
        await removeHouseholdMember(householdId, id)
        setLink((shown) => (shown?.memberId === id ? null : shown))
        await refresh()
        toast.success(`${label} removed from household planning`)
      }),
  }
}

export type CoPlannersState = ReturnType<typeof useCoPlanners>
