/*
 * Checks that analytics events leave the browser only after somebody has allowed them, and that
 * they reach the server even when the press leads away from the page. The choice is either written
 * straight into the browser's storage or made with the buttons of the privacy page. Events are
 * recognised by the body of the request to the analytics table.
 */
import { openPage } from './open-page'
import { expect, type Page, type Request, test } from './test'

/**
 * The browser tells only other tabs about a change in localStorage, so this tab has to be told by
 * an event of its own.
 */
const choose = (page: Page, choice: string) =>
  page.evaluate((choice) => {
    localStorage.setItem('tov.analytics.choice.v1', choice)
    dispatchEvent(new Event('tov:analytics-choice-changed'))
  }, choice)

/**
 * Compares only the fields that are given, and only in the first row sent. The address is checked
 * first, so that bodies of unrelated requests are never parsed.
 */
const isEvent = (request: Request, event: object) =>
  request.url().endsWith('/tables/analytics_events') &&
  Object.entries(event).every(([name, value]) => request.postDataJSON().values[0][name] === value)

/**
 * Has to be called before the action that sends the event, or the answer may have passed already.
 */
const stored = (page: Page, event: object) =>
  page.waitForResponse((answer) => answer.ok() && isEvent(answer.request(), event))

test('what people do is recorded once they allow it', async ({ page }) => {
  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('analytics_events')) sent.push(request.url())
  })
  await openPage(page, '/register')
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await page.getByRole('button', { name: 'Continue with Google' }).click()
  await expect(page.getByRole('alert')).toHaveText(/^We couldn't start Google sign-in just now/)
  // The alert above shows that the press has been dealt with, so an event would have been noticed
  // by now.
  expect(sent).toEqual([])

  await choose(page, 'accepted')
  const started = stored(page, { event_name: 'signup_started', method: 'google', user_id: null })
  await page.getByRole('button', { name: 'Continue with Google' }).click()
  await started

  const opened = stored(page, { event_name: 'app_opened', platform: 'web' })
  await page.goto('/all-plans')
  await opened
})

test('the press that begins a list is recorded with its place', async ({ page }) => {
  await openPage(page, '/')
  await choose(page, 'accepted')
  const event = { event_name: 'cta_clicked', page: '/', location: 'hero' }
  const sent = page.waitForRequest((request) => isEvent(request, event))
  await page.getByRole('link', { name: 'Start my gift list' }).click()
  await expect(page.getByLabel('Your email address')).toBeVisible()
  // The press leads to another document, which mustn't end the request: the server has the event already.
  const request = await sent
  // Sending the same body again is refused as a duplicate key, which proves that the first request
  // was stored.
  const again = await page.request.post(request.url(), { data: request.postDataJSON() })
  expect(await again.json()).toMatchObject({ code: '23505' })
})

test('analytics are allowed and turned off on the privacy page, for every tab', async ({ page, context }) => {
  // Tabs of one context share their storage, so a choice made in one can reach the other without a
  // reload.
  const other = await context.newPage()
  for (const tab of [page, other]) await openPage(tab, '/privacy')
  const choice = (tab: typeof page, name: string) => tab.getByRole('button', { name })
  // Before any choice neither button is pressed: undecided is a state apart from turned off.
  await expect(choice(page, 'Allow optional analytics')).toHaveAttribute('aria-pressed', 'false')
  await expect(choice(page, 'Turn off optional analytics')).toHaveAttribute('aria-pressed', 'false')
  await choice(page, 'Allow optional analytics').click()
  await expect(other.getByText('Analytics are enabled on this browser or device.')).toBeVisible()
  await choice(other, 'Turn off optional analytics').click()
  await expect(choice(page, 'Turn off optional analytics')).toHaveAttribute('aria-pressed', 'true')
})
