/*
 * Switches to another household's list and moves to the page where its content is. `opening` holds
 * the id of the household in progress, which lets a button show that it is busy and blocks a
 * second switch meanwhile.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { switchHousehold } from '~/app/planning/households/switch-household'
import { getPlanPath } from '~/app/planning/plans/plan-timing'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import type { HouseholdSpace } from '~/app/planning/records'
import { toast } from '~/app/ui/notices/toast'

/** Opens another household's list where there is something to see in it. */
export function useOpeningList() {
  const queryClient = useQueryClient()
  const navigate = useNavigate()
  const [opening, setOpening] = useState<string | null>(null)

  async function open({ household_id, holds }: HouseholdSpace) {
    if (opening) return
    setOpening(household_id)
    try {
      // Comes before navigating, so the new page doesn't open on the old household. If it fails,
      // the user stays where they are.
      await switchHousehold(queryClient, household_id)
      await navigate({ to: pageOf(holds) })
    } catch (error) {
      toast.error("Couldn't open this gift plan", { description: describeRecoveryAction(error) })
    } finally {
      setOpening(null)
    }
  }
  return { opening, open }
}

/**
 * 'ideas' and 'stash' have their own pages; any other value, 'nothing' included, leads to the plan
 * of the current planning mode.
 */
function pageOf(holds: HouseholdSpace['holds']) {
  if (holds === 'ideas') return '/gift-inbox'
  return holds === 'stash' ? '/gift-stash' : getPlanPath(getPlanningMode())
}
