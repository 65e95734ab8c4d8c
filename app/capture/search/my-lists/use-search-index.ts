import { useEffect, useState } from 'react'
import { buildSearchEntries } from './index/build-search-entries'
import { indexSearchEntries, type SearchIndex } from './index/search-index'
import type { SearchedLists } from './index/searched-lists'
import { workInPauses } from './index/steps'

interface Kept {
  householdId: string
  lists: SearchedLists
  index: SearchIndex
}

/** Whoever comes back from a result finds the same results, before anything is read anew. */
let last: Kept | null = null

export const lastSearchIndex = () => last?.index

/** The index of these lists, made between the frames of the page. Until it is done, the one before serves. */
export function useSearchIndex(householdId: string | undefined, lists: SearchedLists | null) {
  const [index, setIndex] = useState(() => (last?.householdId === householdId ? last?.index : undefined))
  useEffect(() => {
    const isMade = last?.householdId === householdId && isSame(last?.lists, lists)
    if (!householdId || !lists || isMade) return
    const work = new AbortController()
    void workInPauses(indexSearchEntries(buildSearchEntries(lists)), work.signal).then((made) => {
      if (!made || work.signal.aborted) return
      last = { householdId, lists, index: made }
      setIndex(made)
    })
    return () => work.abort()
  }, [householdId, lists])
  return index
}

const isSame = (one: SearchedLists | undefined, other: SearchedLists | null) =>
  !!one && !!other && Object.entries(one).every(([name, value]) => value === Reflect.get(other, name))
