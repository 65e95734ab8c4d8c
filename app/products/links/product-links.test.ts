/*
 * Checks how product links are brought to one form, found in a text, and read for a shop's product
 * number. Each table row pairs a link with the expected result, null where there is none.
 */
import { expect, test } from 'vitest'
import { createEmptyProductExtraction } from './product-extraction'
import { canonicaliseProductUrl, extractProductUrls } from './product-url'

// In the first row the closing marks go first, then the fragment and the two tracking parameters,
// whatever their case. The rest is sorted by name and then value, so `a=0` comes before `a=1`. The
// slash after `Bear` stays, as only one at the very end is cut.
test.each([
  [
    'HTTPS://Shop.example:443/Bear/?utm_Source=x&b=2&a=1&a=0&FBCLID=9#photos).',
    'https://shop.example/Bear/?a=0&a=1&b=2',
  ],
  ['https://shop.example/bear/?gclid=1', 'https://shop.example/bear'],
  ['https://shop.example/', 'https://shop.example'],
  ['https://shop.example/?q=red+scarf%20wool', 'https://shop.example/?q=red+scarf+wool'],
  ['ftp://shop.example/bear', null],
  ['javascript:alert(1)', null],
  ['bear', null],
])('%s is the product %s', (link, canonical) => expect(canonicaliseProductUrl(link)).toBe(canonical))

test('a text names each product once, in its order', () => {
  // The http and https links to the same page stay two products, since the protocol is kept.
  const text = `First (https://a.example/1?utm_source=x), then "https://b.example/2"
    and <HTTP://A.example/1#top>. Not https:// or ftp://c.example`
  expect(extractProductUrls(text)).toEqual([
    'https://a.example/1',
    'https://b.example/2',
    'http://a.example/1',
  ])
  expect(extractProductUrls(text, 1)).toEqual(['https://a.example/1'])
})

// The refused rows include an id one character too long and a host that merely begins with the
// shop's name.
test.each([
  ['https://www.amazon.co.uk/Bear-Toy/dp/b0abc12345/ref=sr_1', 'B0ABC12345'],
  ['https://amazon.co.uk/gp/aw/d/B0ABC12345', 'B0ABC12345'],
  ['https://amazon.co.uk/exec/obidos/ASIN/B0ABC12345/x', 'B0ABC12345'],
  ['https://amazon.co.uk/basket?ASIN=b0abc12345', 'B0ABC12345'],
  ['https://amazon.co.uk/dp/B0ABC123456', null],
  ['https://amazon.co.uk.evil.example/dp/B0ABC12345', null],
  ['https://www.argos.co.uk/product/1234567/', '1234567'],
  ['https://www.argos.co.uk/static/Product/partNumber/1234567.htm', '1234567'],
  ['https://www.argos.co.uk/product/12345', null],
  ['https://www.ebay.co.uk/itm/wooden-train/123456789012?var=1', '123456789012'],
  ['https://www.ebay.co.uk/itm/12345678', null],
  ['https://shop.example/dp/B0ABC12345', null],
])('%s is number %s at its shop', (link, id) =>
  expect(createEmptyProductExtraction(link, link).productId).toBe(id),
)
