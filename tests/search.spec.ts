/*
 * The search page is tested against gifts that were saved beforehand through the planning helper.
 * One test searches by text, with misspellings, without a network and on the way back from a
 * result. The other narrows the list with filters, reloads, and changes a gift from within the
 * results.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

test('what is saved is found misspelt, without a network, and back from a result', async ({
  page,
  context,
}) => {
  await stayGuest(page)
  const household = await planFor(page, 'Grandma Jean', 'Zoë')
  await household.addBought('Garden kneeler', { storage_location: 'Study drawer' }, ['Zoë'])
  // Thirty gifts make a list long enough to scroll, which the check of the scroll position needs.
  for (let number = 1; number <= 30; number++) await household.addBought(`Candle ${number}`)
  await openPage(page, '/search')
  const box = page.getByLabel('Search Tovera')
  const results = page.getByRole('listitem').getByRole('link')
  await expect(page.getByText('Your saved lists')).toBeVisible()

  // Two letters are swapped, and the kneeler must still be the one result.
  await box.fill('gardne')
  await expect(results).toHaveText([/Garden kneeler.*Stored: Study drawer.*Gift/])
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Clear search text' }).click()
  await expect(box).toBeFocused()
  // The keys go to whatever has the focus, so this works just because clearing gave it back to the
  // box. The plain e has to find Zoë.
  await page.keyboard.type('zoe')
  await expect(results.first()).toContainText('Zoë')
  await box.fill('unicorn')
  await expect(page.getByRole('status').filter({ hasText: 'No matches' })).toBeVisible()

  // Whatever the search needs has to be loaded before the network goes.
  await page.waitForLoadState('networkidle')
  await context.setOffline(true)
  await box.fill('candle')
  await expect(page.getByText('30 results')).toBeVisible()
  // From 1 to 30, this text fits one name alone: Candle 19 and Candle 29 do not contain it.
  await results.filter({ hasText: 'Candle 9' }).scrollIntoViewIfNeeded()
  const place = await page.evaluate(() => scrollY)
  expect(place).toBeGreaterThan(0)
  await results.filter({ hasText: 'Candle 9' }).click()
  await expect(page).toHaveURL(/\/gift\//)
  await page.goBack()
  await expect(box).toHaveValue('candle')
  // The list has to be drawn again before it can be scrolled, so the position is polled.
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)
})

test('filters stay in the address, and gifts are changed where they are found', async ({ page }) => {
  await stayGuest(page)
  const household = await planFor(page, 'Mum', 'Dad')
  await household.addBought('Towels', { price: 48, actual_price: 48, wrapped: true }, ['Mum'])
  await household.addBought('Lamp', { price: 20, actual_price: 20 }, ['Dad'])
  await openPage(page, '/search?scope=christmas')
  await expect(gifts(page)).toHaveCount(2)
  await page.getByLabel('Person filter').selectOption('Mum')
  await expect(gifts(page)).toHaveText([/Towels/])
  await page.getByRole('button', { name: 'More filters' }).click()
  await page.getByLabel('Price filter').selectOption('Under £25')
  // Mum's towels cost 48, so both filters together leave nothing. With anyone allowed, Dad's lamp
  // at 20 remains.
  await expect(page.getByText('No gifts match your search.')).toBeVisible()
  await page.reload()
  await expect(page.getByLabel('Price filter')).toHaveValue('under_25')
  await page.getByLabel('Person filter').selectOption('Anyone')
  await expect(gifts(page)).toHaveText([/Lamp/])

  await page.getByRole('button', { name: 'To wrap' }).click()
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('To wrap')
  // A click needs exactly one match, so this also fails if more than one gift is still listed.
  await gifts(page)
    .getByRole('button', { name: /actions/i })
    .click()
  await page.getByRole('button', { name: 'Move to To Buy' }).click()
  await expect(page.getByText('Gift moved')).toBeVisible()
  await expect(page.getByText('Nothing waiting to be wrapped')).toBeVisible()
  await page.getByRole('button', { name: 'Show everything' }).click()
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('What are you looking for?')
})

/**
 * The tests above may use this, as they run after the whole module has been evaluated.
 */
const gifts = (page: Page) => page.getByRole('main').getByRole('article')
