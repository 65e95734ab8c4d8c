/*
 * Shows the heading and shortcuts of the Gift Stash at once, and its figures when the planning
 * data has loaded. The figures come from two sources: held gifts grouped by location, and stash
 * items that still need a person.
 */
import { Link } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { Figures } from '~/app/ui/page/figures'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { isToAssign } from '../gifts/stash-gift'
import { groupGiftsByLocation } from '../hiding-places/storage-locations'
import { usePlansNow } from '../past-gifts/use-plans-now'
import { type PlanningView, usePlanning } from '../use-planning'

export function GiftStashPage() {
  const planning = usePlanning()
  return (
    <>
      <PageBar back={<BackLink to="/all-plans">Plans</BackLink>} />
      <PageTitle eyebrow="Gift Stash" title="Where are your gifts?">
        See bought gifts by storage location. Find hiding places and review gifts that still need a person.
      </PageTitle>
      <StashActions />
      {planning.isLoading ? <Skeleton className="h-14" /> : <StashSummary {...planning} />}
    </>
  )
}

function StashActions() {
  return (
    <nav aria-label="Gift Stash actions" className="flex flex-wrap gap-2 *:grow">
      <Button asChild>
        <Link to="/quick-capture">Add a gift to organise</Link>
      </Button>
      <Button asChild variant="outline">
        <Link to="/gift-inbox">Sort unassigned ideas</Link>
      </Button>
      <Button asChild variant="outline">
        <Link to="/search">Find a gift</Link>
      </Button>
    </nav>
  )
}

/**
 * Takes the whole planning view as its props, which is why the page spreads it. As a component of
 * its own, it calls usePlansNow only after loading.
 */
function StashSummary(planning: PlanningView) {
  const places = groupGiftsByLocation(usePlansNow(planning).heldGifts)
  // With two gifts in the loft and three without a location, storage counts 5 and hiding places 1.
  // Unassigned gifts come from another list, so the figures needn't add up.
  return (
    <Figures
      label="Gift Stash summary"
      figures={{
        'Gifts in storage': places.reduce((count, { items }) => count + items.length, 0),
        'Unassigned gifts': planning.stashItems.filter(isToAssign).length,
        'Hiding places': places.filter(({ location }) => location).length,
      }}
    />
  )
}
