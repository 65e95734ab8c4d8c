import { getRouteApi } from '@tanstack/react-router'
import { useKeptInHistory } from './kept-in-history'
import { SearchMyLists } from './my-lists/search-my-lists'

const route = getRouteApi('/_authenticated/search')

export function SearchPage() {
  const params = route.useSearch()
  const [query, setQuery] = useKeptInHistory('search text', params.q ?? '')
  return <SearchMyLists query={query} onQueryChange={setQuery} />
}
