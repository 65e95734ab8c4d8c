import { expect, type Page, test } from '@playwright/test'

type Address = [path: string, title: string, robots: string | null, canonical?: 'canonical']

const renderedByTheServer: Address[] = [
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
]

const behindTheSignIn: Address[] = [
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
  ['/share-choice', 'Save Shared Link | Tovera', null],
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

test.skip(({ isMobile }) => isMobile, 'the same on every screen')

test.describe('without scripts', () => {
  test.use({ javaScriptEnabled: false })

  test('every public address says what it is, and whether it is there', async ({ page }) => {
    for (const address of renderedByTheServer) {
      const response = await page.goto(address[0])
      const isMissing = await page.getByRole('heading', { name: 'Page not found' }).isVisible()
      expect.soft(response?.status(), address[0]).toBe(isMissing ? 404 : 200)
      await expectHead(page, address)
    }
  })

  test('an address that nobody planned is not found, whatever it begins with', async ({ page }) => {
    for (const path of ['/nothing', '/birthdays/nothing', '/guides/nothing', '/android/downloads']) {
      const response = await page.goto(path)
      expect.soft(response?.status(), path).toBe(404)
      await expect(page.getByRole('heading', { name: 'Page not found' })).toBeVisible()
    }
  })

  test('search engines are led to the one address of each public page', async ({ page, request }) => {
    const sitemap = await (await request.get('/sitemap.xml')).text()
    const addresses = [...sitemap.matchAll(/<loc>(.*)<\/loc>/g)].map(([, address = '']) => new URL(address))
    expect(addresses).toHaveLength(15)
    for (const { pathname, href } of addresses.slice(1)) {
      await page.goto(pathname)
      expect.soft(await canonical(page)).toBe(href)
    }
    expect(await (await request.get('/robots.txt')).text()).toContain(`Sitemap: ${addresses[0]}sitemap.xml`)
  })
})

test('every page behind the sign-in says what it is', async ({ page }) => {
  await page.goto('/all-plans')
  await expect(page).toHaveTitle('My Lists | Tovera')
  for (const address of behindTheSignIn) {
    await page.evaluate((path) => history.pushState({}, '', path), address[0])
    await expect.soft(page, address[0]).toHaveTitle(address[1])
    await expectHead(page, address)
  }
})

for (const [from, to, title] of [
  ['/', '/login', 'Sign in | Tovera'],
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

async function expectHead(page: Page, [path, title, robots, hasCanonical]: Address) {
  expect.soft(await page.title(), path).toBe(title)
  const rule = page.locator('meta[name=robots]')
  expect.soft((await rule.count()) ? await rule.getAttribute('content') : null, path).toBe(robots)
  const address = await canonical(page)
  expect.soft(address && new URL(address).pathname, path).toBe(hasCanonical ? path : null)
}

async function canonical(page: Page) {
  const link = page.locator('link[rel=canonical]')
  return (await link.count()) ? link.getAttribute('href') : null
}
