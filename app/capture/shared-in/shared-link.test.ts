import { afterEach, expect, test, vi } from 'vitest'
import {
  cleanShareDescription,
  cleanShareTitle,
  getSafeSharedUrl,
  guessProductNameFromUrl,
  pickSharedLink,
  shouldOfferShareChoice,
} from './shared-link'

afterEach(() => vi.unstubAllGlobals())

test.each<[string | null, string, picked: string | null, safe: string | null]>([
  [' https://shop.example/a ', 'https://other.example', 'https://shop.example/a', 'https://shop.example/a'],
  ['', 'See "HTTPS://shop.example/b" soon', 'HTTPS://shop.example/b', 'HTTPS://shop.example/b'],
  ['ftp://shop.example', 'or https://shop.example/c', null, 'https://shop.example/c'],
  [
    'https://anna:secret@shop.example/',
    'https://shop.example/d',
    'https://anna:secret@shop.example/',
    'https://shop.example/d',
  ],
  [
    'https://shop.example/a b',
    'https://shop.example/e',
    'https://shop.example/a b',
    'https://shop.example/e',
  ],
  [null, 'no link', null, null],
])('of the link %j and the text %j', (link, text, picked, safe) => {
  expect([pickSharedLink(link, text), getSafeSharedUrl(link, text)]).toEqual([picked, safe])
})

test('a share is called by its words, not by its link or by what apps add', () => {
  expect(cleanShareTitle('Check this out!', 'Blue  scarf https://a.example https://b.example')).toBe(
    'Blue scarf https://b.example',
  )
  expect(cleanShareTitle('take a look at this.', 'https://a.example')).toBe('')
  expect(cleanShareTitle('Check this out. It is blue.', null)).toBe('Check this out. It is blue.')
  expect(cleanShareDescription('Blue scarf https://a.example', 'Blue scarf')).toBe('')
  expect(cleanShareDescription('Soft and warm https://a.example', 'Blue scarf')).toBe('Soft and warm')
})

test.each([
  ['https://shop.example/products/blue-WOOL_scarf/', 'Blue Wool Scarf'],
  ['https://shop.example/product/123', ''],
  ['https://shop.example/products/blue-scarf/reviews', ''],
  ['https://shop.example/products/%E0%A4%A-scarf', ''],
  ['https://anna@shop.example/products/blue-scarf', ''],
  ['https://www.click.example/products/blue-scarf', ''],
])('%s tells the name "%s"', (link, name) => {
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', { affiliateHosts: ['click.example'] })
  expect(guessProductNameFromUrl(link)).toBe(name)
})

test('only a single shared link may be an event', () => {
  const share = { source: 'web_share', chosenGift: false, hasImage: false, isBatch: false }
  const asked = { ...share, explicitGiftContext: false, url: 'https://shop.example/' }
  expect(shouldOfferShareChoice(asked)).toBe(true)
  for (const said of [
    { source: 'bookmarklet' },
    { flow: 'shop' as const },
    { chosenGift: true },
    { hasImage: true },
    { isBatch: true },
    { explicitGiftContext: true },
    { url: 'shop' },
  ]) {
    expect(shouldOfferShareChoice({ ...asked, ...said })).toBe(false)
  }
})
