/*
 * Turns the browsing state into a request, reads its pages and prepares the gifts and choices to
 * show. Two queries feed it besides the pages: the joined shops, and the gift feed, which is only
 * read from the cache. Both help to find a shop's number from its name, which must be known before
 * the first page is asked for.
 */
import { skipToken, useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { publicConfig } from '~/app/core/configuration/public-config'
import type { CatalogueBrowseRequest, CatalogueGift, Receiver } from '../catalogue/catalogue-gift'
import { giftFeedQuery, joinedShopsQuery } from '../catalogue/catalogue-queries'
import type { Shop } from '../shops/shop-popularity'
import { categoryChoices, giftsForOccasion, shopChoices, shopIdOf, shownGifts } from './shown-gifts'
import type { Browsing } from './use-browsing'

export type Catalogue = ReturnType<typeof useCatalogue>

interface CatalogueFor {
  occasion: CatalogueBrowseRequest['occasion']
  receiver?: Receiver
  isAvoided?: ((name: string) => boolean) | undefined
}

/** The gifts for what is being browsed, page by page, and the shops and categories to choose from. */
export function useCatalogue(browsing: Browsing, { occasion, receiver, isAvoided }: CatalogueFor) {
  const userId = useAuth().user?.id
  const publisherId = publicConfig().affiliatePublisherId
  const { data: joined = noShops, isLoading: areShopsLoading } = useQuery(joinedShopsQuery(userId))
  // Read where the page of all shops has left it, never asked for here.
  const feed = useQuery({ ...giftFeedQuery(userId), enabled: false }).data?.gifts ?? noGifts

  const { category, subcategory, filters, settledSearch } = browsing
  // The search is taken out because it changes with each key; the request carries settledSearch
  // instead.
  const { search: _, shop, platform, ...others } = filters
  const shopId = shopIdOf(shop, joined, feed)
  // Part of the query key, so a change in any field begins a list of its own at cursor 0.
  const request = {
    search: settledSearch,
    filter: category,
    subcategory,
    platform: category === 'games_tech' ? platform : 'all',
    category: others.category,
    priceBand: others.priceBand,
    giftSort: others.giftSort,
    shopId,
    bundlesOnly: others.bundlesOnly,
    occasion,
    ...receiver,
  } as const
  // An address names its shop before anybody knows the number.
  const isShopKnown = shopId !== '0' || !areShopsLoading
  // While one of these is missing the query gets skipToken and waits, without an error.
  const isAsked = !!userId && browsing.isSettled && browsing.stage === 'results' && isShopKnown
  const pages = useInfiniteQuery({
    queryKey: ['christmas-catalogue', userId, request],
    queryFn: isAsked
      ? async ({ pageParam: cursor }) =>
          (await import('../catalogue/catalogue.functions')).browseChristmasCataloguePage({
            data: { ...request, cursor },
          })
      : skipToken,
    initialPageParam: 0,
    // A null cursor ends the paging: hasNextPage turns false.
    getNextPageParam: (last) => last.nextCursor,
    staleTime: 2 * 60 * 1_000,
    retry: 1,
  })

  const read = pages.data?.pages
  // The pages are joined before titles are compared, as a title of the first may come back in the
  // second. The memo only holds while isAvoided stays the same function.
  const gifts = useMemo(
    () =>
      shownGifts(read ?? [], publisherId).filter(({ title, family }) => !isAvoided?.(`${title} ${family}`)),
    [read, publisherId, isAvoided],
  )
  // Taken from the feed rather than the pages, so the choices don't shrink as filters narrow the
  // list.
  const choices = useMemo(() => {
    const suitable = giftsForOccasion(feed, occasion, publisherId)
    return { categories: categoryChoices(suitable), shops: shopChoices(suitable, joined) }
  }, [feed, joined, occasion, publisherId])

  return {
    ...choices,
    joined,
    gifts,
    pages,
    isLimited: read?.some(({ coverageLimited }) => coverageLimited) ?? false,
  }
}

/**
 * Kept outside the hook, since a new [] at each render would make the memos run again.
 */
const noShops: Shop[] = []
const noGifts: CatalogueGift[] = []
