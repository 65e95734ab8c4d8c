/*
 * Runs the analytics loader in a real browser, with the tag's address answered by the test itself,
 * and checks when it fetches the tag and which commands it queues. `choose` and `moveTo` change
 * the page's state and then send the event that announces it, while `sentCommands` and
 * `viewedPaths` read `window.dataLayer`. The last test uses the app's own pages instead, and
 * watches which title is set when a page is announced.
 */
import { buildAnalyticsLoaderScript } from '~/app/core/web-analytics/loader-script'
import { openPage } from './open-page'
import { expect, type Page, test } from './test'

const tag = 'https://tag.example/tag.js'

/** Serves a public page at each address, with only the loader in it; answers which tags were fetched. */
async function siteWithLoader(page: Page) {
  const fetched: string[] = []
  // The pattern also covers the query with the id. The answer sets a cookie, so `_ga` shows that
  // the tag has really run.
  await page.route(`${tag}**`, (route) => {
    fetched.push(route.request().url())
    return route.fulfill({ contentType: 'text/javascript', body: 'document.cookie = "_ga=visitor; path=/"' })
  })
  const body = `<html data-public-path="/terms"><head><script>${buildAnalyticsLoaderScript('G-1', tag)}</script><title>Terms</title>`
  await page.route('https://tovera.test/**', (route) => route.fulfill({ contentType: 'text/html', body }))
  return fetched
}

/**
 * A browser sends `storage` events only to other pages, so the page that made the choice is told
 * by an event of its own.
 */
const choose = (page: Page, choice: string) =>
  page.evaluate((choice) => {
    localStorage.setItem('tov.analytics.choice.v1', choice)
    dispatchEvent(new Event('tov:analytics-choice-changed'))
  }, choice)

/**
 * Without `publicPath` the attribute is removed, which makes the page a private one. Address and
 * attribute are set before the event, so a listener finds both up to date.
 */
const moveTo = (page: Page, path: string, publicPath?: string) =>
  page.evaluate(
    ([path, publicPath]) => {
      history.pushState(null, '', path)
      if (publicPath) document.documentElement.dataset.publicPath = publicPath
      else delete document.documentElement.dataset.publicPath
      dispatchEvent(new Event('tov:google-analytics-route-changed'))
    },
    [path, publicPath],
  )

/**
 * The commands are array-like and are turned into real arrays, so that they can be compared
 * outside the page. Before the loader has queued something, the list may not exist.
 */
const sentCommands = (page: Page) =>
  page.evaluate(() => (window.dataLayer ?? []).map((command) => Array.from(command as ArrayLike<unknown>)))

const viewedPaths = async (page: Page) =>
  (await sentCommands(page)).flatMap(([kind, , about]) => (kind === 'event' ? [about] : []))

test('page views are counted on public pages alone, and only with consent', async ({ page }) => {
  const fetched = await siteWithLoader(page)
  await page.goto('https://tovera.test/terms?from=mail')
  // Without a choice there is neither a tag nor a queued command, even on a public page.
  expect([fetched, await sentCommands(page)]).toEqual([[], []])

  await choose(page, 'accepted')
  await moveTo(page, '/share/key')
  await moveTo(page, '/terms', '/terms')
  await moveTo(page, '/guides/stocking-fillers', '/guides/stocking-fillers')
  await moveTo(page, '/christmas')
  await expect.poll(() => fetched).toEqual([`${tag}?id=G-1`])
  // Acceptance and four moves give two views. `/terms` appears once although it is returned to,
  // `/share/key` and `/christmas` don't appear, and the address comes without `?from=mail`.
  expect(await viewedPaths(page)).toEqual([
    { page_location: 'https://tovera.test/terms', page_path: '/terms', page_title: 'Terms' },
    expect.objectContaining({ page_path: '/guides/stocking-fillers' }),
  ])
  // The consent defaults have to come first in the queue, so that no other command is handled
  // without them.
  expect((await sentCommands(page))[0]).toEqual([
    'consent',
    'default',
    {
      analytics_storage: 'granted',
      ad_storage: 'denied',
      ad_user_data: 'denied',
      ad_personalization: 'denied',
    },
  ])
})

test('withdrawing consent takes the cookies away and loads the page without the tag', async ({ page }) => {
  const fetched = await siteWithLoader(page)
  await page.goto('https://tovera.test/terms')
  await choose(page, 'accepted')
  await expect.poll(() => page.evaluate(() => document.cookie)).toBe('_ga=visitor')
  // Waiting starts before the choice, or a quick reload could be over before somebody listens.
  const reloaded = page.waitForEvent('load')
  await choose(page, 'rejected')
  await reloaded
  expect(await page.evaluate(() => document.cookie)).toBe('')
  // The loader runs again after the reload, but the tag isn't fetched a second time.
  expect(fetched).toHaveLength(1)
})

test('each page is counted under its own title', async ({ page }) => {
  // Writes down the title at the very moment of the event, when a view would be counted.
  await page.addInitScript(() =>
    addEventListener('tov:google-analytics-route-changed', () => console.log(`counted ${document.title}`)),
  )
  const counted: string[] = []
  page.on('console', (message) => message.text().startsWith('counted') && counted.push(message.text()))
  await openPage(page, '/privacy')
  // Only the address is changed here. The app has to notice it, set the new title and then send
  // the event; too early an event would log the old title.
  await page.evaluate(() => history.pushState({}, '', '/terms'))
  await expect(page).toHaveTitle('Terms of Use | Tovera')
  await expect.poll(() => counted).toEqual(['counted Tovera Privacy Policy', 'counted Terms of Use | Tovera'])
})
