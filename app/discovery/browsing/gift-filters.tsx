/*
 * Draws the search field and the folding panel of choices above the gifts. Nothing chosen is kept
 * here: each field shows a value from the browsing state and writes its change straight back
 * there, so the gifts follow at once and there is no button to apply it. Only whether the panel is
 * open is local. The catalogue supplies the names of categories and shops to choose from.
 */
import { SlidersHorizontal } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { FormField } from '~/app/ui/fields/form-field'
import { SearchInput } from '~/app/ui/fields/search-input'
import { Select } from '~/app/ui/fields/select'
import type { GiftSort, PriceBand } from '../catalogue/catalogue-gift'
import { CATEGORY_LABELS, hasSubcategories } from '../categories/subcategories'
import type { Browsing } from './use-browsing'
import type { Catalogue } from './use-catalogue'

interface GiftFiltersProps {
  browsing: Browsing
  catalogue: Catalogue
}

/**
 * Ties the button to the panel it opens, for screen readers. As an id it must occur once on a
 * page, so there is room for one toolbar.
 */
const PANEL = 'gift-feed-advanced-filters'

/** Searches and narrows the gifts below. */
export function GiftFilters({ browsing, catalogue }: GiftFiltersProps) {
  // A closed panel is only hidden, not removed, so the id that the button refers to is there at
  // any time.
  const [isOpen, open] = useState(false)
  const { category, filters, filter } = browsing
  // False for everything, him and her, which then get the general wording in the search field.
  const within = hasSubcategories(category) && CATEGORY_LABELS[category]
  // Leaves out the search and the subcategory, which is why the panel asks for those two
  // separately before it offers a reset.
  const count = activeFilterCount(browsing)
  return (
    <div data-gift-filter-toolbar className="gift-filters">
      <div className="gift-filters-line">
        <SearchInput
          maxLength={100}
          aria-label={within ? `Search within ${within}` : 'Search gifts'}
          placeholder={within ? `Search ${within}…` : 'Search gifts, shops…'}
          value={filters.search}
          onChange={({ target }) => filter({ search: target.value })}
          onClear={() => filter({ search: '' })}
          clearLabel="Clear gift search"
        />
        <Button variant="outline" aria-expanded={isOpen} aria-controls={PANEL} onClick={() => open(!isOpen)}>
          <SlidersHorizontal />
          Filters
          {count > 0 && (
            <span role="img" aria-label={countOf(count, 'active filter')} className="gift-filters-count">
              {count}
            </span>
          )}
        </Button>
      </div>
      {!isOpen && count > 0 && (
        <p className="gift-filters-active">
          {countOf(count, 'filter')} active
          <Reset browsing={browsing} />
        </p>
      )}
      <div id={PANEL} hidden={!isOpen} className="gift-filters-panel">
        <Choices browsing={browsing} catalogue={catalogue} />
        <div className="flex flex-wrap justify-between gap-2">
          {(count > 0 || filters.search.trim() || browsing.subcategory !== 'all') && (
            <Reset browsing={browsing} />
          )}
          <Button variant="secondary" onClick={() => open(false)}>
            View catalogue results
          </Button>
        </div>
      </div>
    </div>
  )
}

/**
 * Offered under the closed toolbar and inside the panel, never in both at once.
 */
const Reset = ({ browsing }: { browsing: Browsing }) => (
  <Button variant="link" className="px-0" onClick={browsing.reset}>
    Reset
  </Button>
)

/**
 * Counts the filters that differ from their resting value: a price under £10 sorted by lowest
 * price makes 2. A platform counts only within games and tech, the one category where its chips
 * are shown, so a leftover one elsewhere doesn't puzzle anybody.
 */
function activeFilterCount({ category, filters }: Browsing) {
  const { platform, priceBand, giftSort, shop, bundlesOnly } = filters
  return [
    filters.category !== 'all',
    priceBand !== 'all',
    giftSort !== 'recommended',
    shop !== 'all',
    bundlesOnly,
    platform !== 'all' && category === 'games_tech',
  ].filter(Boolean).length
}

/**
 * Two categories meet here: the one browsed, which is the place in the catalogue, and the one in
 * the filters, picked by its label from the list. Two of the sort orders are listed but can't be
 * picked.
 */
function Choices({ browsing, catalogue }: GiftFiltersProps) {
  const { category, filters, filter } = browsing
  // Changes only the wording of the default order, not its value. Price, sets and platform don't
  // count towards it.
  const isNarrowed =
    filters.search.trim() || category !== 'all' || filters.category !== 'all' || filters.shop !== 'all'
  return (
    <>
      <FormField label="Gift category">
        <Select value={filters.category} onChange={({ target }) => browsing.chooseLabel(target.value)}>
          <option value="all">All gift categories</option>
          <Names of={catalogue.categories} />
        </Select>
      </FormField>
      <FormField label="Price">
        <Select
          aria-label="Gift price range"
          value={filters.priceBand}
          onChange={({ target }) => filter({ priceBand: target.value as PriceBand })}
        >
          <option value="all">Any price</option>
          <option value="under-10">Under £10</option>
          <option value="10-25">£10–£25</option>
          <option value="25-50">£25–£50</option>
          <option value="50-100">£50–£100</option>
          <option value="over-100">Over £100</option>
        </Select>
      </FormField>
      <FormField label="Sort">
        <Select
          aria-label="Sort gifts"
          value={filters.giftSort}
          onChange={({ target }) => filter({ giftSort: target.value as GiftSort })}
        >
          <option value="recommended">{isNarrowed ? 'Browse catalogue' : 'Gift inspiration'}</option>
          <option value="price-low">Lowest price</option>
          <option value="price-high">Highest price</option>
          <option value="discount" disabled>
            Price drops
          </option>
          <option value="popular" disabled>
            Most bought (verified)
          </option>
          <option value="saved">Most saved</option>
        </Select>
      </FormField>
      <FormField label="Shop">
        <Select
          aria-label="Filter gifts by shop"
          value={filters.shop}
          onChange={({ target }) => filter({ shop: target.value })}
        >
          <option value="all">All shops</option>
          <Names of={shopNames(catalogue, filters.shop)} />
        </Select>
      </FormField>
      <Checkbox
        checked={filters.bundlesOnly}
        onChange={({ target }) => filter({ bundlesOnly: target.checked })}
      >
        Gift sets & bundles only
      </Checkbox>
    </>
  )
}

/**
 * Without a value of its own an option reports its text, so the name itself reaches the filter.
 * Names also serve as keys and must not repeat.
 */
const Names = ({ of: names }: { of: string[] }): ReactNode =>
  names.map((name) => <option key={name}>{name}</option>)

/** The picked one among them, also before the shops are known. */
const shopNames = ({ shops }: Catalogue, picked: string) => {
  // Two shops of the same name become one choice, which keeps the keys unique.
  const names = new Set(shops.map(({ name }) => name))
  // "All" has an option of its own and isn't added. A picked shop already listed keeps its place;
  // an unknown one goes last, so that the field has an option to show for it.
  return picked === 'all' ? [...names] : [...names.add(picked)]
}
