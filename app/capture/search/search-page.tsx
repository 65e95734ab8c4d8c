import { getRouteApi } from '@tanstack/react-router'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import { useFocusGoesOn } from '~/app/ui/page/use-focus-goes-on'
import { FilteredSearch } from './filtered/filtered-search'
import { useKeptInHistory } from './kept-in-history'
import { SearchMyLists } from './my-lists/search-my-lists'
import type { SearchPageParams } from './search-params'

const route = getRouteApi('/_authenticated/search')

/** Searches everything that is saved; with any filter in the address, the gifts it lets through. */
export function SearchPage() {
  const params = route.useSearch()
  const [query, setQuery] = useKeptInHistory('search text', params.q ?? '')
  const { q, discover, ...filters } = params
  const isFiltered = !discover && Object.values(filters).some((value) => value !== undefined)
  const part = useFocusGoesOn<HTMLDivElement>(isFiltered ? 'gifts' : 'everything')
  return (
    <div className="page" {...part}>
      {isFiltered ? (
        <FilteredSearch params={params} mode={modeOf(params)} query={query} onQueryChange={setQuery} />
      ) : (
        <SearchMyLists query={query} onQueryChange={setQuery} />
      )}
    </div>
  )
}

function modeOf({ scope = 'all' }: SearchPageParams) {
  if (scope === 'birthday') return scope
  return scope === 'all' ? getPlanningMode() : 'christmas'
}
