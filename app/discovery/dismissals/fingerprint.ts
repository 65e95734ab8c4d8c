/*
 * Reduces a product to the cleaned fields by which it can be known again, and turns them into JSON
 * text and back. Stored text isn't taken as it is: each field is cleaned and cut again on reading,
 * so the result is a complete fingerprint or null.
 */
import { productFamilyKey } from '../products/product-family'
import type { RecommendationProduct } from '../products/recommendation-product'
import { cleanText, firstThirty, searchTokens } from '../words/search-tokens'

/** What is remembered of a product that was not for somebody, enough to know it and its like again. */
export interface DismissalFingerprint {
  destinationUrl: string
  productId: string | null
  title: string
  brand: string | null
  retailer: string
  family: string
  tokens: string[]
}

/**
 * A blank number or brand becomes null. The tokens come from title, brand, shop and the product's
 * own search words together, so a shared shop name can add to the overlap of two products.
 */
export const productFingerprint = (product: RecommendationProduct): DismissalFingerprint => ({
  destinationUrl: cleanText(product.destinationUrl, 2000),
  productId: cleanText(product.productId, 200) || null,
  title: cleanText(product.title, 300),
  brand: cleanText(product.brand, 160) || null,
  retailer: cleanText(product.retailer, 160),
  family: productFamilyKey(product),
  tokens: searchTokens(
    [product.title, product.brand ?? '', product.retailer, ...product.searchTokens].join(' '),
  ),
})

/**
 * The reader picks its fields by name and passes over `v`.
 */
export const serialiseFingerprint = (fingerprint: DismissalFingerprint) =>
  JSON.stringify({ v: 1, ...fingerprint })

/** Reads what was stored; null for what can't be a product. */
export function parseFingerprint(stored: string): DismissalFingerprint | null {
  const { destinationUrl, productId, title, brand, retailer, family, tokens } = recordIn(stored)
  const fingerprint = {
    destinationUrl: cleanText(destinationUrl, 2000),
    productId: cleanText(productId, 200) || null,
    title: cleanText(title, 300),
    brand: cleanText(brand, 160) || null,
    retailer: cleanText(retailer, 160),
    family: cleanText(family, 120),
    tokens: Array.isArray(tokens)
      ? firstThirty(tokens.map((token) => cleanText(token, 80).toLowerCase()).filter(Boolean))
      : [],
  }
  // Address, title and family are required, so '{}' reads as null. Number, brand, shop and tokens
  // may be empty.
  return fingerprint.destinationUrl && fingerprint.title && fingerprint.family ? fingerprint : null
}

/**
 * `Object` turns a parsed null into {} and a number into a wrapper object, so taking fields off
 * the result can't throw. Text that isn't JSON gives {} as well.
 */
function recordIn(text: string): Record<string, unknown> {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}
