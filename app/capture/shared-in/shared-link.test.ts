import { expect, test } from 'vitest'
import { getSafeSharedUrl, pickSharedLink, shouldOfferShareChoice } from './shared-link'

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
