/*
 * Checks which addresses pass as our own click links and when one can be made at all. The settings
 * live in a global that the code reads on each call, so they are set before each test and cleared
 * after it, and a test may change them halfway.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { affiliateLink, isValidAffiliateLink } from './affiliate-link'

beforeEach(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'], affiliatePublisherId: '42' }
})
afterEach(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

// Each row differs from a good link in one respect. The publisher is passed as " 42 " to show that
// it is trimmed. The parameter "id" names the publisher only on awclick.php, so on cread.php the
// same "id=42" leaves no publisher and fails.
test.each([
  ['https://click.example/CREAD.php?awinaffid=42&awinmid=7', true],
  ['https://www.click.example/pclick.php?a=42&m=7&awinmid=x', true],
  ['https://click.example/awclick.php?id=42&mid=7', true],
  ['https://click.example/cread.php?id=42&awinmid=7', false],
  ['http://click.example/cread.php?awinaffid=42&awinmid=7', false],
  ['https://anna@click.example/cread.php?awinaffid=42&awinmid=7', false],
  ['https://click.example.evil.example/cread.php?awinaffid=42&awinmid=7', false],
  ['https://click.example/other.php?awinaffid=42&awinmid=7', false],
  ['https://click.example/cread.php?awinaffid=42&a=43&awinmid=7', false],
  ['https://click.example/cread.php?awinaffid=42&awinaffid=43&awinmid=7', false],
  ['https://click.example/cread.php?awinaffid=42&awinmid=07', false],
  ['https://click.example/cread.php?awinaffid=42&awinmid=7&awinmid=7', false],
  ['click.example', false],
  [null, false],
])('%s is ours: %s', (link, ours) => expect(isValidAffiliateLink(link, ' 42 ')).toBe(ours))

test('without a publisher no link is ours, and none is made', () => {
  // The link has to be made while the settings still name publisher 42.
  const link = affiliateLink('7', 'https://shop.example/?a=1')
  expect(isValidAffiliateLink(link, '42')).toBe(true)
  expect(['', '4 2', 'x42', null].filter((publisher) => isValidAffiliateLink(link, publisher))).toEqual([])
  // Without a publisher the new link would carry an empty awinaffid, which fails the check, so
  // null comes back.
  globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'] }
  expect(affiliateLink('7', 'https://shop.example/')).toBeNull()
})
