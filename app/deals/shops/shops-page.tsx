/*
 * Shows the partnered shops, either as a directory or as one chosen shop. Which of the two is
 * decided by the shop id in the address: a tile writes it there, and "All shops" takes it away
 * again. The directory comes from one hook and is passed down to the featured tiles and to the
 * searchable list, so a shop can stand in both. Gifts and vouchers themselves are browsed on the
 * offers page, to which a chosen shop leads.
 */
import { getRouteApi } from '@tanstack/react-router'
import { ArrowLeft, ShoppingBag } from 'lucide-react'
import { useState } from 'react'
import { useClock } from '~/app/core/calendar/use-clock'
import { publicConfig } from '~/app/core/configuration/public-config'
import { countOf } from '~/app/core/text/count-of'
import { FeaturedNoveltyShopCard } from '~/app/discovery/shops/featured-novelty-shop-card'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { FormField } from '~/app/ui/fields/form-field'
import { SearchInput } from '~/app/ui/fields/search-input'
import { PageTitle } from '~/app/ui/page/page-title'
import { useHeadingNext } from '~/app/ui/page/use-heading-next'
import { type ShopCategory, type ShopSummary, shopMatchesFilter, stockOf } from './shop-directory'
import { SPONSORED_SHOP_ID, SponsoredBookshopBanner } from './sponsored-bookshop-banner'
import { useShopDirectory } from './use-shop-directory'
import './shops-page.css'

/**
 * Gives typed access to this route's search and navigation without importing the route itself. The
 * id has to match the registered route.
 */
const route = getRouteApi('/_authenticated/shops')

/** The partnered shops that have gifts or offers now. */
export function ShopsPage() {
  // Kept in the address and not in state, so a reload or a shared link opens the same shop, and
  // going back returns to the list.
  const { shop: selectedId } = route.useSearch()
  const { shops, hasFailed, isLoading, hasNoveltyShop } = useShopDirectory(useClock())
  // Undefined when no shop is chosen, but also while the chosen one hasn't loaded or has nothing
  // to show. The title then falls back to the general one.
  const selected = shops.find(({ id }) => id === selectedId)
  const page = useHeadingNext(selectedId ?? '')
  // A failure is told above whatever did arrive, without hiding it. The loading text gives way as
  // soon as the first shops are there.
  return (
    <div ref={page} className="page">
      <div>
        <PageTitle eyebrow="✧ YOUR GIFTING SPACE ✧" title={selected?.name ?? 'Shop for something lovely'}>
          Find gifts and vouchers from partnered UK shops.
        </PageTitle>
        <p className="mt-1.5 text-support text-muted-foreground">
          We may earn a commission from affiliate links, at no extra cost to you.
        </p>
      </div>
      {hasFailed && <p role="alert">Some shop listings are temporarily unavailable.</p>}
      {isLoading && shops.length === 0 && <p role="status">Finding affiliated shops…</p>}
      {selectedId ? (
        <SelectedShop shop={selected} isLoading={isLoading} />
      ) : (
        <>
          {(isLoading || shops.length > 0 || hasNoveltyShop || publicConfig().sponsoredShop) && (
            <FeaturedShops shops={shops} hasNoveltyShop={hasNoveltyShop} />
          )}
          <AllShops shops={shops} isLoading={isLoading} />
        </>
      )}
    </div>
  )
}

/**
 * Without a shop it shows only the way back while loading, and says that there are no listings
 * once loading is over. Each button is off while its count is 0 or not known yet. The offers page
 * is given the shop's name for gifts but its id for vouchers.
 */
function SelectedShop({ shop, isLoading }: { shop: ShopSummary | undefined; isLoading: boolean }) {
  const navigate = route.useNavigate()
  return (
    <section aria-label="Selected shop" className="grid justify-items-start gap-3">
      <Button variant="link" className="px-0" onClick={() => navigate({ search: { shop: undefined } })}>
        <ArrowLeft />
        All shops
      </Button>
      {shop ? (
        <div className="selected-shop">
          <h2 className="font-display text-section">{shop.name}</h2>
          {shop.id === SPONSORED_SHOP_ID && <SponsoredBookshopBanner />}
          <p>{stockOf(shop, 'gift idea')}</p>
          <div>
            <Button
              variant="secondary"
              disabled={!shop.gifts}
              onClick={() => navigate({ to: '/offers', search: { view: 'gifts', retailer: shop.name } })}
            >
              Browse gifts
            </Button>
            <Button
              variant="secondary"
              disabled={!shop.vouchers}
              onClick={() => navigate({ to: '/offers', search: { view: 'offers', shop: shop.id } })}
            >
              View vouchers
            </Button>
          </div>
        </div>
      ) : (
        !isLoading && <p>No current verified listings for this shop.</p>
      )}
    </section>
  )
}

const FeaturedShops = ({ shops, hasNoveltyShop }: { shops: ShopSummary[]; hasNoveltyShop: boolean }) => (
  <section aria-label="Featured shops" className="shops-section">
    <h2 className="font-display text-section">⭐ Featured shops</h2>
    <SponsoredBookshopBanner />
    {hasNoveltyShop && <FeaturedNoveltyShopCard />}
    <ShopTiles shops={featuredOf(shops)} className="featured-shops" />
  </section>
)

/** The shop that pays for it, then those with most to show. */
const featuredOf = (shops: ShopSummary[]) => {
  // A count that isn't known is null and weighs 0, so a shop with 3 gifts and unknown vouchers
  // weighs 3. Infinity puts the sponsored shop ahead of any count, provided it is in the
  // directory.
  const weight = ({ id, gifts, vouchers }: ShopSummary) =>
    id === SPONSORED_SHOP_ID ? Number.POSITIVE_INFINITY : Number(gifts) + Number(vouchers)
  // Sorted as a copy, because sorting in place would also change the order of the list of all
  // shops. Equal weights keep the order by name, and four are shown at most.
  return shops.toSorted((a, b) => weight(b) - weight(a)).slice(0, 4)
}

/**
 * Shown in this order. "all" is not a category of any shop but switches the filter off.
 */
const SHOP_CATEGORY_CHIPS: { id: ShopCategory | 'all'; label: string }[] = [
  { id: 'all', label: 'All shops' },
  { id: 'games_tech', label: '🎮 Games & Tech' },
  { id: 'beauty', label: '💄 Beauty & Fragrance' },
  { id: 'toys', label: '🧸 Toys' },
  { id: 'books', label: '📚 Books' },
  { id: 'gifts_more', label: '🎁 Gifts & More' },
]

/**
 * Search and chip narrow the list together. While shops are still loading, an empty result shows
 * neither a count nor "No matching shops found", since a match may still arrive.
 */
function AllShops({ shops, isLoading }: { shops: ShopSummary[]; isLoading: boolean }) {
  // Search and chip live in this component, which goes away while a shop is selected, so both
  // start afresh on the way back.
  const [search, setSearch] = useState('')
  const [chip, choose] = useState<ShopCategory | 'all'>('all')
  // Worked out on each render, so shops that arrive late pass through the filter already chosen.
  const shown = shops.filter((shop) => shopMatchesFilter(shop, search, chip))
  return (
    <section aria-label="All shops" className="shops-section">
      <h2 className="font-display text-section">🛍️ All shops</h2>
      <FormField label="Search shops">
        <SearchInput
          maxLength={100}
          placeholder="Search for a shop…"
          value={search}
          onChange={({ target }) => setSearch(target.value)}
        />
      </FormField>
      <fieldset aria-label="Shop by category" className="chip-line">
        {SHOP_CATEGORY_CHIPS.map(({ id, label }) => (
          <Chip key={id} chosen={id === chip} onClick={() => choose(id)}>
            {label}
          </Chip>
        ))}
      </fieldset>
      <p role="status" className="text-small text-muted-foreground">
        {(shown.length > 0 || !isLoading) && countOf(shown.length, 'shop')}
      </p>
      {shown.length > 0 && <ShopTiles shops={shown} className="shop-directory" />}
      {shown.length === 0 && !isLoading && <p>No matching shops found.</p>}
    </section>
  )
}

/**
 * The class name goes straight to the grid, which lets the featured shops and the full list be
 * laid out differently. A click changes only the address, and the page then draws the selected
 * shop.
 */
function ShopTiles({ shops, ...grid }: { shops: ShopSummary[]; className: string }) {
  const navigate = route.useNavigate()
  return (
    <div {...grid}>
      {shops.map((shop) => (
        <button
          key={shop.id}
          type="button"
          className="shop-tile"
          onClick={() => navigate({ search: { shop: shop.id } })}
        >
          <ShoppingBag aria-hidden />
          <strong>{shop.name}</strong> <span>{stockOf(shop, 'gift')}</span>
        </button>
      ))}
    </div>
  )
}
