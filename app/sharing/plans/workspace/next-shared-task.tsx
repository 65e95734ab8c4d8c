/*
 * Shows the reader which of their tasks in a shared plan comes next, with a button that leads to
 * its gift. The choice is made from the gifts, the responsibilities and the local date, and the
 * section keeps its place with other words when there is no task.
 */
import { useMemo } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { Button } from '~/app/ui/button'
import { showSharedGift } from '../gift/show-shared-gift'
import type { SharedPlanResponsibilities } from '../gift-tasks'
import { chooseNextSharedTask } from '../next-shared-task'
import type { SharedPlanGift } from '../shared-plan'

interface NextSharedTaskProps {
  gifts: SharedPlanGift[]
  responsibilities: SharedPlanResponsibilities | null | undefined
}

/** Of all that its reader has taken on, the one thing to do now. */
export function NextSharedTask({ gifts, responsibilities }: NextSharedTaskProps) {
  const today = useCurrentLocalDate()
  // The date is a dependency too, so the task is chosen again when the day changes under an open
  // page.
  const next = useMemo(
    () => (responsibilities ? chooseNextSharedTask(gifts, responsibilities, today) : null),
    [gifts, responsibilities, today],
  )
  return (
    <section className="next-shared-task">
      <p className="text-eyebrow uppercase">One thing at a time</p>
      <h2 className="font-display text-section">{next?.title ?? 'You’re all caught up.'}</h2>
      <p>{next?.detail ?? 'Nothing in this shared plan is currently assigned to you.'}</p>
      {next && (
        <Button variant="ghost" narrow onClick={() => showSharedGift(next.itemId)}>
          Open this gift
        </Button>
      )}
    </section>
  )
}
