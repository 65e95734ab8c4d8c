/*
 * Tells that a gift belongs to another plan and offers to switch to it. The plan's name is looked
 * up by household id in the planning space query, while the button passes the id straight to
 * switchHousehold and so doesn't wait for the name.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { listName } from '../households/list-name'
import { planningSpaceQuery } from '../households/planning-space'
import { switchHousehold } from '../households/switch-household'

/** Here, a gift of another household would be for nobody: a link that somebody sent may lead to one. */
export function GiftElsewhere({ householdId }: { householdId: string }) {
  const queryClient = useQueryClient()
  const { data: spaces } = useQuery({ ...planningSpaceQuery, select: (space) => space.spaces })
  const [isOpening, setOpening] = useState(false)
  // Undefined while the spaces load or when none has this id. The sentence that names the plan is
  // then left out.
  const space = spaces?.find(({ household_id }) => household_id === householdId)

  async function open() {
    setOpening(true)
    try {
      await switchHousehold(queryClient, householdId)
    } catch (error) {
      toast.error("Couldn't open this gift plan", { description: describeRecoveryAction(error) })
      // Only a failure frees the button again; after a successful switch it stays busy while this
      // is shown.
      setOpening(false)
    }
  }

  return (
    <EmptyState missing="gifts" title="This gift is in another of your plans">
      {space && spaces && <p className="wrap-anywhere">It belongs to “{listName(space, spaces)}”.</p>}
      <Button busy={isOpening && 'Opening…'} onClick={open}>
        Open that plan
      </Button>
    </EmptyState>
  )
}
