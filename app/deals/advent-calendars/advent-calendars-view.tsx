/*
 * Shows the Advent calendars that a signed-in user can browse, narrow down and sort. One query
 * brings the whole list, and everything after that happens in the browser: the wish goes through
 * findCalendars, and the result is cut to the current count before it is drawn. Changes that
 * narrow the list start the count again, while a change of order leaves it. Data is looked at
 * before errors, so a list that has arrived stays on the page when a later fetch fails.
 */
import { skipToken, useQuery } from '@tanstack/react-query'
import { ExternalLink, Snowflake, Tag } from 'lucide-react'
import { useMemo, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { formatCurrency } from '~/app/core/money/format-currency'
import { trackEvent } from '~/app/core/telemetry/analytics/track-event'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { SearchInput } from '~/app/ui/fields/search-input'
import { Select } from '~/app/ui/fields/select'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import type { AdventCalendarProduct, AdventCalendars } from './advent-calendar'
import { ADVENT_CATEGORIES } from './advent-categories'
import { ADVENT_SORTS, type CalendarWish, findCalendars } from './find-calendars'
import '~/app/discovery/browsing/product-card.css'
import './advent-calendars-view.css'

/**
 * Both the number shown at first and the number that each press on the button adds.
 */
const PAGE_SIZE = 24

/** Advent calendars of all shops. */
export function AdventCalendarsView() {
  const userId = useAuth().user?.id
  // Without a user id nothing is fetched, and the page stays at its loading line. The id is part
  // of the key, so that one user's cached list isn't taken for another's. A list counts as fresh
  // for 15 minutes, and a failed fetch is tried once more before the alert appears.
  const { data, isError, isPaused } = useQuery<AdventCalendars>({
    queryKey: ['joined-awin-advent-calendars', userId],
    queryFn: userId
      ? async () => (await import('./advent-calendars.functions')).getAdventCalendarProducts()
      : skipToken,
    staleTime: 15 * 60 * 1_000,
    retry: 1,
  })
  const [wish, setWish] = useState<CalendarWish>({
    category: 'all',
    search: '',
    retailer: 'all',
    sort: 'featured',
  })
  // The most calendars to draw, not a page number; it may exceed how many there are.
  const [count, setCount] = useState(PAGE_SIZE)
  const calendars = data?.products ?? none
  // Taken from all calendars rather than the found ones, so that choosing one shop doesn't remove
  // the others from the select.
  const retailers = useMemo(
    () => [...new Set(calendars.map(({ retailer }) => retailer))].sort((a, b) => a.localeCompare(b)),
    [calendars],
  )
  // Sorting happens on a new array inside findCalendars, so the list in the query's cache keeps
  // its featured order.
  const found = useMemo(() => findCalendars(calendars, wish), [calendars, wish])
  // For category, search and retailer. The sort select sets the wish directly, since another order
  // leaves the same number of calendars to show.
  const narrow = (changes: Partial<CalendarWish>) => {
    setWish({ ...wish, ...changes })
    // Somebody who had opened 72 calendars and then types a search begins at 24 again.
    setCount(PAGE_SIZE)
  }
  return (
    <div className="page">
      <PageBar back={<BackLink to="/christmas">Back to Christmas</BackLink>} />
      <div>
        <PageTitle
          eyebrow={
            <span className="flex items-center gap-1.5">
              <Snowflake aria-hidden size={14} />
              Christmas countdown
            </span>
          }
          title="Advent Calendars"
        >
          Discover festive countdown gifts and treats.
        </PageTitle>
        <p className="mt-1.5 text-support text-muted-foreground">
          Ad · Product links may earn Tovera a commission at no extra cost to you. Retailer prices and
          availability can change.
        </p>
      </div>
      <div className="calendar-tools">
        <fieldset aria-label="Advent calendar categories" className="chip-line">
          {ADVENT_CATEGORIES.map(({ key, label }) => (
            <Chip key={key} chosen={key === wish.category} onClick={() => narrow({ category: key })}>
              {label}
            </Chip>
          ))}
        </fieldset>
        <SearchInput
          aria-label="Search Advent calendars"
          placeholder="Search calendars"
          value={wish.search}
          onChange={({ target }) => narrow({ search: target.value })}
        />
        <Select
          aria-label="Filter by retailer"
          value={wish.retailer}
          onChange={({ target }) => narrow({ retailer: target.value })}
        >
          <option value="all">All retailers</option>
          {retailers.map((retailer) => (
            <option key={retailer}>{retailer}</option>
          ))}
        </Select>
        <Select
          aria-label="Sort calendars"
          value={wish.sort}
          onChange={({ target }) => setWish({ ...wish, sort: target.value as CalendarWish['sort'] })}
        >
          {Object.entries(ADVENT_SORTS).map(([sort, label]) => (
            <option key={sort} value={sort}>
              {label}
            </option>
          ))}
        </Select>
      </div>
      {data ? (
        <Calendars
          found={found}
          count={count}
          isLimited={data.coverageLimited}
          onMore={() => setCount(count + PAGE_SIZE)}
        />
      ) : isError || isPaused ? (
        <p role="alert">We couldn't load Advent calendars right now. Please try again shortly.</p>
      ) : (
        <p role="status">Finding Advent calendars…</p>
      )}
    </div>
  )
}

/**
 * One array for every render: a new one each time would make both memos above run again while
 * there is no data.
 */
const none: AdventCalendarProduct[] = []

/**
 * What is found has been narrowed and sorted but not yet cut, so its length is the total in the
 * status line.
 */
interface CalendarsProps {
  found: AdventCalendarProduct[]
  count: number
  isLimited: boolean
  onMore: () => void
}

function Calendars({ found, count, isLimited, onMore }: CalendarsProps) {
  // Reached both when the wish matches nothing and when the server sent no calendars at all.
  if (found.length === 0) {
    return (
      <div role="status" className="no-calendars">
        <Tag aria-hidden />
        <p className="font-bold">No matching Advent calendars right now</p>
        <p>Try another category or retailer.</p>
      </div>
    )
  }
  // With 30 found, the first 24 are drawn and the button shows. One press makes the count 48;
  // slice then gives all 30, and the button goes, as 48 isn't below 30.
  const shown = found.slice(0, count)
  return (
    <div className="calendars">
      <p role="status">
        Showing {shown.length} of {found.length} calendars
        {isLimited && ' from the shops currently available'}.
      </p>
      <ul className="products">
        {shown.map((calendar) => (
          <Calendar key={calendar.id} calendar={calendar} />
        ))}
      </ul>
      {count < found.length && (
        <Button variant="outline" size="lg" onClick={onMore}>
          Show more calendars
        </Button>
      )}
    </div>
  )
}

/**
 * The shop opens in a new tab, so this page stays alive while the event is sent, and nothing waits
 * for its result. The hidden title tells the otherwise equal links apart for screen readers.
 */
const Calendar = ({ calendar }: { calendar: AdventCalendarProduct }) => (
  <li className="product">
    <GiftPhoto image={calendar.image} alt={calendar.title}>
      Photo unavailable
    </GiftPhoto>
    <p className="product-detail">{calendar.retailer}</p>
    <h2>{calendar.title}</h2>
    <p className="product-price">{formatCurrency(calendar.price)}</p>
    <div className="product-end">
      <a
        href={calendar.url}
        target="_blank"
        rel="sponsored noopener noreferrer"
        onClick={() =>
          void trackEvent({
            eventName: 'affiliate_link_opened',
            occasion: 'christmas',
            location: 'advent-calendars',
            context: calendar.advertiserId,
            buttonText: 'View at retailer',
          })
        }
      >
        View at shop
        <span className="sr-only">: {calendar.title}</span>
        <ExternalLink aria-hidden />
      </a>
    </div>
  </li>
)
