/*
 * Checks what addresses lead to and how pages name themselves. One test loads the app a single
 * time and moves through the pages behind the sign-in, comparing title and robots rule with a
 * table. The others each open an old or guarded address afresh and expect the address and title it
 * ends on.
 */
import { expect, test } from './test'

/**
 * A null for robots means that the page must have no such tag at all.
 */
const behindTheSignIn: [path: string, title: string, robots: string | null][] = [
  ['/affordable-shopping?scope=christmas', 'To Buy | Tovera', null],
  ['/all-plans', 'My Lists | Tovera', null],
  ['/archived-people', 'Archived people | Tovera', null],
  ['/backup-export', 'Backup & Export | Tovera', null],
  ['/birthdays', 'Birthday planner | Tovera', null],
  ['/christmas', 'Christmas planner | Tovera', null],
  ['/delete-account', 'Delete account | Tovera', 'noindex,nofollow'],
  ['/extra-expenses', 'Extra Christmas expenses | Tovera', null],
  ['/faq', 'Frequently Asked Questions | Tovera', null],
  ['/favourites', 'My Favourites | Tovera', null],
  ['/gift-inbox', 'Gift Inbox | Tovera', null],
  ['/gift-stash', 'Gift stash | Tovera', null],
  ['/household', 'Household Planning | Tovera', null],
  ['/import-gifts', 'Import gifts | Tovera', null],
  ['/my-events', 'My Events | Tovera', null],
  ['/new-christmas', 'Start a new Christmas | Tovera', null],
  ['/notification-settings', 'Smart notifications | Tovera', null],
  ['/offers', 'UK Gift Deals & Offers | Tovera', null],
  ['/privacy-lock', 'Privacy lock | Tovera', null],
  ['/privacy-operations', 'Private privacy operations | Tovera', 'noindex,nofollow'],
  ['/quick-capture', 'Add a Gift | Tovera', null],
  ['/returns', 'Returns | Tovera', null],
  ['/savings', 'Savings | Tovera', null],
  ['/search', 'Search | Tovera', null],
  ['/settings', 'Account | Tovera', null],
  ['/settings-export-my-data', 'Export my data | Tovera', 'noindex,nofollow'],
  ['/shared-wishlists', 'Shared with Me | Tovera', null],
  ['/shopping-trip', 'Shopping Trip | Tovera', null],
  ['/shops', 'Discover Shops | Tovera', null],
  ['/support-operations', 'Support operations | Tovera', 'noindex,nofollow'],
  ['/wishlist', 'My Wishlist | Tovera', null],
  ['/wrapping-mode', 'Wrapping mode | Tovera', null],
  ['/year-in-review', 'Year in Review | Tovera', null],
  ['/gift/abc', 'Gift details | Tovera', null],
  ['/occasion/abc', 'Occasion plan | Tovera', null],
  ['/person/abc', 'Gift List for This Person | Tovera', null],
  ['/birthdays/history', 'Birthday History | Tovera', null],
  ['/birthdays/person/abc', 'Birthday plan | Tovera', null],
  ['/birthdays/history/abc/2024', 'Past birthday | Tovera', null],
]

// Standing outside the tests, this applies to each test here.
test.skip(({ isMobile }) => isMobile, 'the same on every screen')

test('every page behind the sign-in says what it is', async ({ page }) => {
  await page.goto('/all-plans')
  // The navigation shows that the app is running. Only then can it notice the address changes
  // below.
  await expect(page.getByRole('navigation', { name: 'Primary navigation' })).toBeVisible()
  for (const [path, title, robots] of behindTheSignIn) {
    // This changes the address without loading a document, so the app has to swap title and tags
    // itself. The path goes in as an argument because the function runs in the page and can't see
    // the test's variables.
    await page.evaluate((path) => history.pushState({}, '', path), path)
    // A soft expectation notes the failure under its path and goes on, so one run reports each
    // wrong page. It also waits for the new title, which the reading of the tags below doesn't do.
    await expect.soft(page, path).toHaveTitle(title)
    const rules = await page
      .locator('meta[name=robots]')
      .evaluateAll((all) => all.map((rule) => rule.getAttribute('content')))
    // A leftover tag is caught too: /delete-account needs its rule, and /extra-expenses right
    // after it must have none.
    expect.soft(rules, path).toEqual(robots ? [robots] : [])
  }
})

// The target is packed whole into redirect, so its percent signs are encoded again: a%26b becomes
// a%2526b, and unpacking it once gives a%26b back.
for (const [from, to, title] of [
  ['/price-watches', '/savings', 'Savings | Tovera'],
  ['/spending', '/all-plans', 'My Lists | Tovera'],
  ['/international-pilot', '/login?redirect=%2Finternational-pilot', 'Sign in | Tovera'],
  [
    '/oauth/consent?authorization_id=a%26b',
    '/login?redirect=%2F.lovable%2Foauth%2Fconsent%3Fauthorization_id%3Da%2526b',
    'Sign in | Tovera',
  ],
] as const) {
  test(`${from} leads to ${to}`, async ({ page }) => {
    await page.goto(from)
    await expect(page).toHaveTitle(title)
    await expect(page).toHaveURL(to)
  })
}
