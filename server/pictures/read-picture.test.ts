/*
 * Reads real screenshots and holds what productsOnPicture makes of their text against the expected
 * products, prices, shops and days. The tests about waiting and refusal go through readInTurn, the
 * others straight to readPicture. All readings share one thread, and the line is one list for the
 * whole module, so each test awaits what it started before the next one counts places.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { productsOnPicture } from '~/app/planning/scanning/products-on-picture'
import expected from '~/tests/screenshots/expected.json'
import { readInTurn } from './read-in-turn'
import { readPicture } from './read-picture'

const screenshot = (name: string) => readFileSync(`tests/screenshots/${name}.jpg`)
/** However busy the machine is. */
const read = (name: string) => readPicture(screenshot(name), 100_000)
/**
 * Nobody keeps the controller, so this signal never aborts.
 */
const staying = new AbortController().signal

/** Without what readers and people may write differently. */
const plain = (name: string) =>
  name
    .toLowerCase()
    .replaceAll('’', "'")
    .replace(/[^\p{L}\d'&]/gu, '')

test('nine of ten products on screenshots are found with their price, and none has a wrong one', async () => {
  const missed: string[] = []
  let all = 0
  for (const [name, { products }] of Object.entries(expected)) {
    const found = productsOnPicture(await read(name), '2026-12-23')
    const prices = new Map(found.map(({ name, price }) => [plain(name), price]))
    // More names than expected would mean invented products; missing ones are counted below.
    expect(prices.size, name).toBeLessThanOrEqual(Object.keys(products).length)
    for (const [product, price] of Object.entries(products)) {
      const read = prices.get(plain(product))
      // Null is a product found without a price, undefined one not found: both pass here and count
      // as missed, while another number fails at once.
      expect([price, null, undefined], product).toContain(read)
      if (read !== price) missed.push(product)
      all++
    }
  }
  // Of 37 products three may be missed, as 37 / 10 is 3.7.
  expect(missed.length, missed.join()).toBeLessThanOrEqual(all / 10)
}, 600_000)

test.each(['order-desktop', 'order-email-mobile', 'till-receipt', 'desktop-product'] as const)(
  'the shop and the day of a purchase are read from %s',
  async (name) => {
    const { shop, purchaseDate } = expected[name]
    const [product] = productsOnPicture(await read(name), '2026-12-23')
    expect(product).toMatchObject({ retailer: shop, purchaseDate, purchaseConfirmed: purchaseDate !== null })
  },
)

test('products on a screenshot come with the photos above their names', async () => {
  const found = productsOnPicture(await read('grid-mobile-two-columns'))
  // Bounds are shares of the picture: an x of 0.02 rounds to column 0, one of 0.52 to column 1.
  // Missing bounds stay missing and fail the comparison.
  const columns = found.map(({ photoBounds }) => photoBounds && Math.round(photoBounds.x * 2))
  const rows = found.map(({ photoBounds }) => photoBounds && Math.round(photoBounds.y * 3))
  expect([columns.toSorted(), rows.toSorted()]).toEqual([
    [0, 0, 1, 1],
    [0, 0, 1, 1],
  ])
})

test('of two pictures at once, each gets its own text', async () => {
  const [order, none] = await Promise.all([read('order-desktop'), read('no-products')])
  expect(order).not.toEqual(none)
})

test('whatever a picture does, the next one is read', async () => {
  await expect(readPicture(Buffer.from('no picture'))).rejects.toThrow()
  await expect(readPicture(screenshot('order-desktop'), 1)).rejects.toThrow('took too long')
  expect((await read('no-products')).lines.length).toBeGreaterThan(0)
})

test('a picture that is none is refused', async () => {
  const broken = readInTurn(Buffer.from('no picture'), { account: 'anna', network: '' }, staying)
  await expect(broken).rejects.toMatchObject({ code: 'picture_unreadable' })
})

test('an account has few pictures in line, and those of others come in between', async () => {
  const order: string[] = []
  // readInTurn counts places before its first await, so the order of these calls decides that
  // Anna's fourth picture is the one refused.
  const asks = (account: string, signal = staying, network = '') =>
    readInTurn(screenshot('no-products'), { account, network }, signal).then(() => order.push(account))
  // Awaited together: on a busy machine, one may fail before the next is asked for.
  await Promise.all([
    asks('anna'),
    asks('anna'),
    asks('anna'),
    asks('ben'),
    expect(asks('anna')).rejects.toThrow('Too many requests'),
    expect(asks('cleo', AbortSignal.abort())).rejects.toThrow('has left'),
  ])
  // Ben asked fourth but has to finish first or second, since turns go round the senders.
  expect(order.indexOf('ben')).toBeLessThan(2)
  // Succeeds only if her earlier pictures have given up their places.
  await asks('anna')
})

test('many guests of one network leave places to others', async () => {
  const leaving = new AbortController()
  const asks = (account: string, network: string, signal = leaving.signal) =>
    readInTurn(screenshot('no-products'), { account, network }, signal)
  const guests = Array.from({ length: 40 }, (_, place) => asks(`guest ${place}`, '192.0.2.1'))
  // Thirty of these reject at once, so they need a handler before anything else is awaited.
  const answers = Promise.allSettled(guests)
  const ben = asks('ben', '192.0.2.2', staying)
  // Spares reading the guests still in line. Ben has a signal of his own and stays.
  leaving.abort()
  await ben
  const refusals = (await answers).flatMap((answer) =>
    answer.status === 'rejected' ? String(answer.reason) : [],
  )
  // Ten of the 40 got a place, and whatever became of those, it wasn't for want of room.
  expect(refusals.filter((reason) => reason.includes('no room'))).toHaveLength(30)
})
