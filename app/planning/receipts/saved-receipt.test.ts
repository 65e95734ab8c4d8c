/*
 * Checks what saving a receipt does when changing the gift fails, and what a checked receipt
 * changes about a gift. The modules that read and change gifts and store photos are mocked, while
 * saveReceipt and the review functions run as they are. The outcome is judged mainly by whether
 * the old photo is removed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { gift } from '~/tests/examples'
import { removeReceiptPhoto, removeReceiptPhotoIfUnused, uploadReceiptPhoto } from '../photos/receipt-photos'
import { changeGift } from '../saving/change-gift'
import { receiptReviewPatch, startReceiptReview } from './receipt-review'
import { saveReceipt } from './saved-receipt'

vi.mock('../saving/change-gift')
vi.mock('../gifts/read-gifts')
vi.mock('../photos/receipt-photos')

/**
 * Both saving tests share this file, so the second finds it remembered by saveReceipt, which then
 * asks fetchGift first. That mock answers undefined, and the upload goes ahead.
 */
const photo = new File(['receipt'], 'receipt.png', { type: 'image/png' })
/**
 * The reference has to be one that the real isReceiptPhotoReference accepts, or the old photo
 * would not be removed.
 */
const teapot = gift({ receipt_image: 'receipt-photo:old' })

afterEach(() => void vi.resetAllMocks())

test('a receipt that a gift carries was saved, though its answer was lost', async () => {
  vi.mocked(uploadReceiptPhoto).mockResolvedValue('receipt-photo:new')
  vi.mocked(changeGift).mockRejectedValue(new Error('network'))
  vi.mocked(removeReceiptPhotoIfUnused).mockResolvedValue(false)
  await saveReceipt(teapot, photo)
  expect(removeReceiptPhoto).toHaveBeenCalledExactlyOnceWith('receipt-photo:old')
})

test('one that was not saved leaves the gift its old receipt', async () => {
  vi.mocked(uploadReceiptPhoto).mockResolvedValue('receipt-photo:new')
  vi.mocked(changeGift).mockRejectedValue(new Error('network'))
  vi.mocked(removeReceiptPhotoIfUnused).mockRejectedValue(new Error('not in use'))
  await expect(saveReceipt(teapot, photo)).rejects.toThrow('network')
  expect(removeReceiptPhoto).not.toHaveBeenCalled()
})

const read = { retailer: 'Pottery Shed', purchaseDate: '2026-12-01', total: 42.5, lineItems: [] }

test('a receipt fills in what the gift does not know, and never its price unasked', () => {
  expect(receiptReviewPatch(startReceiptReview(read, teapot), teapot)).toEqual({
    retailer_name: 'Pottery Shed',
    purchase_date: '2026-12-01',
  })
  const known = gift({ retailer_name: 'Market', purchase_date: '2026-11-30', status: 'bought' })
  const review = startReceiptReview(read, known)
  expect(receiptReviewPatch(review, known)).toEqual({})
  const priced = (amount: string) => receiptReviewPatch({ ...review, useAmount: true, amount }, known)
  // The gift is bought, so the amount becomes what was paid as well as the price.
  expect(priced('42.5')).toEqual({ price: 42.5, actual_price: 42.5 })
  // A blank amount counts as none and changes nothing, while a negative or unreadable one makes
  // the whole patch null.
  expect([priced('-1'), priced('abc'), priced(' ')]).toEqual([null, null, {}])
})
