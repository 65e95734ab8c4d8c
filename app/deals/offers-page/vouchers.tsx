/*
 * Shows one of three views, chosen by the stage that useOfferBrowsing holds: results, subcategory
 * tiles or category tiles. The tiles only report a choice, which goes back through filter and goTo
 * and so leads to the next view.
 */
import { hasSubcategories } from '~/app/discovery/categories/subcategories'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { SubcategoryTiles } from '~/app/discovery/tiles/subcategory-tiles'
import { OfferCategoryTiles } from './offer-category-tiles'
import { firstStage } from './offer-place'
import { OfferResults } from './offer-results'
import { useOfferBrowsing } from './use-offer-browsing'

/** The offers and discount codes, category by category. */
export function Vouchers({ onQuickAdd }: { onQuickAdd: (record: QuickAddRecord) => void }) {
  const browsing = useOfferBrowsing()
  const { stage, category, filter, goTo } = browsing
  if (stage === 'results') return <OfferResults browsing={browsing} onQuickAdd={onQuickAdd} />
  // Both must hold: a category without subcategories falls through to the category tiles, even at
  // this stage.
  if (stage === 'subcategories' && hasSubcategories(category)) {
    return (
      <SubcategoryTiles
        kind="offers"
        category={category}
        onBack={() => goTo({ stage: 'categories' })}
        onChoose={(subcategory) => {
          filter({})
          return goTo({ stage: 'results', category, subcategory })
        }}
      />
    )
  }
  return (
    <OfferCategoryTiles
      selected={category}
      onSelect={(category) => {
        filter({ search: '' })
        // "All" has nothing to narrow down, so it goes straight to the results.
        return goTo({ stage: category === 'all' ? 'results' : firstStage(category), category })
      }}
    />
  )
}
