/*
 * Runs the search for alternatives against a mocked product page, and checks both which products
 * come out and which budgets were asked for. Queued answers are used up in the order of the calls:
 * cheaper, alike, dearer, then the one without a budget.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { recommendGiftProductPage } from '~/app/discovery/products/recommendations.functions'
import { findAlternativeGifts } from './find-alternative-gifts'

vi.mock('~/app/discovery/products/recommendations.functions', () => ({ recommendGiftProductPage: vi.fn() }))

globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'] }

const find = vi.mocked(recommendGiftProductPage)
const answer = (...pages: string[]) =>
  ({ ok: true, hasMore: false, products: pages.map((destinationUrl) => ({ destinationUrl })) }) as never
/**
 * The shop's page is wrapped in a click link here, while the search answers with the plain
 * address. The two must still count as the same product.
 */
const wish = {
  name: 'Teapot',
  brand: 'Acme',
  price: null as number | null,
  productUrl: 'https://click.example/cread.php?awinmid=12&ued=https%3A%2F%2Fshop.example%2Fwish',
}
const pages = async (price = wish.price) =>
  (await findAlternativeGifts({ ...wish, price })).map(({ destinationUrl }) => destinationUrl)
const budgets = () => find.mock.calls.map(([{ data }]) => [data.budgetMin, data.budgetMax])

// Also drops recorded calls, which budgets() would otherwise count again in the next case.
beforeEach(() => {
  find.mockReset()
})

test.each([
  [null, [0, 30], [28, 53], [48, 90]],
  [20, [0, 15], [11, 30], [19, 60]],
  [40, [0, 24], [22, 42], [38, 72]],
  [100, [0, 60], [55, 105], [95, 180]],
])('a wish for £%s has others around it', async (price, ...expected) => {
  // Two products are taken from each budget, so 'x' is dropped. That makes six, and no fourth
  // search follows.
  find.mockResolvedValueOnce(answer('a', 'b')).mockResolvedValueOnce(answer('c', 'd', 'x'))
  find.mockResolvedValueOnce(answer('e', 'f'))
  expect(await pages(price)).toEqual(['a', 'b', 'c', 'd', 'e', 'f'])
  expect(budgets()).toEqual(expected)
})

test('what is missing comes from any budget, each once and never the wish itself, whatever its link', async () => {
  find
    .mockResolvedValueOnce(answer('a', 'https://shop.example/wish'))
    .mockRejectedValueOnce(new Error('offline'))
  find
    .mockResolvedValueOnce(answer('a', 'b'))
    .mockResolvedValueOnce(answer('b', 'c', 'https://shop.example/wish', 'd'))
  // The three budgets leave just 'a' and 'b', so a fourth call without bounds adds 'c' and 'd'.
  expect(await pages()).toEqual(['a', 'b', 'c', 'd'])
  expect(budgets()).toHaveLength(4)
  find.mockRejectedValue(new Error('offline'))
  expect(await pages()).toEqual([])
})
