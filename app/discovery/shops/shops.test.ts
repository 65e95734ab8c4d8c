/*
 * Checks how shops are split into popular ones and gems, and when the novelty shop counts as
 * featured. The second part needs settings with a click host, a publisher and the shop's address,
 * which are set afresh before each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { isFeaturedNoveltyShopActive } from './featured-novelty-shop'
import { shopPopularityWeight, splitFeaturedShops } from './shop-popularity'

const shop = (id: string, name = id) => ({ id, name })

test('popular shops come first, gems by name, six of each at most', () => {
  // Seven gems named "Gem 9" down to "Gem 3", so that sorting has to turn them round and the cut
  // drops "Gem 9".
  const gems = ['46005', '45747', '68092', '120758', '66284', '79930', '31243'].map((id, at) =>
    shop(id, `Gem ${9 - at}`),
  )
  const popular = ['1902', '736', '62675', '2943', '30663', '18484', '3787'].map((id) =>
    shop(id, `Shop ${id}`),
  )
  const split = splitFeaturedShops([...gems, shop('1', 'Aardvark'), ...popular])
  // Weights 12, 12, 10, 10, 10, 9. Names are compared as text, so "Shop 2943" precedes "Shop 736",
  // and 30663, also weighing 9, falls off as the seventh.
  expect(split.popular.map(({ id }) => id)).toEqual(['18484', '3787', '2943', '62675', '736', '1902'])
  expect(split.hiddenGems.map(({ name }) => name)).toEqual([
    'Gem 3',
    'Gem 4',
    'Gem 5',
    'Gem 6',
    'Gem 7',
    'Gem 8',
  ])
  expect([shopPopularityWeight('3787'), shopPopularityWeight('46005')]).toEqual([12, 0])
})

beforeEach(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = {
    affiliateHosts: ['click.example'],
    affiliatePublisherId: '42',
    noveltyShopUrl: 'https://shop.example/',
  }
})
afterEach(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

test('the novelty shop is featured until the last minute of the year, under its own name', () => {
  const end = Date.parse('2026-12-31T23:59:00Z')
  const shops = [shop('130319', ' MR FARTS ')]
  expect(isFeaturedNoveltyShopActive(shops, end - 1)).toBe(true)
  expect(isFeaturedNoveltyShopActive(shops, end)).toBe(false)
  expect(isFeaturedNoveltyShopActive(shops, Number.NaN)).toBe(false)
  // At time 0 the end is far off, so only the shop decides: number and name must match on the same
  // entry.
  expect(isFeaturedNoveltyShopActive([shop('130319', 'Another'), shop('1', 'Mr Farts')], 0)).toBe(false)
  // Without the shop's address there is no link, hence nothing to feature.
  globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'], affiliatePublisherId: '42' }
  expect(isFeaturedNoveltyShopActive(shops, 0)).toBe(false)
})
