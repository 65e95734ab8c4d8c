import { deriveRetailerName } from '~/app/planning/shops/retailer-name'
import { productIdOf } from './product-id'

/** What is known about the product behind a link. */
export interface ProductExtraction {
  url: string
  /** The link as it was shared. */
  sourceUrl: string
  retailerName: string | null
  /** The shop's own name for the product. */
  productId: string | null
  sku: string | null
  name: string | null
  brand: string | null
  description: string | null
  /** Pounds with pence as decimals, where the currency is GBP. */
  price: number | null
  currency: string | null
  priceExVat: boolean
  images: string[]
  availableOptions: ProductOption[]
  selectedOptions: Record<string, string>
  variantOffers: VariantOffer[]
  /** The link leaves open which size, colour or version it is. */
  needsUserSelection: boolean
  missingRequiredOptions: string[]
  availability: string | null
  dealType: string | null
  warnings: string[]
  /** `high` shows people when the price was confirmed. */
  priceConfidence: string | null
  extractionConfidence: string | null
  checkedAt: string
  source: string | null
}

export interface ProductOption {
  name: string
  values: string[]
}

/** One version that can be bought. */
export interface VariantOffer {
  options: Record<string, string>
  url: string | null
  price: number | null
  currency: string | null
  images: string[]
  image: string | null
}

/** What a link alone tells. */
export const createEmptyProductExtraction = (url: string, sourceUrl: string): ProductExtraction => ({
  url,
  sourceUrl,
  retailerName: deriveRetailerName(url),
  productId: productIdOf(url),
  sku: null,
  name: null,
  brand: null,
  description: null,
  price: null,
  currency: null,
  priceExVat: false,
  images: [],
  availableOptions: [],
  selectedOptions: {},
  variantOffers: [],
  needsUserSelection: false,
  missingRequiredOptions: [],
  availability: null,
  dealType: null,
  warnings: [],
  priceConfidence: null,
  extractionConfidence: null,
  checkedAt: new Date().toISOString(),
  source: null,
})
