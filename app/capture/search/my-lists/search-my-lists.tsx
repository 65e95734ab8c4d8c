import { Link, useNavigate } from '@tanstack/react-router'
import { ArrowRight, Calendar, Gift, User } from 'lucide-react'
import { type MouseEvent, memo, startTransition, useEffect, useMemo, useState } from 'react'
import { BackToPlan } from '~/app/planning/plans/back-to-plan'
import { SearchInput } from '~/app/ui/fields/search-input'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { rankSearchEntries } from './index/rank-search-entries'
import type { SearchEntry } from './index/search-entry'
import type { SearchIndex } from './index/search-index'
import { SearchResultLink } from './search-result-link'
import { lastSearchIndex, useSearchIndex } from './use-search-index'
import { useSearchedLists } from './use-searched-lists'
import './search-my-lists.css'

interface SearchMyListsProps {
  query: string
  onQueryChange: (query: string) => void
}

/** Finds what people already have: people, gifts, ideas, plans and what others share with them. */
export function SearchMyLists({ query, onQueryChange }: SearchMyListsProps) {
  const [{ index, isIncomplete }, setSearched] = useState<Searched>(lastSearched)
  return (
    <>
      <ReadLists onRead={setSearched} />
      <BackToPlan />
      <PageTitle eyebrow="Gift search" title="What are you looking for?">
        Find new gifts from shops or search something you already saved.
      </PageTitle>
      <FindNewGifts />
      <section aria-labelledby="search-my-lists">
        <h2 id="search-my-lists" className="font-display text-section">
          Search my lists
        </h2>
        <p className="mb-heading text-muted-foreground">
          Find gifts, people and plans you have already saved.
        </p>
        <search>
          <SearchInput
            aria-label="Search Tovera"
            placeholder="Search people, gifts, ideas, plans…"
            value={query}
            onChange={({ target }) => onQueryChange(target.value)}
            onClear={() => onQueryChange('')}
          />
        </search>
        {isIncomplete && (
          <p role="status" className="search-note">
            Some optional search results could not load. Your saved planning has not been changed.
          </p>
        )}
        {index ? <SearchResults index={index} query={query} /> : <LoadingSearch />}
      </section>
    </>
  )
}

interface Searched {
  index: SearchIndex | undefined
  isIncomplete: boolean
}

const lastSearched = () => ({ index: lastSearchIndex(), isIncomplete: false })

/** Watches the lists by itself: with many gifts that takes too long to be done again for each letter typed. */
const ReadLists = memo(function ReadLists({ onRead }: { onRead: (searched: Searched) => void }) {
  const { householdId, lists, isLoading, isIncomplete } = useSearchedLists()
  const index = useSearchIndex(householdId, isLoading ? null : lists)
  useEffect(() => onRead({ index, isIncomplete }), [onRead, index, isIncomplete])
  return null
})

const FindNewGifts = memo(function FindNewGifts() {
  return (
    <Link to="/search" search={{ discover: 'gifts' }} className="find-new-gifts">
      <Gift />
      <span>
        <b className="font-display text-section">Find new gifts</b>
        Browse real products from shops and get gift ideas.
      </span>
      <ArrowRight />
    </Link>
  )
})

function LoadingSearch() {
  return (
    <Loading label="Loading search" className="mt-section">
      <Skeleton className="h-16" />
      <Skeleton className="h-16" />
      <Skeleton className="h-16" />
    </Loading>
  )
}

const SEARCH_CATEGORY_TITLES = [
  { category: 'people', title: 'People', icon: <User /> },
  { category: 'gifts', title: 'Gifts & Ideas', icon: <Gift /> },
  { category: 'plans', title: 'Plans & Occasions', icon: <Calendar /> },
] as const

const SearchResults = memo(function SearchResults({ index, query }: { index: SearchIndex; query: string }) {
  const found = useMemo(() => inGroups(rankSearchEntries(index, query)), [index, query])
  const isSettled = useIsSettled(found)
  const shown = isSettled ? found : found.slice(0, onScreen)
  const openInPlace = useOpenInPlace()
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the links inside it are what is pressed
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keyboard clicks a link too
    <div onClick={openInPlace}>
      <SearchOutcome query={query} count={found.length} />
      {SEARCH_CATEGORY_TITLES.map(({ category, title, icon }) => (
        <ResultGroup
          key={category}
          title={title}
          icon={icon}
          entries={shown.filter((entry) => entry.category === category)}
        />
      ))}
    </div>
  )
})

const onScreen = 8

/** While somebody types, a phone has time for what fits on the screen. The rest follows when they pause. */
function useIsSettled(found: SearchEntry[]) {
  const [settled, settle] = useState(found)
  const isSettled = settled === found
  useEffect(() => {
    if (isSettled) return
    const timer = setTimeout(() => startTransition(() => settle(found)), 300)
    return () => clearTimeout(timer)
  }, [isSettled, found])
  return isSettled
}

const inGroups = (entries: SearchEntry[]) =>
  SEARCH_CATEGORY_TITLES.flatMap(({ category }) => entries.filter((entry) => entry.category === category))

/** Opens a pressed link without loading the document anew, unless it was asked for in a tab of its own. */
function useOpenInPlace() {
  const navigate = useNavigate()
  return (event: MouseEvent) => {
    const link = event.target instanceof Element && event.target.closest('a')
    if (!link || event.ctrlKey || event.metaKey || event.shiftKey || event.altKey) return
    event.preventDefault()
    void navigate({ href: link.pathname + link.search })
  }
}

/** Read out whenever it changes. */
function SearchOutcome({ query, count }: { query: string; count: number }) {
  const isAsked = !!query.trim()
  return (
    <div role="status" className="search-outcome">
      {isAsked && count > 0 && (
        <p>
          <b>{count}</b> {count === 1 ? 'result' : 'results'}
        </p>
      )}
      {isAsked && count === 0 && (
        <>
          <h3 className="font-display text-tile">No matches</h3>
          <p>Try a person, gift name, shop, plan, occasion, hiding place or return.</p>
        </>
      )}
      {!isAsked && (
        <>
          <h3 className="font-display text-tile">Your saved lists</h3>
          <p>Start typing above to find people, gifts, ideas and plans you have saved.</p>
        </>
      )}
    </div>
  )
}

interface ResultGroupProps {
  title: string
  icon: React.ReactNode
  entries: SearchEntry[]
}

function ResultGroup({ title, icon, entries }: ResultGroupProps) {
  if (entries.length === 0) return null
  return (
    <section className="search-group">
      <h3 className="font-display text-tile">
        {icon}
        {title}
      </h3>
      <ul>
        {entries.map((entry, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: other words in the same rows are far less work than new rows
          <li key={place}>
            <SearchResultLink entry={entry} />
          </li>
        ))}
      </ul>
    </section>
  )
}
