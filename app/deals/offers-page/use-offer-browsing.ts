import { getRouteApi, useRouter } from '@tanstack/react-router'
import { useState } from 'react'
import type { OfferSort } from '../offers/finding/sort-offers'
import { addressOf, type OfferPlace, placeInAddress } from './offer-place'

const route = getRouteApi('/_authenticated/offers')

export const OFFERS_PAGE_SIZE = 24

/** What narrows and orders the offers, and how many of them are shown. */
interface OfferFilters {
  search: string
  sort: OfferSort
  count: number
}

const NO_FILTERS: OfferFilters = { search: '', sort: 'best', count: OFFERS_PAGE_SIZE }
const everything = { category: 'all', subcategory: 'all' } as const

export type OfferBrowsing = ReturnType<typeof useOfferBrowsing>

/** Where somebody is among the offers and what they narrowed them to. The address keeps the place alone. */
export function useOfferBrowsing() {
  const navigate = route.useNavigate()
  const { history } = useRouter()
  const address = placeInAddress(route.useSearch())
  const at = keyOf(address, route.useRouteContext().lookedFrom)
  // What was chosen without a new address holds as long as that stays.
  const [chosen, choose] = useState<{ at: string; place: OfferPlace } | null>(null)
  const place = chosen?.at === at ? chosen.place : address
  // A look at one shop has filters of its own: on the way back, the others are as they were.
  const [look, setLook] = useState<{ at: string; filters: OfferFilters } | null>(null)
  const isLook = look?.at === at
  const [others, setOthers] = useState(NO_FILTERS)
  const filters = isLook ? look.filters : others

  function filter(changes: Partial<OfferFilters>) {
    const next = { ...filters, count: OFFERS_PAGE_SIZE, ...changes }
    if (isLook) setLook({ at, filters: next })
    else setOthers(next)
  }

  function goTo(next: Partial<OfferPlace> & Pick<OfferPlace, 'stage'>, replace = false) {
    choose(null)
    setLook(null)
    return navigate({ search: addressOf({ ...everything, shop: null, ...next }), replace })
  }

  function chooseShop(shop: string | null) {
    setLook(null)
    setOthers({ ...filters, count: OFFERS_PAGE_SIZE, search: shop ? '' : filters.search })
    choose({ at, place: { ...place, ...(shop && everything), shop } })
  }

  function lookAtShop(shop: string) {
    const search = addressOf({ stage: 'results', ...everything, shop })
    const lookedFrom = history.location.state.__TSR_index
    setLook({
      at: keyOf(placeInAddress(search), lookedFrom),
      filters: { ...NO_FILTERS, sort: 'savings' },
    })
    return navigate({ search, state: { lookedFrom } })
  }

  function reset() {
    setLook(null)
    setOthers(NO_FILTERS)
    choose({ at, place: { ...place, ...everything, shop: null } })
  }

  return {
    ...place,
    filters,
    filter,
    goTo,
    chooseShop,
    lookAtShop,
    reset,
    goBack: isLook && place.shop ? () => history.back() : null,
  }
}

/** All shops may have been chosen where the address names one: a look at that shop is a step of its own all the same. */
const keyOf = (place: OfferPlace, lookedFrom?: number) => JSON.stringify([place, lookedFrom])

declare module '@tanstack/react-router' {
  interface HistoryState {
    /** For a look at one shop, the step before it. */
    lookedFrom?: number
  }
}
