/*
 * Measures the longest task that blocks the page while large lists are opened, scrolled, filtered
 * and searched. The first four tests share one server with 60 people and 2,000 gifts, started once
 * and ended after the last of them; they only read from it. The search test starts a bigger server
 * of its own. Each action is a function that can be repeated, because expectQuick runs it again
 * until one run stays under its limit or a minute has passed.
 */
import { longestTask } from './busy-tasks'
import { startLargeHousehold } from './large-household'
import { expect, test } from './test'

let household: Awaited<ReturnType<typeof startLargeHousehold>>
test.beforeAll(async () => {
  household = await startLargeHousehold({ people: 60, gifts: 2000 })
})
test.afterAll(() => household.end())

test('a slow phone stays quick with 60 people and 2,000 gifts', async ({ context, page }) => {
  test.setTimeout(180_000)
  await household.signIn(context)
  await page.addInitScript(() => {
    // Sets a mark as soon as the first link to a person is in the document, then stops watching.
    // Init scripts run on each load, so every reload gets its own mark for longestTask to refer
    // to.
    const waiting = new MutationObserver(() => {
      if (!document.querySelector('a[href^="/person/"]')) return
      performance.mark('people shown')
      waiting.disconnect()
    })
    waiting.observe(document, { childList: true, subtree: true })
  })
  await page.goto(`${household.address}/christmas`)
  await expect(page.getByRole('link', { name: /^Open Person/ })).toHaveCount(60)

  const openAgain = async () => {
    await page.reload()
    // Leaves time for work that follows the first showing of the list.
    await page.waitForTimeout(3000)
  }
  await expectQuick(() => longestTask(page, openAgain, 'people shown'), 200)

  const scroll = async () => {
    await page.mouse.move(200, 400)
    // Thirty turns of 200 pixels make 6,000 in all, with 16 ms between them, about one frame at 60
    // Hz.
    for (let turn = 0; turn < 30; turn++) {
      await page.mouse.wheel(0, 200)
      await page.waitForTimeout(16)
    }
  }
  await expectQuick(() => longestTask(page, scroll), 100)
})

test('the birthdays of 60 people open without a pause, and another filter answers at once', async ({
  context,
  page,
}) => {
  test.setTimeout(180_000)
  await household.signIn(context)
  await page.goto(`${household.address}/birthdays`)
  const people = page.locator('a[href^="/birthdays/person/"]')
  await page.getByRole('button', { name: 'View all' }).first().click()
  await expect(people).toHaveCount(60)
  const openAgain = async () => {
    await page.reload()
    // Waiting for all 60 keeps the measurement from ending before the whole list is there.
    await expect(people).toHaveCount(60)
  }
  await expectQuick(() => longestTask(page, openAgain), 200)
  const filter = async () => {
    // Ends on "Everyone", so a repeated run begins with the full list again.
    for (const name of ['This month', 'Needs gifts', 'Everyone']) {
      await page.getByRole('button', { name, exact: true }).click()
      await expect(page.getByRole('button', { name, exact: true })).toHaveAttribute('aria-pressed', 'true')
    }
  }
  await expectQuick(() => longestTask(page, filter), 100)
})

for (const [list, path] of [
  ['a shopping trip', '/shopping-trip'],
  ['the cheapest gift to buy', '/affordable-shopping?scope=christmas'],
]) {
  test(`${list} is found among 2,000 without a pause`, async ({ context, page }) => {
    test.setTimeout(180_000)
    await household.signIn(context)
    await page.goto(`${household.address}${path}`)
    const openAgain = async () => {
      await page.reload()
      // Gifts whose number leaves 1 when divided by 3 are the ones still to buy: 1, 4, 7 and so on
      // to 1999, which makes 667 of 2,000.
      await expect(page.getByRole('article')).toHaveCount(667)
    }
    await expectQuick(() => longestTask(page, openAgain), 200)
  })
}

test('a search over 20,000 gifts keeps up with typing', async ({ context, page }) => {
  test.setTimeout(240_000)
  // Hides the shared household of the same name within this test, and is ended in the finally
  // block even when an expectation fails.
  const household = await startLargeHousehold({ people: 60, gifts: 20_000 })
  try {
    await household.signIn(context)
    await page.goto(`${household.address}/search`)
    await expect(page.getByText('Your saved lists')).toBeVisible({ timeout: 90_000 })
    const box = page.getByLabel('Search Tovera')
    const type = async () => {
      // Empties the box first, so a repeated run types the whole search again instead of adding to
      // the last one.
      await box.fill('')
      await box.pressSequentially('gift 12345', { delay: 150 })
      await expect(page.getByText('Gift 12345', { exact: true })).toBeVisible()
    }
    await expectQuick(() => longestTask(page, type), 200)
  } finally {
    await household.end()
  }
})

/** A machine that is busy with other work only makes everything longer: one quick run is proof. */
const expectQuick = (measure: () => Promise<number>, limit: number) =>
  expect(async () => expect(await measure()).toBeLessThan(limit)).toPass({ timeout: 60_000 })
