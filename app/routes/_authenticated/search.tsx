/*
 * Serves two screens from one address: ordinary search, or the gift finder when the discover
 * parameter is set. Both share one search schema, and the finder's starting person and occasion
 * are derived from it.
 */
import { createFileRoute } from '@tanstack/react-router'
import { SearchPage } from '~/app/capture/search/search-page'
import { SEARCH_PARAMS_SCHEMA } from '~/app/capture/search/search-params'
import { pageHead } from '~/app/core/document/page-head'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import { shownLater } from '~/app/ui/shown-later'
import { Skeleton } from '~/app/ui/skeleton'

export const Route = createFileRoute('/_authenticated/search')({
  staticData: { address: 'plain', section: 'search', gifts: 'all' },
  head: pageHead({
    title: 'Search',
    description: 'Search people, gifts, ideas, plans and occasions you already have access to.',
    ogDescription: 'Search people, gifts, ideas, plans and occasions in Tovera.',
  }),
  validateSearch: SEARCH_PARAMS_SCHEMA,
  component: SearchOrGiftFinder,
})

/**
 * The dynamic import keeps the finder's code separate from this route's, with the skeleton as its
 * placeholder.
 */
const GiftFinderPage = shownLater(
  async () => (await import('~/app/discovery/gift-finder/gift-finder-page')).GiftFinderPage,
  <Skeleton className="h-96" />,
)

/**
 * Being a function declaration, it is hoisted, so the route above can refer to it.
 */
function SearchOrGiftFinder() {
  const { discover, scope, recipient } = Route.useSearch()
  if (!discover) return <SearchPage />
  // A missing or 'all' scope falls back to the current planning mode. Scope 'birthday' then opens
  // the finder on birthdays, and a value other than that ends up as 'christmas'.
  const occasion = !scope || scope === 'all' ? getPlanningMode() : scope
  // The finder takes its person and occasion as initial values, so the key remounts it when either
  // parameter changes. Recipient 'all' means nobody is preselected and is passed as undefined.
  return (
    <GiftFinderPage
      key={`${recipient} ${scope}`}
      initialRoomId={recipient === 'all' ? undefined : recipient}
      initialOccasion={occasion === 'birthday' ? 'birthday' : 'christmas'}
    />
  )
}
