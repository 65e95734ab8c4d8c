/*
 * Leads through the gift catalogue, from categories over subcategories to the results, or straight
 * to the results where stages are off. The browsing state holds the place and the filters, the
 * catalogue is fetched from it, and both are passed down to the filters and the gifts. Each part
 * changes only the browsing state, and the feed is then drawn again from that. The stage picks one
 * of three views, with the results as the fallback.
 */
import { Gift } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import type { CatalogueBrowseRequest, Receiver } from '../catalogue/catalogue-gift'
import { GAMING_PLATFORMS } from '../categories/gaming-platforms'
import {
  CATEGORY_LABELS,
  GAMING_GROUPS,
  hasSubcategories,
  SUBCATEGORIES_BY_CATEGORY,
} from '../categories/subcategories'
import { isFeaturedNoveltyShopActive } from '../shops/featured-novelty-shop'
import { FeaturedNoveltyShopCard } from '../shops/featured-novelty-shop-card'
import { FeaturedShopsStrip } from '../shops/featured-shops-strip'
import { GiftCategoryTiles } from '../tiles/gift-category-tiles'
import { SubcategoryTiles } from '../tiles/subcategory-tiles'
import type { BrowseLocation, BrowseStart } from './browse-location'
import { GiftFilters } from './gift-filters'
import { GiftResults } from './gift-results'
import type { ProductActions } from './product-card'
import { type Browsing, useBrowsing } from './use-browsing'
import { useCatalogue } from './use-catalogue'
import './gift-feed.css'

/**
 * What isn't named here, the product actions, is passed through to the results untouched.
 */
interface GiftFeedProps extends BrowseStart, ProductActions {
  occasion?: CatalogueBrowseRequest['occasion']
  /** Only what suits them. */
  receiver?: Receiver
  /** Whether what a gift is called names something that they must not have. */
  isAvoided?: (name: string) => boolean
  /** Leads through categories first. Birthdays start with the gifts. */
  showIdeasBrowse?: boolean
  /** Told of every step, so that the address can keep it. */
  onBrowseNavigate?: (location: BrowseLocation) => void
}

/** The gifts of all shops, to walk through, search and narrow down. */
export function GiftFeed({
  occasion = 'christmas',
  receiver,
  isAvoided,
  showIdeasBrowse = false,
  initialShop,
  initialCategory,
  initialBrowseStage,
  initialSubcategory,
  onBrowseNavigate,
  ...actions
}: GiftFeedProps) {
  // A birthday has no stages, even when the caller asks for them.
  const browsing = useBrowsing({
    hasStages: showIdeasBrowse && occasion !== 'birthday',
    initialShop,
    initialCategory,
    initialBrowseStage,
    initialSubcategory,
    onBrowseNavigate,
  })
  // Called before the stage is looked at, since hooks must run in the same order on each drawing.
  // The first view needs its joined shops as well.
  const catalogue = useCatalogue(browsing, { occasion, receiver, isAvoided })
  const { stage, category, filters, goTo } = browsing
  // Feeds without stages never show this card, whether or not the shop is active.
  const hasNoveltyShop = browsing.hasStages && isFeaturedNoveltyShopActive(catalogue.joined)

  if (stage === 'categories') {
    return (
      <div className="tov-boutique-shopping gift-feed" data-boutique-browse-stage={stage}>
        <GiftCategoryTiles
          selected={category}
          onSelect={browsing.chooseCategory}
          onBrowseAll={() => browsing.chooseCategory('all')}
        />
        {hasNoveltyShop && <FeaturedNoveltyShopCard />}
      </div>
    )
  }
  // The second check also covers an address that asks for subcategories of something without any,
  // such as gifts for him: it falls through to the results instead of an empty page.
  if (stage === 'subcategories' && hasSubcategories(category)) {
    return (
      <div className="tov-boutique-shopping" data-boutique-browse-stage={stage}>
        <SubcategoryTiles
          category={category}
          onBack={() => goTo('categories', 'all')}
          onChoose={(subcategory) => goTo('results', category, subcategory)}
        />
      </div>
    )
  }

  // Any occasion other than a birthday is worded as Christmas.
  const name = occasion === 'birthday' ? 'Birthday' : 'Christmas'
  // The card belongs to toys as a whole, so a search or a picked shop takes it away. Spaces alone
  // are no search.
  const isToyShelf = category === 'toys' && !filters.search.trim() && filters.shop === 'all'
  return (
    <section
      aria-label={`${name} gift inspiration`}
      className="tov-boutique-shopping gift-feed"
      data-boutique-browse-stage="results"
      data-occasion-gift-feed={occasion}
    >
      {browsing.hasStages ? <WaysBack browsing={browsing} /> : <Subcategories browsing={browsing} />}
      {category === 'games_tech' && <Platforms browsing={browsing} />}
      <h2 className="gift-feed-title font-display text-section">
        <Gift aria-hidden />
        {name} gift ideas
      </h2>
      {hasNoveltyShop && isToyShelf && <FeaturedNoveltyShopCard />}
      <FeaturedShopsStrip
        shops={catalogue.shops}
        onSelect={(id) => {
          // The strip reports an id, while the shop filter works by name, so the shop is looked up
          // first. An id that has meanwhile left the list does nothing.
          const shop = catalogue.shops.find((shop) => shop.id === id)
          if (shop) browsing.chooseShop(shop.name)
        }}
      />
      <GiftFilters browsing={browsing} catalogue={catalogue} />
      <GiftResults browsing={browsing} catalogue={catalogue} occasion={occasion} {...actions} />
    </section>
  )
}

/**
 * Takes the place of the chips where there are stages. The second link appears only for a category
 * with subcategories, so gifts for her have just the way back to the start.
 */
const WaysBack = ({ browsing: { category, goTo } }: { browsing: Browsing }) => (
  <nav aria-label="Gift category navigation" className="gift-feed-ways">
    <Button variant="link" className="px-0" onClick={() => goTo('categories', 'all')}>
      ← Gift categories
    </Button>
    {hasSubcategories(category) && (
      <Button variant="link" className="px-0" onClick={() => goTo('subcategories', category)}>
        Change {CATEGORY_LABELS[category]} section
      </Button>
    )}
  </nav>
)

/**
 * For feeds without stages, where the subcategory is changed in place, above the gifts. "All",
 * "him" and "her" have none and draw nothing.
 */
function Subcategories({ browsing: { category, subcategory, chooseSubcategory } }: { browsing: Browsing }) {
  if (!hasSubcategories(category)) return null
  const label = CATEGORY_LABELS[category]
  // Games and tech offer their groups here instead of the single subcategories, since the
  // platforms have chips of their own below.
  const choices = category === 'games_tech' ? GAMING_GROUPS : SUBCATEGORIES_BY_CATEGORY[category]
  return (
    <section aria-label={`${label} subcategories`}>
      <h3 className="mb-2 font-bold">{label} categories</h3>
      <fieldset aria-label="Filter gifts by subcategory" className="chip-line">
        {[{ id: 'all', label: 'All' }, ...choices].map(({ id, label }) => (
          <Chip key={id} chosen={id === subcategory} onClick={() => chooseSubcategory(id)}>
            {label}
          </Chip>
        ))}
      </fieldset>
    </section>
  )
}

/**
 * Platforms are one more filter beside the subcategory: picking one leaves the place in the
 * catalogue alone. The constant type on the first choice keeps its id a literal, as the filter
 * expects, rather than any string.
 */
const Platforms = ({ browsing: { filters, filter } }: { browsing: Browsing }) => (
  <section aria-label="Filter gaming products by platform">
    <h3 className="mb-2 font-bold">Shop by platform</h3>
    <fieldset aria-label="Gaming platform" className="chip-line">
      {[{ id: 'all', label: 'All platforms' } as const, ...GAMING_PLATFORMS].map(({ id, label }) => (
        <Chip key={id} chosen={id === filters.platform} onClick={() => filter({ platform: id })}>
          {label}
        </Chip>
      ))}
    </fieldset>
  </section>
)
