/*
 * Checks saving and listing of wishlist items, and the split between gifts and vouchers. The
 * backend's `call` is replaced by one mock that the tests share, so what it answers and which
 * calls it has recorded carry over from one test to the next unless a test sets or clears them.
 * Links are checked on both ways: when they are sent and when they come back.
 */
import { expect, test, vi } from 'vitest'
import {
  listPersonalWishlist,
  type PersonalWishlistItem,
  savePersonalWishlistItem,
} from './personal-wishlist'
import { displayWishlistOptions, wishlistKindFromOptions } from './wishlist-kind'

/**
 * `vi.mock` is moved above the imports, so the object its factory returns has to be hoisted too,
 * or it would not exist yet.
 */
const backend = vi.hoisted(() => ({ call: vi.fn() }))
vi.mock('~/app/core/backend/data', () => backend)

const row = (product_url: string | null) => ({ id: 'a', name: 'Scarf', product_url }) as PersonalWishlistItem

test('a link is stored in its plain form, and shown only when it is safe to open', async () => {
  // Answering with the link that was sent makes the saved item show what went to the backend.
  backend.call.mockImplementation(async (_name, named) => row(named._product_url))
  const saved = await savePersonalWishlistItem(null, { name: ' Scarf', productUrl: ' HTTPS://Shop.test ' })
  expect(saved.product_url).toBe('https://shop.test/')
  expect(backend.call).toHaveBeenLastCalledWith('save_personal_wishlist_item', {
    _id: null,
    _name: ' Scarf',
    _image: null,
    _price: null,
    _product_url: 'https://shop.test/',
    _notes: null,
    _retailer_name: null,
    _brand: null,
    _selected_options: {},
  })
  // Blanks alone count as no link, so this gives null where an unusable link would throw.
  expect((await savePersonalWishlistItem('a', { name: 'Scarf', productUrl: '  ' })).product_url).toBeNull()

  backend.call.mockResolvedValue([row('javascript:alert(1)'), row('https://shop.test/')])
  expect((await listPersonalWishlist()).map(({ product_url }) => product_url)).toEqual([
    null,
    'https://shop.test/',
  ])
  backend.call.mockResolvedValue(null)
  expect(await listPersonalWishlist()).toEqual([])
})

const excluded = 'AliExpress products cannot be added to Tovera.'
const unsafe = 'Product link must be an http:// or https:// URL without embedded credentials.'

// The second row breaks both rules and expects the shop's message, because the shop is checked
// before the link.
test.each([
  { retailerName: 'Ali-Express', message: excluded },
  { productUrl: 'https://me:pw@aliexpress.com/1', message: excluded },
  { productUrl: 'https://me:pw@shop.test', message: unsafe },
  { productUrl: 'mailto:me@shop.test', message: unsafe },
  { productUrl: `https://shop.test/${'a'.repeat(3000)}`, message: unsafe },
])('$retailerName$productUrl is refused before anything is sent', async ({ message, ...input }) => {
  // Without this, calls recorded by an earlier test would fail the last check.
  backend.call.mockClear()
  await expect(savePersonalWishlistItem(null, { name: 'Scarf', ...input })).rejects.toThrow(message)
  expect(backend.call).not.toHaveBeenCalled()
})

test('one option says what is a voucher, and is never shown', () => {
  const voucher = { Size: 'M', 'Gift format': 'Voucher' }
  expect([voucher, { 'Gift format': 'voucher' }, null].map(wishlistKindFromOptions)).toEqual([
    'voucher',
    'gift',
    'gift',
  ])
  expect(displayWishlistOptions(voucher)).toEqual([['Size', 'M']])
})
