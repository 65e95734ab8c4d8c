/*
 * Loads the offers of all shops and of the chosen shop, then shows one of the two lists with the
 * tools that narrow it. The place and the filters come from the browsing object, and each control
 * changes them through its functions. The outer component settles loading and failure; the inner
 * one searches and sorts, sets advertisements apart, cuts the list to a page and draws the cards.
 * The list of shops comes from the full set even while one shop is shown.
 */
import { Link } from '@tanstack/react-router'
import { Fragment, type ReactNode, useDeferredValue, useEffect, useMemo } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { useClock } from '~/app/core/calendar/use-clock'
import { hasSubcategories } from '~/app/discovery/categories/subcategories'
import { favouriteFromOffer } from '~/app/discovery/favourites/favourite-record'
import { useSavedFavourites } from '~/app/discovery/favourites/use-saved-favourites'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { FeaturedShopsStrip } from '~/app/discovery/shops/featured-shops-strip'
import { type Shop, sortShopsByPopularity } from '~/app/discovery/shops/shop-popularity'
import { Button } from '~/app/ui/button'
import { Skeleton } from '~/app/ui/skeleton'
import { OfferCard } from '../offer-card/offer-card'
import { useFoundOffers } from '../offers/finding/use-found-offers'
import { filterCurrentOffers } from '../offers/rules/current-offers'
import { idsNewestLast, markOffersSeen } from '../offers/seen-offers'
import { useAwinShopOffers, useCurrentAwinOffers } from '../offers/use-offers'
import { FeaturedAds, isFeaturedAd, useMinimisedAds } from './featured-ads'
import { OfferTools } from './offer-tools'
import { OFFERS_PAGE_SIZE, type OfferBrowsing } from './use-offer-browsing'
import './offer-results.css'

interface OfferResultsProps {
  browsing: OfferBrowsing
  onQuickAdd: (record: QuickAddRecord) => void
}

/** The offers that were asked for, with all that narrows them down. */
export function OfferResults({ browsing, onQuickAdd }: OfferResultsProps) {
  const { category, shop, filters, goTo } = browsing
  const userId = useAuth().user?.id
  const now = useClock()
  const all = useCurrentAwinOffers()
  const ofShop = useAwinShopOffers(shop)
  // Both hooks above run on every render, as React needs them in a steady order, and the choice
  // between their results is made only here.
  const asked = shop ? ofShop : all

  const allOffers = all.data?.offers
  // The offers themselves come first.
  const listed = useDeferredValue(allOffers)
  // Built from all shops' offers, so the shop selector keeps its other choices while one shop is
  // open. `now` is a dependency because an offer can stop being current without new data arriving,
  // and its shop may then have to go.
  const shops = useMemo(() => shopsOf(filterCurrentOffers(listed ?? [], now)), [listed, now])
  // Waits for loaded data and uses the list that isn't deferred. It runs again for another user or
  // a new list, but not for a change of filters.
  useEffect(() => {
    if (allOffers) markOffersSeen(userId, idsNewestLast(allOffers))
  }, [userId, allOffers])

  const hasSearch = filters.search.trim() !== ''
  // The shops strip and the advertisements belong to the unfiltered start only. A search of
  // nothing but spaces still counts as no search.
  const showsStart = !shop && category === 'all' && !hasSearch
  // Data is tested before errors, so offers that are already loaded stay on screen when a later
  // refresh fails. A paused request counts as unavailable, since otherwise the loading message
  // would stay for as long as the pause lasts.
  return (
    <div className="offer-results">
      <h2 className="sr-only">Deals and discount codes</h2>
      <Button
        variant="link"
        className="justify-self-start px-0"
        onClick={() =>
          goTo(hasSubcategories(category) ? { stage: 'subcategories', category } : { stage: 'categories' })
        }
      >
        {hasSubcategories(category) ? '← Subcategories' : '← Offer categories'}
      </Button>
      {showsStart && <FeaturedShopsStrip shops={shops} onSelect={browsing.lookAtShop} />}
      <OfferTools browsing={browsing} shops={shops} />
      {browsing.goBack && (
        <Button variant="link" className="justify-self-start px-0" onClick={browsing.goBack}>
          ← Back to deals & offers
        </Button>
      )}
      {asked.data ? (
        <Offers
          browsing={browsing}
          source={{ key: [userId, shop], version: asked.dataUpdatedAt, offers: asked.data.offers }}
          now={now}
          shopName={shops.find(({ id }) => id === shop)?.name}
          showsAds={showsStart && filters.sort === 'best'}
          onQuickAdd={onQuickAdd}
        />
      ) : asked.isError || asked.isPaused ? (
        <Unavailable onRetry={asked.refetch} onAllShops={shop ? () => browsing.chooseShop(null) : null} />
      ) : (
        <Checking>{shop ? 'Checking shop offers…' : 'Checking offers…'}</Checking>
      )}
    </div>
  )
}

/** Each shop once, by the name that its last offer gives it. */
function shopsOf(offers: AffiliateOffer[]) {
  const names = new Map<string, string>()
  // A repeated id changes the name but keeps its first position: ids 7, 9, 7 go into the sort as
  // 7, 9.
  for (const { advertiserId, retailer } of offers) names.set(advertiserId, retailer)
  return sortShopsByPopularity(Array.from(names, ([id, name]): Shop => ({ id, name })))
}

interface OffersProps extends OfferResultsProps {
  /**
   * Taken from the hook's own first parameter, so the two can't drift apart.
   */
  source: Parameters<typeof useFoundOffers>[0]
  now: number
  shopName: string | undefined
  /** Advertisements may stand among them. */
  showsAds: boolean
}

function Offers({ browsing, source, now, shopName, showsAds, onQuickAdd }: OffersProps) {
  const { category, subcategory, shop, filters, filter } = browsing
  const { search, sort, count } = filters
  const { found, isLooking } = useFoundOffers(source, { search, category, subcategory, sort }, now)
  const favourites = useSavedFavourites(useAuth().user?.id)
  const [isMinimised, minimise] = useMinimisedAds()

  // The order of these three tests matters. No offers at all is told apart from offers that don't
  // match, and a search that has no result yet must not be reported as one that found nothing.
  if (source.offers.length === 0) return <NoneYet ofShop={!!shop} onAllShops={browsing.reset} />
  if (!found) return <Checking>{shop ? 'Checking shop offers…' : 'Checking offers…'}</Checking>
  if (found.length === 0) return <NoneFound codesOnly={sort === 'vouchers'} onReset={browsing.reset} />

  const ads = showsAds ? found.filter(isFeaturedAd) : []
  const hasOpenAds = ads.length > 0 && !isMinimised
  // Open advertisements are taken out of the list so that they don't appear twice; minimised, they
  // go back among the ordinary cards. With 30 found, 3 of them advertisements, and a count of 24,
  // open ones leave 27 offers with 3 still to show, and minimised ones leave 30 with 6 to show.
  const offers = hasOpenAds ? found.filter((offer) => !isFeaturedAd(offer)) : found
  const shown = offers.slice(0, count)
  const left = offers.length - shown.length

  // Draws advertisements and ordinary offers alike, so both have the same favourite and quick add
  // behaviour. Within one shop the way to more from that shop is left out.
  const card = (offer: AffiliateOffer) => {
    // One record serves both the saved check and the toggle, so they speak of the same favourite.
    // A single pending save marks all cards as saving, not just its own.
    const favourite = favouriteFromOffer(offer)
    return (
      <OfferCard
        key={offer.id}
        offer={offer}
        now={now}
        onQuickAdd={onQuickAdd}
        isFavourite={favourites.isSaved(favourite)}
        favouriteSaving={!favourites.ready || favourites.pendingKey !== null}
        onToggleFavourite={() => favourites.toggle(favourite)}
        onMoreFromShop={shop ? undefined : browsing.lookAtShop}
      />
    )
  }
  // Depends on there being advertisements, not on their being open: the minimised block must stay,
  // as it holds the button that opens it again.
  const featured = ads.length > 0 && (
    <FeaturedAds isMinimised={isMinimised} onMinimise={minimise} now={now}>
      {ads.map(card)}
    </FeaturedAds>
  )
  // Reached when each offer found is an open advertisement, so there is no further list to count
  // or page through.
  if (shown.length === 0) return featured

  // Parts that don't apply are false or empty and are filtered out before joining. 27 offers
  // beside open advertisements read "27 more offers from 5 shops". The number covers the whole
  // list, not just the cards shown so far.
  const words = [
    offers.length,
    search.trim() && 'matching',
    hasOpenAds && 'more',
    sort === 'vouchers' ? 'discount codes' : 'offers',
    'from',
    shop
      ? (shopName ?? 'this shop')
      : `${new Set(offers.map(({ advertiserId }) => advertiserId)).size} shops`,
  ]
  // The advertisements follow the sixth card, or the last if there are fewer: with 4 cards, min(5,
  // 3) is 3, which is the fourth. The button names what the next press really adds, so 3 when 3
  // are left and not 24.
  return (
    <>
      <p role="status" className="offer-note">
        {words.filter((word) => word !== false && word !== '').join(' ')}
      </p>
      <div className="offers" aria-busy={isLooking}>
        {shown.map((offer, place) => (
          <Fragment key={offer.id}>
            {card(offer)}
            {place === Math.min(5, shown.length - 1) && featured}
          </Fragment>
        ))}
      </div>
      {left > 0 && (
        <Button variant="outline" size="lg" onClick={() => filter({ count: count + OFFERS_PAGE_SIZE })}>
          Show {Math.min(OFFERS_PAGE_SIZE, left)} more offers
        </Button>
      )}
    </>
  )
}

const Checking = ({ children }: { children: ReactNode }) => (
  <div role="status" aria-label="Loading current offers" className="grid gap-3">
    <p className="offer-note busy-label">
      <span className="busy-ring" />
      {children}
    </p>
    <div className="offers">
      {[1, 2, 3].map((place) => (
        <Skeleton key={place} className="h-60 rounded-2xl" />
      ))}
    </div>
  </div>
)

interface UnavailableProps {
  onRetry: () => unknown
  /**
   * Null when no shop is chosen, which leaves the button out.
   */
  onAllShops: (() => void) | null
}

/**
 * The retry is called inside a function of its own, so the click event isn't passed to it as an
 * argument.
 */
const Unavailable = ({ onRetry, onAllShops }: UnavailableProps) => (
  <section role="alert" className="offer-message">
    <h2 className="font-display text-section">We couldn't load offers right now</h2>
    <p>Please try again in a moment.</p>
    <Button variant="outline" onClick={() => onRetry()}>
      Try again
    </Button>
    {onAllShops && (
      <Button variant="link" onClick={onAllShops}>
        All shops
      </Button>
    )}
  </section>
)

/**
 * The button here gets the full reset, which clears category, search and sorting as well. The
 * similar button after a failed load only drops the shop.
 */
const NoneYet = ({ ofShop, onAllShops }: { ofShop: boolean; onAllShops: () => void }) => (
  <section className="offer-message">
    <h2 className="font-display text-section">
      {ofShop ? 'No offers found for this shop' : 'No offers available'}
    </h2>
    <p>
      {ofShop
        ? 'Check back soon, or try another shop.'
        : 'Check back soon for new deals, or browse gift ideas.'}
    </p>
    {ofShop && (
      <Button variant="secondary" onClick={onAllShops}>
        Show all shops
      </Button>
    )}
    <Link to="/search" search={{ discover: 'gifts' }} className="text-link">
      Explore gifts in Gift Finder
    </Link>
  </section>
)

/**
 * `codesOnly` changes the wording alone. The reset also puts the sorting back to "best", so it
 * leads out of a list of codes.
 */
const NoneFound = ({ codesOnly, onReset }: { codesOnly: boolean; onReset: () => void }) => (
  <section className="offer-message">
    <h2 className="font-display text-section">
      {codesOnly ? 'No matching discount codes' : 'No matching offers right now'}
    </h2>
    <p>
      {codesOnly
        ? 'There are no current discount codes matching your search.'
        : 'No offers match your search or filters.'}
    </p>
    <Button variant="secondary" onClick={onReset}>
      Show all shops
    </Button>
    <Link to="/search" search={{ discover: 'gifts' }} className="text-link">
      Browse products in Gift Finder
    </Link>
  </section>
)
