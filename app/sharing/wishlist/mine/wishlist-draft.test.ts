/*
 * Pins down how a wish's form texts are filled from a shop's page, checked and turned into what is
 * saved. Each case starts from the same empty gift draft and overrides a few texts, so the
 * expected results show what a single entry changes.
 */
import { expect, test } from 'vitest'
import { checkDraft, draftOf, optionsAs, readDraft, withProduct } from './wishlist-draft'

const empty = draftOf(null, 'gift')
const product = {
  ...{ name: 'Lamp', price: 38, currency: 'GBP', images: ['https://shop.test/lamp.jpg'] },
  ...{ retailerName: 'Hollins', brand: null, url: 'https://shop.test/lamp' },
  selectedOptions: { Colour: 'Blush', 'Gift format': 'Print' },
}

test('a product fills what it knows, and leaves what was typed meanwhile', () => {
  // `asked` is the form when the lookup began, `typed` the form when it ended. Only the retailer
  // differs, so it stays, while 'lamp?' gives way to 'Lamp'. The brand would be replaced too, but
  // the product has none, so 'Wren' remains.
  const asked = { ...empty, name: 'lamp?', brand: 'Wren', notes: 'For my desk' }
  const typed = { ...asked, retailerName: 'The corner shop' }
  expect(withProduct(typed, asked, product)).toEqual({
    ...typed,
    ...{
      name: 'Lamp',
      price: '38',
      image: 'https://shop.test/lamp.jpg',
      productUrl: 'https://shop.test/lamp',
    },
    selectedOptions: { Colour: 'Blush' },
  })
  // The price is the same in both drafts, so it is open to replacement; the currency alone keeps
  // '30' from becoming '38'.
  const inEuros = withProduct(
    { ...asked, price: '30' },
    { ...asked, price: '30' },
    { ...product, currency: 'EUR' },
  )
  expect(inEuros.price).toBe('30')
})

test('a voucher stays one, whatever the shop calls it', () => {
  const voucher = draftOf(null, 'voucher')
  expect(withProduct(voucher, voucher, product).selectedOptions).toEqual({
    Colour: 'Blush',
    'Gift format': 'Voucher',
  })
  // A gift carries no format entry at all, so 'Card' is dropped.
  expect(optionsAs('gift', { 'Gift format': 'Card' })).toEqual({})
})

test.each([
  [{ name: '  ' }, 'Add an item name'],
  [{ price: '-1' }, 'Check the price'],
  [{ price: '12 or so' }, 'Check the price'],
  [{ productUrl: 'shop.test' }, 'Check the product link'],
  [{ image: 'javascript:alert(1)' }, 'Check the image link'],
])('%o has to be put right first', (entry, message) => {
  // The name is valid unless the entry overrides it, so each message comes from the overridden
  // field.
  expect(checkDraft({ ...empty, name: 'Lamp', ...entry })).toMatchObject({ message })
})

test('what is empty is saved as nothing, and a private photo stays', () => {
  const photo = 'gift-photo:a/b.png'
  const draft = { ...empty, name: ' Lamp ', price: '0', notes: ' ', image: photo }
  expect(checkDraft(draft)).toBeNull()
  expect(readDraft(draft)).toEqual({
    ...{ name: 'Lamp', price: 0, image: photo, productUrl: null, notes: null, retailerName: null },
    ...{ brand: null, selectedOptions: {} },
  })
})
