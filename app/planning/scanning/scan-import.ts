/*
 * Works out what an import saves and words the messages about it. The choices become entries with
 * at most one photo each; nothing here does the saving or keeps state. Products are known by their
 * index throughout, so the list must not change its order while choices refer to it.
 */
import { countOf } from '~/app/core/text/count-of'
import type { ScanImportEntry, ScanProductCandidate } from './scan-product'

/** What somebody chose of the products on a screenshot. Products are named by their place in the list. */
export interface ScanChoice {
  selectedIndices: readonly number[]
  /** Imported already. */
  savedIndices: readonly number[]
  manualPhotos: ReadonlyMap<number, File>
  /** Parts of the screenshot that may be saved. */
  approvedCropIndices: readonly number[]
  /** The same for the only product selected. */
  singlePhotoApproved: boolean
}

interface ScanSelection extends ScanChoice {
  products: readonly ScanProductCandidate[]
  batchCrops: ReadonlyMap<number, File>
}

/** What is to be saved, in the order of the list. */
export function buildScanImportBatch(selection: ScanSelection) {
  const { products, selectedIndices, savedIndices, manualPhotos, batchCrops } = selection
  // The Set drops duplicates, and the new array can be sorted without touching the caller's: [3,
  // 1, 1] becomes [1, 3].
  const indices = [...new Set(selectedIndices)]
    .filter((index) => products[index] && !savedIndices.includes(index))
    .sort((one, other) => one - other)
  // Counted after saved products are gone: with 0 and 1 selected and 0 saved, the approval holds
  // for 1.
  const isSingleApproved = selection.singlePhotoApproved && indices.length === 1
  let missingApprovedPhoto = false
  const entries = indices.flatMap((index): (ScanImportEntry & { index: number })[] => {
    const candidate = products[index]
    if (!candidate) return []
    const isApproved = isSingleApproved || selection.approvedCropIndices.includes(index)
    const chosen = manualPhotos.get(index) ?? null
    const crop = batchCrops.get(index) ?? null
    // An approval that finds no photo at all is only flagged; the entry is still built, with null
    // as its photo.
    if (isApproved && !chosen && !crop && !candidate.catalogImageUrl) missingApprovedPhoto = true
    const croppedPhoto = chooseScanProductPhoto(chosen, isApproved, crop, !!candidate.catalogImageUrl)
    return [{ index, candidate, croppedPhoto }]
  })
  return { entries, missingApprovedPhoto }
}

function chooseScanProductPhoto(
  chosen: File | null,
  isApproved: boolean,
  crop: File | null,
  hasCatalogImage: boolean,
) {
  // An own photo needs no approval. A crop does, and is left out beside a catalogue image even
  // when approved.
  return chosen ?? (isApproved && !hasCatalogImage ? crop : null)
}

export function formatScanImportStatus(saved: number, total: number, verify: boolean) {
  if (saved <= 0)
    return verify ? 'Check your gift list before importing again; the last gift may have saved.' : ''
  const next = saved >= total ? 'Check each saved gift and its photo.' : 'You can retry the remaining gifts.'
  return `${countOf(saved, 'gift')} saved. ${verify ? 'Check your gift list before importing more.' : next}`
}

/** What a product's line says below its name. */
export function aboutProduct(product: ScanProductCandidate) {
  const { retailer, price, originalPrice, purchaseConfirmed } = product
  // An equal or lower former price doesn't count: 20 before 12 gives "was £20.00", 10 before 12
  // gives nothing.
  const isReduced = price !== null && originalPrice !== null && originalPrice > price
  return [
    retailer,
    price === null ? 'Price not found' : `£${price.toFixed(2)}`,
    isReduced && `was £${originalPrice.toFixed(2)}`,
    purchaseConfirmed ? 'Possibly purchased' : 'Purchase not confirmed',
  ]
    .filter(Boolean)
    .join(' · ')
}
