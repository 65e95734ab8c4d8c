/*
 * Drives the gift search in a browser against a catalogue read in once, as a guest who shops for
 * Mum or Leo. Before a test, both get fixed likes and the page opens on Christmas gifts, so
 * expectations can lean on "Tea" or "Dinosaurs". The tests then pick a person, read the first
 * product's title from the page and follow that title through refusals, lists and reloads. Where
 * timing matters, requests are aborted or held back, so that the order of answers is decided here
 * and not by the network.
 */
import { askOwner } from '~/server/database/own-folder'
import { barriers } from './accessibility'
import { ask, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

// The catalogue has to be there before the first search. If the reply doesn't report products
// read, the run stops here with that reply instead of failing later on an empty list.
test.beforeAll(async () => {
  const command = { command: 'feed', words: ['sample'], folder: '.' }
  expect(await askOwner('test-results/data', JSON.stringify(command))).toContain('products read')
})

test.beforeEach(async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum', 'Leo')
  // Finds the person by name and overwrites the likes, so it has to run after `planFor` has made
  // both people.
  const likes = (name: string, likes: string) =>
    ask(page, '/tables/rooms', { action: 'update', values: { likes }, where: { name } })
  await likes('Mum', 'Gardening, Tea')
  await likes('Leo', 'Dinosaurs')
  // Opened last, so that the page's first read already finds the likes.
  await page.goto('/search?discover=gifts&scope=christmas')
})

const products = (page: Page) =>
  page.getByRole('region', { name: 'Search all verified products' }).getByRole('listitem')
const shopFor = (page: Page, name: string) => page.getByLabel('Shopping for').selectOption({ label: name })

test('a "no" is remembered for one person, until it is taken back', async ({ page }) => {
  await shopFor(page, 'Mum')
  await expect(products(page).first()).toContainText('Why: Related to saved preference')
  // The title comes from the page because the ranking decides which product is first. The locators
  // below are built from it.
  const title = (await products(page).first().getByRole('heading').textContent()) ?? ''
  // A locator looks again on every use, so this one can go from 0 to 1 and back to 0 without being
  // rebuilt.
  const unwanted = products(page).filter({ hasText: title })
  const sayNo = page.getByRole('button', { name: `Not applicable for Mum: ${title}` })

  await sayNo.click()
  await expect(unwanted).toHaveCount(0)
  await page.getByRole('button', { name: 'Undo' }).click()
  await expect(unwanted).toHaveCount(1)

  // The wait starts before the click, or a quick answer could be missed. The reload below must not
  // overtake the saving of the "no".
  const saved = page.waitForResponse('**/tables/gift_memory_prompt_dismissals')
  await sayNo.click()
  await saved
  // Nothing is recommended before it is known what isn't wanted.
  await page.route('**/tables/gift_memory_prompt_dismissals', (route) => route.abort(), { times: 1 })
  // The abort above is good for one request. The first read of the dismissals after this reload
  // fails, and the next one gets through.
  await page.reload()
  await shopFor(page, 'Mum')
  await expect(page.getByText(/^Gift ideas are unavailable/)).toBeVisible()
  // The network itself stays as it is. The page is only told that it went and came back, which
  // makes it ask again.
  await page.evaluate(() => ['offline', 'online'].map((change) => dispatchEvent(new Event(change))))
  await expect(products(page).first()).toBeVisible()
  // An empty list would pass this too, so it counts only after the line above has seen a product.
  await expect(unwanted).toHaveCount(0)
})

test('what is typed is understood, and what is found goes on the list', async ({ page }) => {
  await shopFor(page, 'Leo')
  await page.getByLabel('Search gifts for Leo').fill('puzzle for a 7 year old under £30')
  await page.keyboard.press('Enter')
  // The sentence is taken apart: "7 year old" becomes age 7 and "under £30" becomes the upper
  // limit.
  await expect(page.getByText('Understood: age 7 · up to £30')).toBeVisible()
  const title = (await products(page).first().getByRole('heading').textContent()) ?? ''
  await products(page).first().getByRole('button', { name: 'Save idea' }).click()
  await page.getByRole('link', { name: "View Leo's list" }).click()
  await expect(page.getByRole('button', { name: `View details for ${title}` })).toBeVisible()
  await page.getByRole('link', { name: /^Gift Finder/ }).click()
  await expect(page.getByRole('heading', { name: 'Gift ideas for Leo' })).toBeVisible()
})

test('what is on the list already is shown where it is', async ({ page }) => {
  await shopFor(page, 'Leo')
  const title = (await products(page).first().getByRole('heading').textContent()) ?? ''
  await products(page).first().getByRole('button', { name: 'To Buy' }).click()
  await expect(page.getByText('Added to To Buy').first()).toBeVisible()
  await page.reload()
  await shopFor(page, 'Leo')
  // After the reload the same product is saved again, this time as an idea. "Use existing" keeps
  // the one entry, and it stays under To Buy.
  await products(page).filter({ hasText: title }).getByRole('button', { name: 'Save idea' }).click()
  await page.getByRole('button', { name: 'Use existing' }).click()
  await expect(page.getByText('Already under To Buy').first()).toBeVisible()
  await page.getByRole('link', { name: "View Leo's list" }).click()
  await expect(page.getByRole('button', { name: `View details for ${title}` })).toBeVisible()
})

test('choices stay where they are while somebody chooses', async ({ page }) => {
  await shopFor(page, 'Leo')
  const interest = page.getByRole('button', { name: 'Books & Reading', exact: true })
  await interest.click()
  await expect(interest).toBeInViewport({ ratio: 1 })
  const budget = page.getByRole('button', { name: '£20–£50', exact: true })
  // `top` is measured from the window, so adding `scrollY` gives the place in the document.
  // Scrolling alone then doesn't count as movement.
  const place = () => budget.evaluate((chip) => chip.getBoundingClientRect().top + scrollY)
  const before = await place()
  await page.getByRole('button', { name: 'Something fun', exact: true }).click()
  // Waits until the choice has taken effect. Measured earlier, the place would be the old one
  // whatever happens next.
  await expect(page.getByRole('button', { name: 'Clear', exact: true })).toBeVisible()
  expect(await place()).toBe(before)
})

test('a late answer stays with the person it was asked for', async ({ page }) => {
  await shopFor(page, 'Mum')
  await expect(products(page).first()).toBeVisible()
  // The promise runs its function at once, so `answer` is already the real resolver when the route
  // below is set up.
  let answer = () => {}
  const isHeld = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route('**/_serverFn/**', async (route) => {
    // Holds back only what mentions "teapot". Leo's own search passes, so it can finish first.
    if (route.request().postData()?.includes('teapot')) await isHeld
    await route.continue()
  })
  await page.getByLabel('Search gifts for Mum').fill('teapot')
  await page.keyboard.press('Enter')
  await shopFor(page, 'Leo')
  // Leo's results have to be on screen before the late answer is let go, or there would be nothing
  // for it to overwrite.
  await expect(products(page).first()).toContainText('“Dinosaurs”')
  // Listens before the release, so that the checks below run after the late answer has come in.
  const late = page.waitForResponse((response) => !!response.request().postData()?.includes('teapot'))
  answer()
  await late
  await expect(products(page).filter({ hasText: /teapot/i })).toHaveCount(0)
  await expect(page.getByLabel('Search gifts for Leo')).toHaveValue('')
})

test('nothing stands in the way', async ({ page }) => {
  await shopFor(page, 'Mum')
  await expect(products(page).first()).toBeVisible()
  // The catalogue among it names its buttons after their products.
  const found = (await barriers(page)).filter((barrier) => !/^label.*data-tov-gift-product/.test(barrier))
  // Comparing with an empty list, not a count, makes a failure print the barriers themselves.
  expect(found).toEqual([])
})

test('a note that warns of something is no wish for it', async ({ page }) => {
  await page.goto('/christmas')
  await page.getByRole('link', { name: 'Open Mum' }).click()
  const notes = page.locator('summary').filter({ has: page.getByRole('heading', { name: 'Quick notes' }) })
  await notes.click()
  await page.getByRole('button', { name: 'Add note' }).click()
  // Mum's likes still contain "Tea", so the note has to outweigh a saved preference and not merely
  // add nothing.
  await page.getByLabel("What's on your mind?").fill('Hates tea')
  await page.getByRole('button', { name: 'Save note' }).click()
  await page.getByRole('button', { name: 'Find matching gifts' }).click()
  await expect(page.getByRole('heading', { name: 'Gift ideas for Mum' })).toBeVisible()
  await expect(products(page).first()).toContainText('Why: Related to saved preference')
  // The word boundaries keep this to "tea" on its own; "teapot" or "steak" would not match.
  await expect(products(page).filter({ hasText: /\btea\b/i })).toHaveCount(0)
  await expect(page.getByText('Using your Quick Note')).toHaveCount(0)

  await page.goBack()
  // Going back leaves the notes folded up again, so they have to be opened a second time.
  await notes.click()
  await page.getByRole('button', { name: 'Edit', exact: true }).click()
  await page.getByRole('textbox').filter({ hasText: 'Hates tea' }).fill('A watering can')
  await page.getByRole('button', { name: 'Save changes' }).click()
  await page.getByRole('button', { name: 'Find matching gifts' }).click()
  // "A watering can" is a wish, so now the note is used and the page says so. The typed "mug" then
  // takes its place and the line goes.
  await expect(page.getByText('Using your Quick Note')).toBeVisible()
  await page.getByLabel('Search gifts for Mum').fill('mug')
  await page.keyboard.press('Enter')
  await expect(page.getByText('Using your Quick Note')).toHaveCount(0)
})
