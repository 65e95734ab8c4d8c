/*
 * Reads the address to decide what to show: Advent calendars, gift ideas or vouchers. The chosen
 * view and the place within it live in the route's search, so a press on a tab navigates instead
 * of setting state. The one piece of local state is the record picked for quick adding: either
 * view sets it, the sheet shows it, and closing the sheet puts it back to null.
 */
import { getRouteApi } from '@tanstack/react-router'
import { Tag } from 'lucide-react'
import { useState } from 'react'
import type { BrowseLocation } from '~/app/discovery/browsing/browse-location'
import { GiftFeed } from '~/app/discovery/browsing/gift-feed'
import { hasSubcategories } from '~/app/discovery/categories/subcategories'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { useHeadingNext } from '~/app/ui/page/use-heading-next'
import { shownLater } from '~/app/ui/shown-later'
import '~/app/ui/page/section-tabs.css'

/**
 * The sheet's module is imported on demand. The second function reads `item`, which is null until
 * a record has been picked.
 */
const QuickAddSheet = openedLater(
  async () => (await import('../quick-add/quick-add-sheet')).QuickAddSheet,
  ({ item }) => item,
)

// Most people come for gifts.
const Vouchers = shownLater(
  async () => (await import('./vouchers')).Vouchers,
  <Loading label="Loading offers" />,
)
const AdventCalendarsView = shownLater(
  async () => (await import('../advent-calendars/advent-calendars-view')).AdventCalendarsView,
  <Loading label="Loading Advent calendars" />,
)

const route = getRouteApi('/_authenticated/offers')

/**
 * `advent` is tested first, so it wins over whatever `view` says. With two components, the hooks
 * of the tabbed view run only while that view is shown.
 */
export const OffersPage = () => (route.useSearch().advent ? <AdventCalendarsView /> : <DealsAndOffersView />)

/**
 * A press on one of these navigates with `view` alone, so the browse stage, category and shop of
 * the view being left drop out of the address.
 */
const VIEWS = [
  { view: 'gifts', label: 'Gifts' },
  { view: 'offers', label: 'Vouchers' },
] as const

/** Gifts, offers and discount codes from partnered shops. */
function DealsAndOffersView() {
  const { view: current = 'gifts', browse, shop } = route.useSearch()
  // Joining makes one string that changes with any of the three values. A missing value becomes an
  // empty piece: plain gifts give "gifts,,", and the results stage gives "gifts,results,". A
  // change of subcategory alone leaves the string as it is.
  const page = useHeadingNext([current, browse, shop].join())
  const navigate = route.useNavigate()
  const [record, quickAdd] = useState<QuickAddRecord | null>(null)
  const isGifts = current === 'gifts'
  return (
    <div ref={page} className="page">
      <div>
        <PageTitle
          eyebrow="✧ YOUR GIFTING SPACE ✧"
          title={
            <span className="flex items-center gap-2">
              <Tag aria-hidden className="text-primary-deep" />
              {isGifts ? 'Christmas Gift Ideas' : 'Deals & Offers'}
            </span>
          }
        >
          {isGifts && 'Browse Christmas gift ideas from partnered UK shops.'}
        </PageTitle>
        <p className="mt-1.5 text-support text-muted-foreground">
          Affiliate links: Tovera may earn a commission if you buy, at no extra cost to you. Discounts and
          terms are set by the retailer, not guaranteed by us.
        </p>
      </div>
      <fieldset aria-label="Shopping view" className="section-tabs">
        {VIEWS.map(({ view, label }) => (
          <button
            key={view}
            type="button"
            aria-pressed={view === current}
            onClick={() => navigate({ search: { view } })}
          >
            {label}
          </button>
        ))}
      </fieldset>
      {isGifts ? <Gifts onQuickAdd={quickAdd} /> : <Vouchers onQuickAdd={quickAdd} />}
      <QuickAddSheet item={record} onClose={() => quickAdd(null)} />
    </div>
  )
}

function Gifts({ onQuickAdd }: { onQuickAdd: (record: QuickAddRecord) => void }) {
  const { retailer, audience, category, browse, subcategory } = route.useSearch()
  const navigate = route.useNavigate()
  // Writes the feed's place in the form that the props below read back. "him" and "her" go to
  // `audience`, which is read ahead of `category`; another category is kept only if it has
  // subcategories. A subcategory is kept only at the results stage and when it isn't "all". The
  // new search replaces the old one whole, so `retailer` leaves the address at the first step.
  const keepInAddress = ({ stage, category, subcategory }: BrowseLocation) =>
    navigate({
      search: {
        view: 'gifts',
        browse: stage,
        category: hasSubcategories(category) ? category : undefined,
        audience: category === 'him' || category === 'her' ? category : undefined,
        subcategory: stage === 'results' && subcategory !== 'all' ? subcategory : undefined,
      },
    })
  return (
    <GiftFeed
      showIdeasBrowse
      onQuickAdd={onQuickAdd}
      initialShop={retailer}
      initialCategory={audience ?? category}
      initialBrowseStage={browse}
      initialSubcategory={subcategory}
      onBrowseNavigate={keepInAddress}
    />
  )
}
