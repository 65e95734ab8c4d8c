/*
 * Keeps where somebody is in the catalogue and which filters they set, as two separate states that
 * the choose functions change together. The location starts from the address and follows it when
 * it changes; moves made with goTo are reported back through onBrowseNavigate. The typed search is
 * kept as it is, and a second, delayed copy of it tells when it is worth asking the server.
 */
import { useEffect, useState } from 'react'
import type { GiftSort, PriceBand } from '../catalogue/catalogue-gift'
import type { GamingPlatform } from '../categories/gaming-platforms'
import { CATEGORY_LABELS, hasSubcategories } from '../categories/subcategories'
import {
  type BrowseCategory,
  type BrowseLocation,
  type BrowseStage,
  type BrowseStart,
  startOf,
} from './browse-location'
import { isTooShortCatalogueSearch } from './catalogue-search'

/** What narrows and orders the gifts shown. */
interface GiftFilters {
  search: string
  /** The label picked under "Gift category". */
  category: string
  platform: 'all' | GamingPlatform
  priceBand: PriceBand
  giftSort: GiftSort
  /** By its name. */
  shop: string
  bundlesOnly: boolean
}

const NO_FILTERS: GiftFilters = {
  search: '',
  category: 'all',
  platform: 'all',
  priceBand: 'all',
  giftSort: 'recommended',
  shop: 'all',
  bundlesOnly: false,
}

interface BrowsingOptions extends BrowseStart {
  /** Categories come first, and the address keeps the way through them. */
  hasStages: boolean
  onBrowseNavigate?: (location: BrowseLocation) => void
}

export type Browsing = ReturnType<typeof useBrowsing>

/** Where somebody is in the catalogue and what they narrowed it to. */
export function useBrowsing({ hasStages, onBrowseNavigate, ...start }: BrowsingOptions) {
  // The rest object is new at each render, so it is compared as text.
  const given = JSON.stringify(start)
  const [followed, follow] = useState(given)
  const [location, setLocation] = useState(() =>
    hasStages ? startOf(start) : startOf({ ...start, initialBrowseStage: 'results' }),
  )
  const [filters, setFilters] = useState({ ...NO_FILTERS, shop: start.initialShop ?? 'all' })
  // The address changed, as after the browser's own way back.
  if (given !== followed) {
    // Setting state while rendering makes React render again at once. Without this line given and
    // followed would stay different, and the renders would not end.
    follow(given)
    if (hasStages) setLocation(startOf(start))
    // In this render followed is still the old text. A shop picked by hand survives unless the
    // address itself names another one than before.
    const { initialShop } = JSON.parse(followed) as BrowseStart
    if (initialShop !== start.initialShop) filter({ shop: start.initialShop ?? 'all' })
  }

  const settledSearch = useSettled(filters.search.trim())
  const { category, subcategory, stage } = location
  const isTooShort = isTooShortCatalogueSearch(filters.search)

  function filter(changed: Partial<GiftFilters>) {
    setFilters((before) => ({ ...before, ...changed }))
  }

  function goTo(stage: BrowseStage, category: BrowseCategory, subcategory = 'all') {
    const next = { stage, category, subcategory }
    setLocation(next)
    onBrowseNavigate?.(next)
  }

  return {
    hasStages,
    stage: stage === 'subcategories' && !hasSubcategories(category) ? 'results' : stage,
    category,
    subcategory,
    filters,
    settledSearch,
    isTooShort,
    isSettled: !isTooShort && filters.search.trim() === settledSearch,
    filter,
    goTo,
    // Search, shop, label, platform and price go with the old category; the order and the bundles
    // switch stay.
    chooseCategory(category: BrowseCategory) {
      const { giftSort, bundlesOnly } = filters
      setFilters({ ...NO_FILTERS, giftSort, bundlesOnly })
      goTo(hasSubcategories(category) ? 'subcategories' : 'results', category)
    },
    chooseSubcategory: (subcategory: string) => setLocation({ ...location, subcategory }),
    // A platform is only sent for games_tech, so its label moves the location there as well. The
    // other labels leave it at 'all' and narrow by the filter alone.
    chooseLabel(label: string) {
      filter({ category: label, platform: 'all' })
      const category = label === CATEGORY_LABELS.games_tech ? 'games_tech' : 'all'
      setLocation({ ...location, category, subcategory: 'all' })
    },
    chooseShop(shop: string) {
      filter({ shop, category: 'all', search: '' })
      setLocation({ ...location, category: 'all', subcategory: 'all' })
    },
    reset() {
      setFilters(NO_FILTERS)
      setLocation({ ...location, subcategory: 'all' })
    },
  }
}

const STILL_FOR = 350

/** A text, once nobody has changed it for a moment. */
function useSettled(text: string) {
  const [settled, settle] = useState(text)
  useEffect(() => {
    // The cleanup stops the timer of the text before: "tra", "trai" and "train", typed less than
    // 350 ms apart, give one change, to "train".
    const timer = setTimeout(settle, STILL_FOR, text)
    return () => clearTimeout(timer)
  }, [text])
  return settled
}
