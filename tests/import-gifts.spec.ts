/*
 * Follows gifts from pasted or shared text through the import queue to the pages where they end
 * up. paste fills the queue, the tests correct its rows and press import, and the inbox, the stash
 * or the Christmas page then shows what was really saved. Some tests put a route before the
 * request to lose an answer or to hold it until answer is called, which gives time to type or to
 * leave the page. The queue must be filled before its rows can be addressed by gift name.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const summary = (page: Page) => page.getByRole('group', { name: 'Import queue summary' })

test.beforeEach(({ page }) => stayGuest(page))

async function paste(page: Page, text: string) {
  await page.getByLabel('Paste links, wishlist text or an email').fill(text)
  await button(page, 'Add to import queue').click()
  // Waits until the queue has taken the focus, so callers can go straight on to its rows.
  await expect(page.getByRole('heading', { name: 'Import queue' })).toBeFocused()
}

test('a list from somebody’s notes becomes gifts, each where it belongs', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum', 'Dad')
  await addBought('Garden gloves', { status: 'need_to_get' }, ['Mum'])
  await page.goto('/import-gifts')
  await paste(page, 'Christmas list\n- Garden gloves £12\n- Enamel mugs £18.50')
  // The choice also holds for what is pasted later: Wool scarf arrives afterwards and starts out
  // with Mum.
  await page.getByLabel('Same person for all').selectOption('Mum')
  await paste(page, '- Enamel mugs £18.50\n- Wool scarf')
  await expect(page.getByLabel('Recipient for Wool scarf').locator(':checked')).toHaveText('Mum')
  await page.getByLabel('Recipient for Wool scarf').selectOption('Gift Inbox / decide later')
  // Two pastes of two gifts make three rows, as Enamel mugs appears in both with the same price.
  // Labels and numbers follow each other without spaces in the page's text, hence the run-together
  // string.
  await expect(summary(page)).toContainText('Found3Selected3Possible duplicate1')
  await expect(page.getByLabel('Price for Enamel mugs')).toHaveValue('18.5')
  await expect(page.getByLabel('Price for Wool scarf')).toHaveValue('')
  await expect(page.getByText('Possible duplicate for Mum: “Garden gloves” is already saved.')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await page.getByLabel('Recipient for Enamel mugs').selectOption('Dad')
  await page.getByLabel('Price for Enamel mugs').fill('about 18')
  // A double click must not import twice. Of the three gifts, one waits for “Save anyway” as a
  // possible duplicate and “about 18” is no price, so two are imported and Enamel mugs stays in
  // the queue.
  await button(page, 'Import selected gifts · 3').dblclick()
  await button(page, 'Save anyway').click()
  await expect(toast(page, '2 gifts imported')).toBeVisible()
  await expect(toast(page, '1 gift needs another look')).toContainText('Enamel mugs: check the price')
  await page.getByLabel('Price for Enamel mugs').fill('£18.50')
  await button(page, 'Import selected gifts · 1').click()
  await expect(page.getByRole('heading', { name: 'Your import queue is empty' })).toBeFocused()

  await page.goto('/gift-inbox')
  await expect(button(page, /^Sort /)).toHaveCount(1)
  await button(page, /^Review Wool scarf/).click()
  await expect(page.getByRole('dialog')).toContainText('Added from Bulk import')
  await page.goto('/christmas')
  const tile = (name: string) => page.getByRole('link', { name: new RegExp(`^Open ${name}'s`) })
  // Mum has the gloves saved at the start and the imported pair; Dad has the mugs. The scarf
  // counts for neither, as it went to the inbox.
  await expect(tile('Mum')).toHaveAccessibleDescription('2 gifts to buy')
  await expect(tile('Dad')).toHaveAccessibleDescription('1 gift to buy')
})

test('what was shared is imported once, also when the answer gets lost or the page is opened again', async ({
  page,
}) => {
  await planFor(page, 'Mum')
  const text = encodeURIComponent('Teapot £20 from Argos')
  await page.goto(`/import-gifts?source=web_share&text=${text}`)
  // The shared text is still in the address, so a reload offers it again. It must not become a
  // second row.
  await page.reload()
  await expect(summary(page)).toContainText('Found1')
  await page.getByLabel('Import as').selectOption('Already bought')
  await page.getByLabel(/^Where are you putting these/).fill('Loft')
  // It is saved, and only the answer gets lost.
  await page.route('**/procedures/create_item_with_recipients_atomic', loseAnswer, { times: 1 })
  const importAll = button(page, 'Import selected gifts · 1')
  const empty = page.getByRole('heading', { name: 'Your import queue is empty' })
  await importAll.click()
  // Either outcome will do after a lost answer: the page recovered by itself, or it offers the
  // button again. Waiting for one of them comes first because isVisible below doesn't wait.
  await expect(empty.or(page.getByText("Couldn't import this gift."))).toBeVisible()
  if (await importAll.isVisible()) await importAll.click()
  await expect(empty).toBeVisible()
  await page.reload()
  await expect(empty).toBeVisible()
  await page.goto('/gift-stash')
  await expect(page.getByText('1 gift is waiting to be assigned.')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Loft' })).toBeVisible()
})

test('what a list says is bought comes in as bought', async ({ page }) => {
  await planFor(page, 'Mum')
  await page.goto('/import-gifts')
  // Three degrees of certainty: Kite is marked as bought, Drum isn't, and in the last line
  // “bought” may be part of the name. That row only gets a hint and stays unselected, so two are
  // imported: Kite goes to the stash and Drum to the inbox.
  await paste(page, '- Kite £9 bought ✔\n- Drum £8\n- Ball we bought in York')
  const row = (name: string) => page.getByRole('listitem').filter({ has: page.getByLabel(`Import ${name}`) })
  await expect(row('Kite')).toContainText('it comes in as bought')
  await expect(row('Ball we bought in York')).toContainText('This may be bought already')
  await button(page, 'Import selected gifts · 2').click()
  await expect(toast(page, '2 gifts imported')).toBeVisible()
  await page.goto('/gift-stash')
  await expect(page.getByText('1 gift is waiting to be assigned.')).toBeVisible()
  await page.goto('/gift-inbox')
  await expect(button(page, /^Review /)).toHaveCount(1)
  await expect(button(page, /^Review Drum/)).toBeVisible()
})

test('a link is kept with what was typed, whatever its shop answers', async ({ page }) => {
  await planFor(page, 'Mum')
  let answer = () => {}
  const asked = new Promise<void>((resolve) => {
    answer = resolve
  })
  // The lookup hangs until answer is called, so the name and price are typed while it is still
  // under way.
  await page.route('**/_serverFn/**', async (route) => {
    await asked
    await route.continue()
  })
  await page.goto('/import-gifts')
  // Names ending in .invalid are reserved and never resolve, so no real shop can supply details.
  await paste(page, 'https://shop.invalid/kite')
  await expect(page.getByText('Finding product details…')).toBeVisible()
  await page.getByLabel(/^Gift name/).fill('Red kite')
  await page.getByLabel('Price for Red kite').fill('9')
  answer()
  // Only after the lookup has ended can its result overwrite the fields, so the values are checked
  // after this.
  await expect(page.getByText('Finding product details…')).toBeHidden()
  await expect(page.getByLabel(/^Gift name/)).toHaveValue('Red kite')
  await expect(page.getByLabel('Price for Red kite')).toHaveValue('9')
  await button(page, 'Remove Red kite').click()
  await expect(page.getByRole('heading', { name: 'Your import queue is empty' })).toBeVisible()
})

test('whoever goes on while gifts are imported stays where they went', async ({ page }) => {
  await planFor(page, 'Mum')
  let answer = () => {}
  const asked = new Promise<void>((resolve) => {
    answer = resolve
  })
  await page.route('**/procedures/create_item_with_recipients_atomic', async (route) => {
    await asked
    await route.continue()
  })
  await page.goto('/import-gifts')
  await paste(page, 'Teapot £20')
  await button(page, 'Import selected gifts · 1').click()
  // Leaves while the gift's request is still held, so the import finishes on another page.
  await page.getByRole('link', { name: 'Back', exact: true }).click()
  await expect(page).toHaveURL('/christmas')
  answer()
  await expect(toast(page, '1 gift imported')).toBeVisible()
  // Leaves half a second for a late redirect to show itself; the address would otherwise be
  // checked too early to notice one.
  await page.waitForTimeout(500)
  await expect(page).toHaveURL('/christmas')
})
