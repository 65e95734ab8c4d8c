/*
 * Renders the search page on which the household's gifts are narrowed by filters and by typed
 * text. The filters live in the address, so changing one means navigating; the text is held by the
 * caller and comes in as query. useFound applies the filters first and looks for the text in what
 * is left, and its results feed the count, the list of gifts and the empty state. People are
 * matched by the text alone, whatever the filters say.
 */
import { Link, useNavigate } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import { useCallback, useDeferredValue, useMemo, useState } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { countOf } from '~/app/core/text/count-of'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import { openSteps } from '~/app/planning/past-gifts/past-gifts'
import { tellApart } from '~/app/planning/people/person'
import { getPlanName, getPlanPath } from '~/app/planning/plans/plan-timing'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { SearchInput } from '~/app/ui/fields/search-input'
import { EmptyState } from '~/app/ui/notices/empty-state'
import '~/app/ui/page/link-row.css'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import type { SearchPageParams } from '../search-params'
import { filterSearchItems, isGiven, shopsOf } from './filter-search-items'
import { findPeople, findTextIn } from './find-text'
import { FoundGifts } from './found-gifts'
import { SEARCH_QUICK_VIEWS } from './quick-views'
import { isAnyFilterSet, isMoreSet, SearchFilters } from './search-filters'

interface FilteredSearchProps {
  /**
   * useFound memoises on this object, so a new one with the same content still filters and sorts
   * everything again.
   */
  params: SearchPageParams
  mode: PlanningMode
  query: string
  onQueryChange: (query: string) => void
}

/** The household's gifts through filters, each to be changed in place. */
export function FilteredSearch({ params, mode, query, onQueryChange }: FilteredSearchProps) {
  const navigate = useNavigate()
  const planning = usePlanning()
  // Cards get their actions from here, and the sheets these open are rendered by sheets.shown at
  // the end of the page.
  const sheets = useGiftSheets(planning, { words })
  // Looks at the parameters on the first render only. Later changes neither open nor close the
  // extra filters, so clearAll has to close them itself.
  const [isMoreOpen, setMoreOpen] = useState(() => isMoreSet(params))
  // Lets typing stay quick while a long list is searched: the box shows query at once, and the
  // results may trail behind with the earlier text.
  const searched = useDeferredValue(query)
  const { gifts, isPast, isMemory, people, shops } = useFound(planning, params, searched)
  // Undefined without a view; otherwise it brings the title and the text for an empty result.
  const view = params.view && SEARCH_QUICK_VIEWS[params.view]
  const isActive = !!query.trim() || !!view || isAnyFilterSet(params)
  // History alone, with no text, view or other filter, is shown as a page of past plans. The scope
  // is set to 'all' for the check, so that history itself does not count as one of those other
  // filters.
  const isPastPlans =
    !query.trim() && !view && params.scope === 'history' && !isAnyFilterSet({ ...params, scope: 'all' })
  // Past plans are a page people went to, not a search to undo, so there is nothing to clear
  // there.
  const canClear = isActive && !isPastPlans

  // With replace the current history entry is overwritten and the page stays where it is scrolled,
  // as when a filter changes. Without it, as for a quick view, Back returns to the search before
  // and the new one starts at the top.
  const go = (search: SearchPageParams, replace: boolean) =>
    void navigate({ to: '/search', search, replace, resetScroll: !replace })
  // Three places hold the state: the caller has the text, this component the open filters, and the
  // address the rest. Birthday mode goes back to its own scope, since an empty search would show
  // gifts of other occasions too.
  const clearAll = () => {
    onQueryChange('')
    setMoreOpen(false)
    go(mode === 'birthday' ? { scope: 'birthday' } : {}, true)
  }

  return (
    <>
      <PageBar back={<BackLink to={getPlanPath(mode)}>{getPlanName(mode)}</BackLink>}>
        {canClear && (
          <Button variant="ghost" className="-mr-4" onClick={clearAll}>
            Clear all
          </Button>
        )}
      </PageBar>
      <PageTitle title={view?.title ?? titleOf(isPastPlans, mode)} />
      {!view && (
        <Link to="/search" search={{ discover: 'gifts', scope: mode }} className="find-products">
          Find gift ideas & real products
          <ChevronRight />
        </Link>
      )}
      <search>
        <SearchInput
          aria-label="Search gifts"
          placeholder="Search gifts, people, shops, notes…"
          value={query}
          onChange={({ target }) => onQueryChange(target.value)}
          onClear={() => onQueryChange('')}
        />
      </search>
      <SearchFilters
        params={params}
        people={planning.activeRooms}
        shops={shops}
        hasQuickSearches={!view && !isPastPlans}
        isMoreOpen={isMoreOpen}
        onMoreOpen={setMoreOpen}
        onView={(view) => go({ view }, false)}
        onFilter={(name, value) => go(withChange(params, name, value), true)}
      />
      <section aria-label="Your search results">
        <Section
          title="Your results"
          note={!planning.isLoading && <span role="status">{countOf(gifts.length, 'gift')}</span>}
        >
          {planning.isLoading ? (
            <Skeleton className="h-40" />
          ) : (
            <>
              <FoundPeople people={people} mode={mode} />
              <FoundGifts
                gifts={gifts}
                isPast={isPast}
                isMemory={isMemory}
                asked={JSON.stringify([params, searched.trim()])}
                rooms={planning.rooms}
                showRecipients
                showReminders={params.view === 'reminders'}
                {...sheets.cardActions}
              />
              {gifts.length === 0 && (
                <EmptyState missing="gifts" title={view?.empty ?? emptyText(isPastPlans)}>
                  {canClear && <Button onClick={clearAll}>Show everything</Button>}
                </EmptyState>
              )}
            </>
          )}
        </Section>
      </section>
      {sheets.shown}
    </>
  )
}

/**
 * Kept outside the component, so it is the same object on every render.
 */
const words = { edited: 'Gift updated', moved: 'Gift moved', deleted: 'Gift deleted' }

function useFound(planning: ReturnType<typeof usePlanning>, params: SearchPageParams, query: string) {
  const { allItems, rooms, activeRooms, activeYear } = planning
  // Takes part in the dependencies below, so a new date reruns the filters and the test for past
  // gifts.
  const now = useCurrentLocalDate()
  // Memoised apart from the text, so typing does not filter and sort again.
  const filtered = useMemo(
    () => filterSearchItems({ gifts: allItems, rooms, activeYear, now }, params),
    [allItems, rooms, activeYear, now, params],
  )
  // Needs a stable identity: findText is rebuilt whenever this changes.
  const isPast = useCallback(
    (gift: Item) => isGiven(gift, { rooms, activeYear, now }),
    [rooms, activeYear, now],
  )
  // What was never bought can still be moved to another plan.
  const isMemory = (gift: Item) =>
    gift.status === 'bought' && !openSteps(gift, { rooms, activeYear, occasions: [], now }).edit
  // findTextIn remembers the text of each gift it has read. Making it anew on every render would
  // throw that away, and every key typed would put all those texts together again.
  const findText = useMemo(() => findTextIn(rooms, isPast), [rooms, isPast])
  return {
    isPast,
    isMemory,
    gifts: useMemo(() => findText(filtered, query), [findText, filtered, query]),
    people: useMemo(() => findPeople(activeRooms, query), [activeRooms, query]),
    shops: useMemo(() => shopsOf(allItems), [allItems]),
  }
}

/** What lets everything through has no place in the address. */
const withChange = (params: SearchPageParams, name: string, value: string): SearchPageParams =>
  Object.fromEntries(
    Object.entries({ ...params, [name]: value }).filter(([, chosen]) => chosen && chosen !== 'all'),
  )

/**
 * Asked only when no view gives a title. Past plans come first, so they are named the same in both
 * modes.
 */
function titleOf(isPastPlans: boolean, mode: PlanningMode) {
  if (isPastPlans) return 'Past plans'
  return mode === 'birthday' ? 'Search birthdays' : 'Search'
}

const emptyText = (isPastPlans: boolean) =>
  isPastPlans
    ? 'Completed occasions will appear here automatically after they become history.'
    : 'No gifts match your search.'

function FoundPeople({ people, mode }: { people: readonly Room[]; mode: PlanningMode }) {
  // findPeople gives nobody for an empty text, so this part appears only once something is typed
  // that matches a person.
  if (people.length === 0) return null
  return (
    <section className="mb-section">
      <h3 className="font-display text-tile">People</h3>
      <ul className="link-rows">
        {people.map((person) => (
          <li key={person.id}>
            <Link
              to={mode === 'birthday' ? '/birthdays/person/$roomId' : '/person/$roomId'}
              params={{ roomId: person.id }}
              className="link-row"
            >
              {tellApart(person)}
            </Link>
          </li>
        ))}
      </ul>
    </section>
  )
}
