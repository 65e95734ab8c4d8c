import { expect, test } from 'vitest'
import { ownWork, plainReading } from '~/tests/own-work'
import {
  type GiftDraft,
  giftDraftDedupeKey,
  parseSharedTextToGifts,
  parseTextToGiftDrafts,
} from './gift-draft'
import { parseSharedPrice } from './shared-price'

const found = ({ name, price, retailer }: GiftDraft) => [name, price, retailer]

test.each([
  ['Bluey playset £24.99 from Argos', ['Bluey playset', '24.99', 'Argos']],
  ['Wool scarf from John Lewis for Mum', ['Wool scarf for Mum', '', 'John Lewis']],
  ['Check this out: Lego castle from Argos for £1,299.00', ['Lego castle', '1299', 'Argos']],
  ['Puzzle - £5, later £7', ['Puzzle - , later £7', '5', '']],
  [
    'Scented candle\nfrom The White Company\nMum would love it',
    ['Scented candle Mum would love it', '', 'The White Company'],
  ],
  ['£5', ['Gift idea', '5', '']],
  ['Kite (£10)', ['Kite', '10', '']],
  ['Kite (about £10, at Argos)', ['Kite (at Argos)', '10', '']],
  ['Check this out! https://www.argos.co.uk/product/1234567', ['Shared product', '', 'Argos']],
  ['Kite\nLook at this:\nhttps://www.argos.co.uk/product/1234567', ['Kite', '', 'Argos']],
  ['https://www.argos.co.uk/product/1234567', ['Shared product', '', 'Argos']],
  ['Bear https://best-toys.co.uk/bear from Argos', ['Bear', '', 'Best Toys']],
])('"%s" is a gift', (text, gift) => {
  const [draft, ...others] = parseSharedTextToGifts(` ${text} `)
  expect(draft && found(draft)).toEqual(gift)
  expect(draft?.notes).toBe(text)
  expect(others).toEqual([])
})

test.each([
  ['£24,5', '24.5'],
  ['GBP 10', '10'],
  ['gbp10.50', '10.5'],
  ['£12,345,678', '12345678'],
  ['£1,2345', '1.23'],
  ['€5, 2026, 10 GB', ''],
  [`£${'9'.repeat(400)}`, ''],
])('%s costs "%s"', (text, price) => expect(parseSharedPrice(text)).toBe(price))

test('each link of a pasted list is one gift, named by its line', () => {
  const list = `Bear £5 https://a.example/1?utm_source=x
    https://b.example/2 and https://c.example/3
    Bear again https://a.example/1`
  const gifts = parseSharedTextToGifts(list)
  expect(gifts.map(({ url, name, price }) => [url, name, price])).toEqual([
    ['https://a.example/1', 'Bear', '5'],
    ['https://b.example/2', 'and', ''],
    ['https://c.example/3', 'and', ''],
  ])
  expect(gifts.map(({ id }) => id)).toEqual(parseSharedTextToGifts(list).map(({ id }) => id))
  expect(new Set(gifts.map(({ id }) => id)).size).toBe(3)
  expect(parseSharedTextToGifts(list, 1)).toHaveLength(1)
  expect(parseSharedTextToGifts(' \n ')).toEqual([])
})

test("the text of a shop's page names its product between buttons and ratings", () => {
  const page = `Visit the Bluey Store
    Add to basket
    Bluey Big Family Home Playset
    4.5 out of 5 stars
    ★★★★☆ (210)
    Shopping bag
    Made from recycled wood
    £24.99
    Sold by: Argos
    Delivery by Friday`
  expect(parseTextToGiftDrafts(page).map(found)).toEqual([
    ['Bluey Big Family Home Playset', '24.99', 'Argos'],
  ])
  const linked = `${page}\nhttps://www.smythstoys.com/p/1`
  expect(parseTextToGiftDrafts(linked).map(found)).toEqual([
    ['Bluey Big Family Home Playset', '24.99', 'Smyths Toys'],
  ])
  expect(parseTextToGiftDrafts(`${linked}\nhttps://b.example/2`)).toHaveLength(2)
  expect(parseTextToGiftDrafts('Menu\nBasket\n£5').map(found)).toEqual([['Menu Basket', '5', '']])
  expect(parseTextToGiftDrafts('Stunt kite with a tail\nFrom: Amazon.co.uk\n£5').map(found)).toEqual([
    ['Stunt kite with a tail', '5', 'Amazon'],
  ])
})

test('two drafts of one gift have the same key', () => {
  const draft = { name: 'Wool  Scarf', retailer: 'M&S', price: '25', notes: '' }
  expect(giftDraftDedupeKey(draft)).toBe(giftDraftDedupeKey({ ...draft, name: ' wool scarf' }))
  expect(giftDraftDedupeKey(draft)).not.toBe(giftDraftDedupeKey({ ...draft, price: '26' }))
  const link = 'https://a.example/1'
  expect(giftDraftDedupeKey({ ...draft, url: `${link}?utm_source=x` })).toBe(
    giftDraftDedupeKey({ ...draft, name: '', url: link }),
  )
})

test('a text made to be slow is read at once', () => {
  const work = ownWork(() => {
    for (const mark of [')', '-', ' ', 'from ', '£1,', 'http://', 'a-']) {
      parseTextToGiftDrafts(`https://a.example/${mark.repeat(100_000)}x`)
      parseTextToGiftDrafts(`a${mark.repeat(100_000)}x`)
    }
  })
  expect(work).toBeLessThan(200 * plainReading())
})
