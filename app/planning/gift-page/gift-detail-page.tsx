/*
 * Finds the gift named in the route and decides what the page shows: the gift, a loading state, a
 * load error, or a notice that it is gone or belongs to another household. The checks run in that
 * need: a gift at hand is shown even while loading or unreachable, and only without one do those
 * states count. The open steps are worked out once and shared by the page and the journey panel.
 */
import { Link, useParams } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { GiftJourneyPanel } from '../journey/gift-journey-panel'
import { openSteps } from '../past-gifts/past-gifts'
import { usePlansNow } from '../past-gifts/use-plans-now'
import { usePlanning } from '../use-planning'
import { GiftElsewhere } from './gift-elsewhere'
import { GiftPage } from './gift-page'
import { useGift } from './use-gift'
import './gift-page.css'

export function GiftDetailPage() {
  const { itemId } = useParams({ from: '/_authenticated/gift/$itemId' })
  const planning = usePlanning()
  const { gift: found, occasion, isLoading, isUnreachable, retry } = useGift(itemId, planning)
  // The checks below use this gift, not the one just found, so both the page and its fallbacks
  // follow what useWhileTyping returns.
  const gift = useWhileTyping(found)
  const { plans } = usePlansNow(planning)
  if (!gift && !isLoading && isUnreachable) return <PlanningLoadError onRetry={retry} />
  if (!gift) {
    return (
      <>
        <h1 className="sr-only">Gift details</h1>
        {isLoading ? <GiftLoading /> : <GiftGone />}
      </>
    )
  }
  // Compared only once the household is known, so a gift isn't reported as being elsewhere while
  // that id is still missing.
  if (planning.householdId && gift.household_id !== planning.householdId) {
    return (
      <>
        <h1 className="sr-only">Gift details</h1>
        <GiftElsewhere householdId={gift.household_id} />
      </>
    )
  }
  // If the gift has an occasion, it stands in for the whole list of occasions in the plans.
  // Otherwise the plans are used as they are.
  const open = openSteps(gift, occasion ? { ...plans, occasions: [occasion] } : plans)
  // The key makes React build the page anew for another gift, so no local state carries over from
  // the last one.
  return (
    <div key={gift.id} className="page gift-page">
      <GiftPage gift={gift} occasion={occasion} planning={planning} open={open} />
      {!gift.is_extra_expense && <GiftJourneyPanel item={gift} open={open} />}
    </div>
  )
}

const GiftLoading = () => (
  <Loading label="Loading gift details">
    <Skeleton className="mt-12 h-60" />
    <Skeleton className="h-8 w-3/5" />
    <Skeleton className="h-20" />
  </Loading>
)

/**
 * Reached only when loading has ended, no gift was found and the source was not unreachable, so a
 * lost connection isn't mistaken for a deleted gift.
 */
function GiftGone() {
  return (
    <EmptyState missing="gifts" title="This gift isn't here anymore">
      <p>
        It may have been deleted or moved while this page was open. Search your current planning to find what
        you need.
      </p>
      <Button asChild>
        <Link to="/search">Search my gifts</Link>
      </Button>
    </EmptyState>
  )
}
