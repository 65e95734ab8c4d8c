/*
 * Plays both ends of an enquiry in the browser. A visitor without an account sends a support
 * request and a complaint, each failing once before it goes through. A newly registered account
 * then finds both operations pages closed, is made owner by a command run as a process of its own,
 * works through the two enquiries, and loses the role again. The second test asks a question from
 * the help centre while signed in. Enquiries are found again by the fresh address or subject they
 * were sent with, so the order of sending, promoting and reading matters.
 */
import { execFileSync } from 'node:child_process'
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { newAddress, register } from './register'
import { expect, type Page, test } from './test'

/** As whoever runs the service does, while it runs. */
const command = (...words: string[]) =>
  execFileSync(process.execPath, ['scripts/command.js', ...words], {
    env: { ...process.env, DATA_DIR: 'test-results/data' },
    encoding: 'utf8',
  })

/**
 * The button has to stay disabled until a topic is chosen, which is why the topic is selected
 * last. The hidden website field then makes the first click end in an alert. The second click must
 * succeed although the test changes nothing in between, so a real person whose browser filled that
 * field isn't shut out.
 */
async function askSupport(page: Page, email: string, subject: string) {
  await openPage(page, '/support')
  const button = page.getByRole('button', { name: 'Send support request' })
  await page.getByLabel('Reply email').fill(email)
  await page.getByLabel('Subject').fill(subject)
  await page.getByLabel('What happened?').fill('I moved a gift.\nNow it is on both lists.')
  await expect(button).toBeDisabled()
  await page.getByLabel('What do you need help with?').selectOption('Planning & gifts')
  // Some password managers fill in what nobody sees.
  await page.locator('[name=website]').fill('https://a.example', { force: true })
  await button.click()
  await expect(page.getByRole('alert')).toHaveText(/try again/)
  await button.click()
  await expect(page.locator(':focus')).toHaveText('Your support request has been submitted.')
}

async function complain(page: Page, email: string) {
  await openPage(page, '/privacy')
  await page.getByLabel('Email', { exact: true }).fill(email)
  await page.getByLabel('Data protection complaint').check()
  await page.getByLabel('Your complaint').fill('Who could open my wishlist?')
  const send = page.getByRole('button', { name: 'Submit complaint' })
  // Cuts off one call to the server and lets the next through. What was typed has to survive the
  // failure, so that the second click sends the same complaint.
  await page.route('**/_serverFn/**', (route) => route.abort(), { times: 1 })
  await send.click()
  await expect(page.getByRole('alert')).toHaveText(/^Check your connection/)
  await expect(page.getByLabel('Your complaint')).toHaveValue('Who could open my wishlist?')
  await send.click()
  await expect(page.getByText('Your privacy request has been submitted.')).toBeVisible()
}

test('what people ask reaches whoever runs the service, and nobody else', async ({ page, browser }) => {
  const asking = newAddress()
  // The address is new for this run, so the subject picks out this one request even where other
  // enquiries lie in the same data.
  const subject = `A gift shows twice for ${asking}`
  // A page made by the browser itself gets its own context, so the visitor shares no sign-in or
  // storage with the account registered below.
  const visitor = await browser.newPage()
  await askSupport(visitor, asking, subject)
  await complain(visitor, asking)
  await visitor.close()

  const email = await register(page, 'tinsel and holly')
  await page.goto('/support-operations')
  await expect(page.getByText('Admin access required')).toBeVisible()
  await page.goto('/privacy-operations')
  await expect(page.getByText('Owner-only privacy operations.')).toBeVisible()

  expect(command('operator', 'owner', email)).toContain(`owner: ${email}`)
  await page.goto('/support-operations')
  // A locator is looked up anew at each use. This one therefore follows the request as it leaves
  // the list under New, once resolved, and comes back under Resolved.
  const request = page.getByRole('article').filter({ hasText: subject })
  await expect(request).toContainText('Now it is on both lists.')
  await expect(request.getByRole('link', { name: 'Reply by email' })).toHaveAttribute('href', /^mailto:/)
  await page.getByLabel('Filter status').selectOption('New')
  await page.getByLabel(`Status for ${subject}`).selectOption('Resolved')
  await expect(request).toBeHidden()
  await page.getByLabel('Filter status').selectOption('Resolved')
  await expect(request).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // Nobody has looked at it for a month.
  await page.clock.setFixedTime(Date.now() + 30 * 86_400_000)
  // Loaded only after the clock was moved, so the page compares the complaint's date with a day 30
  // days on (30 times 86,400,000 ms). Only the browser's clock has moved.
  await page.goto('/privacy-operations')
  const complaint = page.getByRole('article').filter({ hasText: asking })
  await expect(complaint).toContainText('Formal data-protection complaint')
  await expect(complaint).toContainText('Unacknowledged complaint. Prioritise.')
  await expect(complaint.getByRole('button', { name: /Close as unrelated/ })).toBeHidden()
  expect(await barriers(page)).toEqual([])
  await complaint.getByRole('button', { name: /^Mark acknowledged/ }).click()
  await expect(complaint).toContainText('Acknowledgement recorded:')
  await complaint.getByRole('button', { name: /^Mark closed/ }).click()
  await expect(complaint.getByRole('button', { name: 'Reopen request' })).toBeVisible()
  expect(await barriers(page)).toEqual([])

  // The role is taken away while the page is still open, and the reload has to show the refusal
  // again without a new sign-in.
  command('operator', 'nobody', email)
  await page.reload()
  await expect(page.getByText('Owner-only privacy operations.')).toBeVisible()
})

test('a question from the help centre is sent, and another one starts with the address', async ({ page }) => {
  const email = await register(page, 'tinsel and holly')
  await openPage(page, '/faq')
  await page.getByText('Do I need an account to start?').click()
  await expect(page.getByText('You can plan as a guest on this device.')).toBeVisible()
  await expect(page.getByLabel('Your email address')).toHaveValue(email)
  await page.getByLabel('What is your question about?').fill('Wrapping')
  await page.getByLabel('Your question', { exact: true }).fill('Where do I tick off what is wrapped?')
  await page.getByRole('button', { name: 'Send my question' }).click()
  await expect(page.getByRole('status').filter({ hasText: 'Your question has been sent.' })).toBeVisible()
  await page.getByRole('button', { name: 'Ask another question' }).click()
  // Only the address is carried over. The question itself starts empty, which is why the button is
  // disabled again.
  await expect(page.getByLabel('Your email address')).toHaveValue(email)
  await expect(page.getByRole('button', { name: 'Send my question' })).toBeDisabled()
  expect(await barriers(page)).toEqual([])
})
