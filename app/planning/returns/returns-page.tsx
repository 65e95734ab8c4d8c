/*
 * Gathers the gifts of all plans, sorts out their returns once, and gives the same result to the
 * figures and to the working list, so that both agree. An error is shown above the content and
 * doesn't replace it.
 */
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { FieldError } from '~/app/ui/fields/field-error'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { usePlansNow } from '../past-gifts/use-plans-now'
import { BackToPlan } from '../plans/back-to-plan'
import { usePlanning } from '../use-planning'
import { sortReturns } from './return-dates'
import { ReturnsWork } from './returns-work'

export function ReturnsPage() {
  const planning = usePlanning()
  const { householdId, rooms, isLoading, error } = planning
  const { gifts, planOf } = usePlansNow(planning)
  // Sorted anew on each render against the current time. The groups overlap: a gift already sent
  // back counts as open but not as urgent, so 'Deadline alerts' can be lower than the number
  // needing attention.
  const returns = sortReturns(gifts)
  return (
    <>
      <BackToPlan />
      <PageTitle eyebrow="Receipts, returns & refunds · all gifts" title="Returns" />
      {error && <FieldError>{describeRecoveryAction(error)}</FieldError>}
      {isLoading ? (
        <Loading label="Loading returns" />
      ) : (
        <>
          <section>
            <h2 className="mb-heading font-display text-section">At a glance</h2>
            <Figures
              label="Returns summary"
              figures={{
                'Open returns': returns.open.length,
                'Deadline alerts': returns.urgent.length,
                Refunded: returns.refunded.length,
              }}
            />
          </section>
          <ReturnsWork householdId={householdId} people={rooms} returns={returns} planOf={planOf} />
        </>
      )}
    </>
  )
}
