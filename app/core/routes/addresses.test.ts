/*
 * Fetches whole documents by path and checks the title, the robots rule, the canonical address and
 * the status. The first table holds addresses with a page of their own title, the second ones
 * where nothing may be found. The last test goes the other way, from the addresses in the sitemap
 * to what each document calls its canonical address.
 */
import { expect, test } from 'vitest'
import { sitemap } from '~/server/site/crawler-files'
import { documentAt } from '~/tests/document-at'

const publicOrigin = 'https://tovera.example'
// Canonical addresses are expected to begin with this origin, so it is set before the first
// document is asked for.
globalThis.__TOV_PUBLIC_CONFIG__ = { publicOrigin }

test.each<[path: string, title: string, robots: string | null, canonical?: 'canonical']>([
  ['/', 'Christmas Gift List & Budget Planner UK | Tovera', null, 'canonical'],
  ['/android', 'Android app & sharing | Tovera', null],
  ['/community', 'Creator & Community Programme | Tovera', null, 'canonical'],
  ['/data-use', 'Data Use Notice | Tovera', null, 'canonical'],
  ['/delete-account-info', 'Delete your Tovera account and data', null, 'canonical'],
  ['/forgot-password', 'Reset your password | Tovera', 'noindex,follow', 'canonical'],
  ['/login', 'Sign in | Tovera', 'noindex,follow', 'canonical'],
  ['/newsletter', 'Gift inspiration newsletter | Tovera', 'noindex,follow'],
  ['/privacy', 'Tovera Privacy Policy', null, 'canonical'],
  ['/register', 'Create your account | Tovera', 'noindex,follow', 'canonical'],
  ['/reset-password', 'Set a new password | Tovera', 'noindex,follow', 'canonical'],
  ['/start', 'Start your gift list | Tovera', 'noindex,follow'],
  ['/support', 'Support | Tovera', 'noindex,follow', 'canonical'],
  ['/terms', 'Terms of Use | Tovera', null, 'canonical'],
  ['/auth/callback', 'Tovera | Christmas & birthday gift planner', null],
  ['/deals/gifts', 'UK Gift Deals & Discounts | Tovera', null, 'canonical'],
  ['/guides/birthday-gift-planner', 'Birthday Gift Planner & Gift Ideas | Tovera', null, 'canonical'],
  ['/guides/christmas-budget-planner', 'Christmas Gift Budget Planner UK | Tovera', null, 'canonical'],
  ['/guides/christmas-gift-planner', 'Christmas Gift Planner & Present List | Tovera', null, 'canonical'],
  [
    '/guides/christmas-present-tracker',
    'Christmas Present Tracker & Wrapping List | Tovera',
    null,
    'canonical',
  ],
  [
    '/guides/gift-budget-tracker',
    'Gift Budget Tracker for Christmas & Birthdays | Tovera',
    null,
    'canonical',
  ],
  ['/guides/gift-ideas-organiser', 'Gift Ideas Organiser & Present List | Tovera', null, 'canonical'],
  [
    '/guides/gift-planning-guide',
    'Gift Planning Guide: Ideas, Budgets & Next Steps | Tovera',
    null,
    'canonical',
  ],
  ['/guides/wishlist-maker', 'Free Online Wishlist Maker UK | Tovera', null, 'canonical'],
  ['/join-household/abc', 'Join household | Tovera', 'noindex,nofollow'],
  ['/occasion-invite/abc', 'Private occasion invitation | Tovera', 'noindex,nofollow'],
  ['/plan-invite/abc', 'Private plan invitation | Tovera', 'noindex,nofollow'],
  ['/share/abc', 'Shared Christmas gifts | Tovera', 'noindex,nofollow'],
  ['/shared-occasion/abc', 'Shared occasion | Tovera', 'noindex,nofollow'],
  ['/shared-plan-history/abc', 'Shared plan history | Tovera', 'noindex,nofollow'],
  ['/shared-wishlist/abc', 'Shared Personal Wishlist | Tovera', 'noindex,nofollow'],
  ['/wishlist-invite/abc', 'Private wishlist invitation | Tovera', 'noindex,nofollow'],
  ['/shared-plan-archive/abc/abc', 'Archived shared plan | Tovera', 'noindex,nofollow'],
  ['/shared-plan/abc/christmas/2026', 'Shared plan | Tovera', 'noindex,nofollow'],
])('%s says what it is, and whether it is there', async (path, title, robots, canonical) => {
  // Whatever else `documentAt` returns lands in `head`, and `toEqual` compares all of it, so a
  // further field with a value would fail every row.
  const { html, status, ...head } = await documentAt(path)
  expect(head).toEqual({ title, robots, canonical: canonical ? publicOrigin + path : null })
  // Either status passes as long as it agrees with the text: a page that says 'Page not found'
  // must come with 404, any other with 200. An error status such as 500 fails.
  expect(status).toBe(html.includes('Page not found') ? 404 : 200)
})

// '/android' is a page in the table above, yet '/android/downloads' must not be answered by it.
test.each(['/nothing', '/birthdays/nothing', '/guides/nothing', '/android/downloads'])(
  '%s is not found, whatever it begins with',
  async (path) => {
    const { status, html } = await documentAt(path)
    expect(status).toBe(404)
    expect(html).toContain('Page not found')
  },
)

test('search engines are led to the one address of each public page', async () => {
  // The pattern takes what stands between the `loc` tags. It is greedy but stops at a line's end,
  // so it counts on one address per line. Without a match the list is empty, and the length check
  // fails instead of the loop passing over nothing.
  const addresses = (await (await sitemap()).text()).match(/(?<=<loc>).*(?=<\/loc>)/g) ?? []
  // As many as the rows above with a canonical address and no robots rule. A page added to the
  // sitemap needs this number raised.
  expect(addresses).toHaveLength(15)
  for (const address of addresses) {
    // The comparison is exact, so even a trailing slash on one side only would fail.
    expect((await documentAt(address)).canonical).toBe(address)
  }
})
