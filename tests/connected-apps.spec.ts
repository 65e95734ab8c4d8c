/*
 * Walks a signed-in or signed-out visitor through the consent page with every backend answer faked
 * by a route handler. The handlers match any host through their leading `**`, and each is
 * registered before the step that triggers its request. What the faked JSON holds decides the
 * outcome: a client keeps the visitor on the page, a redirect_url leads on, and an answer with
 * neither ends in an alert.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { member, signedInAs } from './signed-in-as'
import { expect, test } from './test'

/**
 * The id is stored encoded, so the tests can check that `an%20id` arrives as `an id`, decoded
 * exactly once.
 */
const asked = '/oauth/consent?authorization_id=an%20id'

test('an application waits until its user has signed in', async ({ page }) => {
  await page.goto(asked)
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible()
  await page.route('**/auth/password', (route) =>
    route.fulfill({ json: { key: 'key', user: { id: 'jo', ...member, user_metadata: {} } } }),
  )
  await page.route('**/oauth/request', (route) => route.fulfill({ json: { client: {} } }))
  // Path and query are read from wherever the first visit ended up, so the way back to the consent
  // page is carried along as the app wrote it.
  await openPage(page, new URL(page.url()).pathname + new URL(page.url()).search)
  await page.getByLabel('Email').fill('jo@example.co.uk')
  await page.getByLabel('Password').fill('stoneware teapot')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('heading', { name: 'Connect an app' })).toBeVisible()
  expect(new URL(page.url()).searchParams.get('authorization_id')).toBe('an id')
})

test('people decide what an application may do, and go back to it', async ({ page }) => {
  await signedInAs(page, member)
  await page.route('**/oauth/request', (route) => route.fulfill({ json: { client: { name: 'Notes' } } }))
  // This answer has no redirect_url, so pressing Approve ends in the alert below and leaves the
  // page usable for Deny.
  await page.route('**/oauth/approve', (route) => route.fulfill({ json: {} }))
  await page.goto(asked)
  await expect(page.getByRole('heading', { name: 'Connect Notes' })).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await page.getByRole('button', { name: 'Approve' }).click()
  await expect(page.getByRole('alert')).toHaveText(
    'That authorization request could not be completed. Please start again.',
  )
  await page.route('**/oauth/deny', (route) => {
    expect(route.request().postDataJSON()).toEqual({ authorization_id: 'an id' })
    return route.fulfill({ json: { redirect_url: '/terms?error=access_denied' } })
  })
  await page.getByRole('button', { name: 'Deny' }).click()
  await expect(page).toHaveURL('/terms?error=access_denied')
})

test('a request that is decided leads on, and one that is gone says so', async ({ page }) => {
  await signedInAs(page, member)
  await page.route('**/oauth/request', (route) =>
    route.fulfill({ json: { redirect_url: '/terms?code=new' } }),
  )
  await page.goto(asked)
  await expect(page).toHaveURL('/terms?code=new')
  // With the fake answer gone the request can no longer succeed. The second path lacks the id
  // altogether, and both must give the same message.
  await page.unroute('**/oauth/request')
  for (const path of [asked, '/oauth/consent']) {
    await page.goto(path)
    await expect(page.getByRole('alert')).toHaveText(
      'Could not load this authorization request. It may have expired or no longer be valid.',
    )
  }
})
