/*
 * Checks which products and photos an import takes along, the sentences that report on it, and the
 * limits of a crop. The helper batch fills in empty choices and returns pairs of index and photo,
 * so each test names just what it changes.
 */
import { expect, test } from 'vitest'
import { cropRectangle } from './crop-screenshot-photo'
import { aboutProduct, buildScanImportBatch, formatScanImportStatus, type ScanChoice } from './scan-import'
import type { ScanProductCandidate } from './scan-product'

const product = (about: Partial<ScanProductCandidate> = {}): ScanProductCandidate => ({
  name: 'Kite',
  retailer: 'Kites & Co',
  price: 12,
  originalPrice: null,
  purchaseConfirmed: false,
  purchaseDate: null,
  description: null,
  catalogImageUrl: null,
  photoBounds: null,
  ...about,
})
/**
 * Product 2 has a catalogue photo and product 3, as batch sets it up, has no crop; the photo tests
 * rest on this.
 */
const products = [
  product(),
  product(),
  product({ catalogImageUrl: 'https://shop.example/kite.jpg' }),
  product(),
]
const crop = new File(['crop'], 'crop.jpg')
const own = new File(['own'], 'own.jpg')

const batch = (choice: Partial<ScanChoice>) => {
  const nothing = {
    savedIndices: [],
    manualPhotos: new Map(),
    approvedCropIndices: [],
    singlePhotoApproved: false,
  }
  const batchCrops = new Map([0, 1, 2].map((index) => [index, crop]))
  const { entries, missingApprovedPhoto } = buildScanImportBatch({
    ...{ products, batchCrops, selectedIndices: [], ...nothing },
    ...choice,
  })
  return { photos: entries.map(({ index, croppedPhoto }) => [index, croppedPhoto]), missingApprovedPhoto }
}

test('products are saved in the order of the list, and none that is saved already', () => {
  // The second 1 is a duplicate, 0 is saved already and 9 lies beyond the list of four, which
  // leaves 1 and 3.
  const { photos } = batch({ selectedIndices: [3, 1, 1, 0, 9], savedIndices: [0] })
  expect(photos.map(([index]) => index)).toEqual([1, 3])
})

test('a part of the screenshot is saved only where somebody approved it', () => {
  // Crop 2 is approved but gives way to the catalogue photo, 3 has a photo of its own, and 1 was
  // not approved.
  const approved = { approvedCropIndices: [0, 2], manualPhotos: new Map([[3, own]]) }
  expect(batch({ selectedIndices: [0, 1, 2, 3], ...approved }).photos).toEqual([
    [0, crop],
    [1, null],
    [2, null],
    [3, own],
  ])
  expect(batch({ selectedIndices: [1], singlePhotoApproved: true }).photos).toEqual([[1, crop]])
  // With two products left, the single approval counts for neither.
  expect(batch({ selectedIndices: [0, 1], singlePhotoApproved: true }).photos).toEqual([
    [0, null],
    [1, null],
  ])
  expect(batch({ selectedIndices: [3], approvedCropIndices: [3] }).missingApprovedPhoto).toBe(true)
})

test.each([
  [0, 2, false, ''],
  [0, 2, true, 'Check your gift list before importing again; the last gift may have saved.'],
  [1, 2, false, '1 gift saved. You can retry the remaining gifts.'],
  [2, 2, false, '2 gifts saved. Check each saved gift and its photo.'],
  [2, 3, true, '2 gifts saved. Check your gift list before importing more.'],
])('%s of %s gifts saved, in doubt: %s', (saved, total, verify, said) =>
  expect(formatScanImportStatus(saved, total, verify)).toBe(said),
)

// In the last row the former price of 10 is below the price of 12, so it is no reduction and goes
// unmentioned.
test.each([
  [{}, 'Kites & Co · £12.00 · Purchase not confirmed'],
  [{ price: null, originalPrice: 20, retailer: null }, 'Price not found · Purchase not confirmed'],
  [{ originalPrice: 20, purchaseConfirmed: true }, 'Kites & Co · £12.00 · was £20.00 · Possibly purchased'],
  [{ originalPrice: 10 }, 'Kites & Co · £12.00 · Purchase not confirmed'],
])('%o is described as "%s"', (about, said) => expect(aboutProduct(product(about))).toBe(said))

test('what is cut out lies within the picture', () => {
  const picture = { width: 200, height: 100 }
  // The width is cut at the right edge, 200 - 100 = 100. The height runs from -1 to 0.5 of the
  // picture, of which the pixels 0 to 50 lie inside.
  expect(cropRectangle({ x: 0.5, y: -1, width: 3, height: 1.5 }, picture)).toEqual({
    ...{ x: 100, y: 0 },
    ...{ width: 100, height: 50 },
  })
  expect(cropRectangle({ x: 2, y: 0, width: 1, height: 1 }, picture)).toBeNull()
  expect(cropRectangle({ x: 0, y: 0, width: Number.NaN, height: 1 }, picture)).toBeNull()
})
