const CATALOGUE_SEARCH_STOP_WORDS = new Set('a an and for the of with to my in'.split(' '))

/** Nothing sensible can be found for it. Without any search the catalogue is browsed as it is. */
export function isTooShortCatalogueSearch(search: string) {
  const typed = search.trim().toLowerCase()
  return typed.length === 1 || CATALOGUE_SEARCH_STOP_WORDS.has(typed)
}
