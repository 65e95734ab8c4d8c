/*
 * Draws the controls above the offers without keeping any state: each one shows a value from the
 * browsing object and reports changes to it. Search and sorting go through `filter`, the shop
 * through `chooseShop`, and a part of a category through `goTo`, which is the only one of them
 * that changes the address. Each of these puts the number of offers shown back to one page.
 */
import {
  CATEGORY_LABELS,
  hasSubcategories,
  SUBCATEGORIES_BY_CATEGORY,
} from '~/app/discovery/categories/subcategories'
import type { Shop } from '~/app/discovery/shops/shop-popularity'
import { Chip } from '~/app/ui/choices/chip'
import { FormField } from '~/app/ui/fields/form-field'
import { SearchInput } from '~/app/ui/fields/search-input'
import { Select } from '~/app/ui/fields/select'
import { OFFER_SORTS, type OfferSort } from '../offers/finding/sort-offers'
import type { OfferBrowsing } from './use-offer-browsing'

interface OfferToolsProps {
  browsing: OfferBrowsing
  shops: Shop[]
}

/** Searches the offers, narrows them down and puts them in order. */
export function OfferTools({ browsing, shops }: OfferToolsProps) {
  const { category, shop, filters, filter } = browsing
  // False for a category without parts, and the field's label and placeholder then fall back to
  // their general wording.
  const label = hasSubcategories(category) && CATEGORY_LABELS[category]
  // By its number alone, until the shops are known.
  const isListed = !shop || shops.some(({ id }) => id === shop)
  // A select can show its value only if an option carries it. A shop that isn't in the list
  // therefore gets a spare option, "This shop", which goes away once the list contains it.
  return (
    <>
      <Parts browsing={browsing} />
      <search aria-label="Search deals and offers" className="offer-tools">
        <div className="offer-search">
          <FormField label={label ? `Search within ${label}` : 'Search deals and offers'}>
            <SearchInput
              maxLength={100}
              placeholder={label ? `Search ${label} offers…` : 'Search deals, shops or discount codes…'}
              value={filters.search}
              onChange={({ target }) => filter({ search: target.value })}
              onClear={() => filter({ search: '' })}
              clearLabel="Clear offer search"
            />
          </FormField>
        </div>
        <FormField label="Select shop">
          <Select
            value={shop ?? 'all'}
            onChange={({ target }) => browsing.chooseShop(chosenShop(target.value))}
          >
            <option value="all">All shops</option>
            {shops.map(({ id, name }) => (
              <option key={id} value={id}>
                {name}
              </option>
            ))}
            {!isListed && <option value={shop}>This shop</option>}
          </Select>
        </FormField>
        <FormField label="Sort & filter">
          <Select value={filters.sort} onChange={({ target }) => filter({ sort: target.value as OfferSort })}>
            {Object.entries(OFFER_SORTS).map(([sort, label]) => (
              <option key={sort} value={sort}>
                {label}
              </option>
            ))}
          </Select>
        </FormField>
      </search>
    </>
  )
}

/**
 * Option values are strings, so "all" stands in for null. This undoes the `shop ?? 'all'` of the
 * select.
 */
const chosenShop = (value: string) => (value === 'all' ? null : value)

/** The parts of a category to choose from. */
function Parts({ browsing: { category, subcategory, filter, goTo } }: Pick<OfferToolsProps, 'browsing'>) {
  // Without this test the lookups below could be asked for a category that has no list of parts.
  if (!hasSubcategories(category)) return null
  return (
    <div>
      <p className="mb-2 font-bold">{CATEGORY_LABELS[category]} categories</p>
      <fieldset aria-label="Filter offers by subcategory" className="chip-line">
        {[{ id: 'all', label: 'All' }, ...SUBCATEGORIES_BY_CATEGORY[category]].map(({ id, label }) => (
          <Chip
            key={id}
            chosen={id === subcategory}
            onClick={() => {
              // An empty change keeps search and sorting but takes the count back to 24, say from
              // 72. It comes before `goTo`, which clears the separate filters of a look at one
              // shop; the other way round, this call would set them again.
              filter({})
              // No shop is passed, so choosing a part goes back to all shops. `true` replaces the
              // history entry, so the back button leaves the list instead of stepping through each
              // part tried.
              return goTo({ stage: 'results', category, subcategory: id }, true)
            }}
          >
            {label}
          </Chip>
        ))}
      </fieldset>
    </div>
  )
}
