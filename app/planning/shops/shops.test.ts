/*
 * Pins which shop a host or link belongs to and which name a gift's shop gets, from the known
 * shops first and otherwise from the host itself.
 */
import { expect, test } from 'vitest'
import { deriveRetailerName, normaliseRetailerName, retailerNameFromUrl } from './retailer-name'
import { findRetailer } from './uk-retailers'

// Sub-domains match only after a dot, so notsmythstoys.com finds nothing. A bare host with a port
// or a user name is refused.
test.each([
  ['smythstoys.com', 'smyths'],
  ['https://WWW.smythstoys.com./uk/en-gb/p/1', 'smyths'],
  ['m.shop.smythstoys.com.', 'smyths'],
  ['notsmythstoys.com', undefined],
  ['smythstoys.com:443', undefined],
  ['me@smythstoys.com', undefined],
  ['https://', undefined],
  ['shein.co.uk', 'shein'],
  ['uk.shein.com', 'shein'],
  ['direct.asda.com', 'george'],
  ['groceries.asda.com', 'asda'],
])('%s belongs to %s', (host, id) => expect(findRetailer(host)?.id).toBe(id))

// For co.uk there is no label before the public suffix, so the first label is used and gives "Co".
test.each([
  ['https://www.amazon.co.uk/dp/B012345678', 'Amazon'],
  ['https://www.marksandspencer.com/jumper/p/1', 'M&S'],
  ['https://www.vinted.co.uk/items/1', 'Vinted'],
  ['https://shop.best-toys.co.uk/bear', 'Best Toys'],
  ['http://co.uk/', 'Co'],
  ['ftp://best-toys.co.uk/bear', ''],
  ['best-toys.co.uk', ''],
  [undefined, ''],
])('the shop of %s is called "%s"', (link, name) => expect(retailerNameFromUrl(link)).toBe(name))

test('a gift keeps the shop it was given, unless that was only half an address', () => {
  const link = 'https://www.best-toys.co.uk/bear'
  expect(normaliseRetailerName(' Corner shop ', link)).toBe('Corner shop')
  expect(normaliseRetailerName(' ', link)).toBe('Best Toys')
  expect(normaliseRetailerName('CO', link)).toBe('Best Toys')
  // This host does not end in .co.uk, so "Co" counts as a real name.
  expect(normaliseRetailerName('Co', 'https://co.example.com')).toBe('Co')
  expect(deriveRetailerName('best-toys.co.uk')).toBe('Best Toys')
})
