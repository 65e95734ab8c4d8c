/*
 * Puts a row on the page that opens the reviews of finished plans, provided the household has at
 * least one. The same query result decides whether the row exists and feeds the sheet, so the
 * sheet is handed its plans and fetches nothing itself.
 */
import { useQuery } from '@tanstack/react-query'
import { History } from 'lucide-react'
import { OpenedBy } from '~/app/ui/overlays/opened-by'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { LinkRow } from '~/app/ui/page/link-row'
import { archiveSummariesQuery } from './finished-plans-queries'

const PlanReviewsSheet = openedLater(async () => (await import('./plan-reviews-sheet')).PlanReviewsSheet)

/** What became of the plans that are over. */
export function FinishedPlanReviews({ householdId }: { householdId: string }) {
  const { data: plans } = useQuery(archiveSummariesQuery(householdId))
  // Still loading, failed with nothing cached and an empty list all end here, without a row or a
  // message.
  if (!plans?.length) return null
  return (
    <OpenedBy
      trigger={
        <button type="button" className="link-row">
          <LinkRow icon={<History />} eyebrow="History" title="Finished plan reviews">
            Review gifts, spending, refunds and tracked Price Watch savings from finished plans.
          </LinkRow>
        </button>
      }
    >
      {(state) => <PlanReviewsSheet {...state} plans={plans} />}
    </OpenedBy>
  )
}
