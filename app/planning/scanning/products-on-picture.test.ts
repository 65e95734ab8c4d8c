/*
 * Runs productsOnPicture from end to end on made-up words with places in pixels. The helper found
 * reduces the products to name, price and former price, and most tests compare these lists. Rows
 * lie 30 pixels apart with letters 20 high, so the row numbers decide what stands close together.
 * The last test also paints coloured tiles, for the photo bounds.
 */
import { expect, test } from 'vitest'
import type { PictureWord } from './picture-text'
import { productsOnPicture } from './products-on-picture'

/** A line of letters 20 high and 10 wide. Two spaces stand for a gap, "~" for a word that is struck through. */
function line(row: number, text: string, { left = 0, confidence = 96 } = {}): PictureWord[] {
  // A word's place in the string becomes its place on the picture: in "Stunt Kite" the second word
  // has index 6 and starts at 60 pixels, 10 after the first one ends.
  return [...text.matchAll(/\S+/g)].map(({ 0: word, index }) => ({
    text: word.replace('~', ''),
    isStruck: word.startsWith('~'),
    confidence,
    left: left + index * 10,
    right: left + (index + word.length) * 10,
    top: row * 30,
    bottom: row * 30 + 20,
  }))
}

/**
 * The day is fixed, so that no result depends on when the tests run.
 */
const found = (...lines: PictureWord[][]) =>
  productsOnPicture({ width: 800, height: 1000, lines }, '2026-12-23').map(
    ({ name, price, originalPrice }) => [name, price, originalPrice],
  )

test('there is nothing to find without words', () => {
  const tiles = { side: 4, columns: 200, rows: 250, colours: new Uint8Array(200 * 250 * 3).fill(255) }
  expect(productsOnPicture({ width: 800, height: 1000, lines: [], tiles })).toEqual([])
})

const kite = line(10, 'Stunt Kite')
/**
 * Ten spaces leave 100 pixels, well over the 32 (1.6 × 20) beyond which piecesOf cuts a line. A
 * single space leaves 10 and keeps the words together.
 */
const far = '          '

// A price that can't be read with certainty comes back as null, but the product stays, with its
// name. The struck price in "~£20.00 £12.50" is passed over and not reported as the original
// price, unlike the one after "Was".
test.each([
  ['a plain price', [line(11, '£1,249.50')], 1249.5, null],
  ['a price without its point', [line(11, '£1250')], null, null],
  ['an unsure price', [line(11, '£12.50', { confidence: 60 })], null, null],
  ['whole pounds', [line(11, '£45')], 45, null],
  [
    'raised pence, read as a number beside it',
    [[...line(11, '£12'), ...line(11, '50', { left: 32 })]],
    null,
    null,
  ],
  ['what it cost before', [line(11, 'Was £20.00 Now £12.50')], 12.5, 20],
  ['an old price struck through', [line(11, '~£20.00 £12.50')], 12.5, null],
  ['an old price, and a new one that nobody can read', [line(11, '~£20.00 £1250')], null, null],
])('%s is read for what it is', (_what, lines, price, originalPrice) => {
  expect(found(kite, ...lines)).toEqual([['Stunt Kite', price, originalPrice]])
})

test('delivery, totals and offers are no products', () => {
  const order = [
    line(9, `Your basket`),
    line(10, `Stunt Kite${far}£12.50`),
    line(11, 'Qty: 1'),
    line(12, `Delivery${far}£3.99`),
    line(13, `Total${far}£16.49`),
    line(14, 'Free delivery over £40'),
    line(15, 'Parking costs £8 a day'),
  ]
  expect(found(...order)).toEqual([['Stunt Kite', 12.5, null]])
})

// Each text is tried twice, between the name and the price and then below the price. In neither
// place may it become a name or change the price.
test.each([
  'Box of 12',
  'Contains 100 pieces',
  'Comes in a gift box',
  'Ages 8 and up',
  'Not suitable for under 3s',
  'Post and packing £3.50',
  'Courier £4.95',
  'Standard (3-5 days) £2.99',
])('"%s" is nobody\'s gift, above its price or below', (about) => {
  const [name, price] = [line(10, 'Stunt Kite'), (row: number) => line(row, '£12.50')]
  expect(found(name, line(11, about), price(12))).toEqual([['Stunt Kite', 12.5, null]])
  expect(found(name, price(11), line(12, about))).toEqual([['Stunt Kite', 12.5, null]])
})

// These share words with the notes above, so a rule that threw out every "Box of", "Age" or
// "Standard" would fail here.
test.each(['Box of 12 Crackers', 'Age 7 Birthday Badge', 'Standard Lamp'])('"%s" is a gift', (name) => {
  expect(found(line(10, name), line(11, '£12.50'))).toEqual([[name, 12.5, null]])
})

// "Candle with" goes on in row 2, but "Blue" in row 3 and "Pack of 3" stay out of the names.
test('a name goes on in the next line only where it had no room', () => {
  const list = [
    line(1, `Hand-Poured Candle with${far}£16.50`),
    line(2, 'Orange Peel'),
    line(3, 'Blue'),
    line(6, `Tea Towels${far}£21.00`),
    line(7, 'Pack of 3'),
  ]
  expect(found(...list).map(([name]) => name)).toEqual(['Hand-Poured Candle with Orange Peel', 'Tea Towels'])
})

// The slippers come first although their name stands second: their price is in row 2, the scarf's
// in row 3.
test('of two columns, each name gets its own price', () => {
  const grid = [
    [...line(1, 'Wool Scarf in Heather'), ...line(1, 'Sheepskin Slippers', { left: 400 })],
    [...line(2, 'Blue'), ...line(2, '£42.00', { left: 400 })],
    line(3, '£39.95'),
  ]
  expect(found(...grid)).toEqual([
    ['Sheepskin Slippers', 42, null],
    ['Wool Scarf in Heather Blue', 39.95, null],
  ])
})

test('the name is the largest of what stands together, wherever this page puts it', () => {
  const small = (row: number, text: string) =>
    line(row, text).map((word) => ({ ...word, bottom: word.top + 15 }))
  const listing = [
    line(10, 'Transistor Radio'),
    small(11, 'Condition and age as described'),
    line(12, '£28.50'),
  ]
  expect(found(line(1, 'Saved for later today'), ...listing)).toEqual([['Transistor Radio', 28.5, null]])
  const priceFirst = [
    line(1, 'Picked for today'),
    line(5, '£25'),
    line(6, 'Rocking Horse'),
    line(10, '£60'),
    line(11, 'Bike'),
  ]
  expect(found(...priceFirst)).toEqual([
    ['Rocking Horse', 25, null],
    ['Bike', 60, null],
  ])
})

test('a price that somebody mentions names nothing', () => {
  expect(found(line(1, 'Rob'), line(5, 'I owe you £19.00 for it'), line(6, '2 for £60 on all toys'))).toEqual(
    [],
  )
})

test('each product comes with the photo beside it, also on a card of another colour', () => {
  const tiles = { side: 4, columns: 200, rows: 250, colours: new Uint8Array(200 * 250 * 3).fill(250) }
  // Turns pixels into tiles of 4 by 4 with three bytes each, so places and sizes have to be
  // multiples of 4. The photo at 20, 300 starts at tile 5 of row 75 and, being 80 of 800 wide, is
  // expected as x 0.025 and width 0.1.
  const paint = (left: number, top: number, width: number, height: number, shade: number) => {
    for (let y = top / 4; y < (top + height) / 4; y++)
      tiles.colours.fill(shade, (y * 200 + left / 4) * 3, (y * 200 + (left + width) / 4) * 3)
  }
  paint(0, 280, 800, 120, 230)
  paint(20, 300, 80, 80, 90)
  paint(20, 500, 80, 80, 60)
  const lines = [
    line(2, 'Your basket'),
    line(10, 'Stunt Kite', { left: 120 }),
    line(11, '£12.50', { left: 120 }),
    line(17, 'Tin Drum', { left: 120 }),
    line(18, '£9.00', { left: 120 }),
  ]
  const products = productsOnPicture({ width: 800, height: 1000, lines, tiles }, '2026-12-23')
  expect(products.map(({ name, photoBounds }) => [name, photoBounds])).toEqual([
    ['Stunt Kite', { x: 0.025, y: 0.3, width: 0.1, height: 0.08 }],
    ['Tin Drum', { x: 0.025, y: 0.5, width: 0.1, height: 0.08 }],
  ])
})
