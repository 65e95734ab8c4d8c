import { hasSubcategories, type ShoppingCategory } from '../categories/subcategories'

/** What is browsed: a category, what suits him or her, or everything. */
export type BrowseCategory = 'all' | 'him' | 'her' | ShoppingCategory

export type BrowseStage = 'categories' | 'subcategories' | 'results'

/** A place in the catalogue, as an address can keep it. */
export interface BrowseLocation {
  stage: BrowseStage
  category: BrowseCategory
  /** Only with results; else "all". */
  subcategory: string
}

export interface BrowseStart {
  initialShop?: string
  initialCategory?: BrowseCategory
  initialBrowseStage?: BrowseStage
  initialSubcategory?: string
}

/** Where an address leads that doesn't say everything. */
export function startOf({
  initialShop,
  initialCategory = 'all',
  initialBrowseStage,
  initialSubcategory = 'all',
}: BrowseStart): BrowseLocation {
  const category = initialShop ? 'all' : initialCategory
  const stage = initialBrowseStage ?? (initialShop ? 'results' : firstStageOf(category))
  return { stage, category, subcategory: stage === 'results' ? initialSubcategory : 'all' }
}

const firstStageOf = (category: BrowseCategory) =>
  hasSubcategories(category) ? 'subcategories' : 'categories'
