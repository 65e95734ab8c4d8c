import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { importOffers } from '~/server/products/import-offers'
import { longestTask } from './busy-tasks'
import { startLargeHousehold } from './large-household'
import { startOwnServer } from './own-server'
import { stayGuest } from './stay-guest'
import { expect, test } from './test'

let household: Awaited<ReturnType<typeof startLargeHousehold>>
test.beforeAll(async () => {
  household = await startLargeHousehold({ people: 60, gifts: 2000 })
})
test.afterAll(() => household.end())

test('a slow phone stays quick with 60 people and 2,000 gifts', async ({ context, page }) => {
  await household.signIn(context)
  await page.addInitScript(() => {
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
    await page.waitForTimeout(3000)
  }
  await expectQuick(() => longestTask(page, openAgain, 'people shown'), 200)

  const scroll = async () => {
    await page.mouse.move(200, 400)
    for (let turn = 0; turn < 30; turn++) {
      await page.mouse.wheel(0, 200)
      await page.waitForTimeout(16)
    }
  }
  await expectQuick(() => longestTask(page, scroll), 100)

  const openPerson = async () => {
    await page.getByRole('link', { name: /^Open Person 1'/ }).click()
    await expect(page.getByRole('heading', { name: 'Person 1', exact: true })).toBeVisible()
    await page.waitForTimeout(500)
  }
  await expectQuick(async () => {
    const longest = await longestTask(page, openPerson)
    await page.goBack()
    return longest
  }, 150)
})

test('the birthdays of 60 people open without a pause, and another filter answers at once', async ({
  context,
  page,
}) => {
  await household.signIn(context)
  await page.goto(`${household.address}/birthdays`)
  const people = page.locator('a[href^="/birthdays/person/"]')
  await page.getByRole('button', { name: 'View all' }).first().click()
  await expect(people).toHaveCount(60)
  const openAgain = async () => {
    await page.reload()
    await expect(people).toHaveCount(60)
  }
  await expectQuick(() => longestTask(page, openAgain), 200)
  const filter = async () => {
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
    await household.signIn(context)
    await page.goto(`${household.address}${path}`)
    const openAgain = async () => {
      await page.reload()
      await expect(page.getByRole('article')).toHaveCount(667)
    }
    await expectQuick(() => longestTask(page, openAgain), 200)
  })
}

test('a search over 20,000 gifts keeps up with typing', async ({ context, page }) => {
  const household = await startLargeHousehold({ people: 60, gifts: 20_000 })
  try {
    await household.signIn(context)
    await page.goto(`${household.address}/search`)
    await expect(page.getByText('Your saved lists')).toBeVisible({ timeout: 90_000 })
    const box = page.getByLabel('Search Tovera')
    const type = async () => {
      await box.fill('')
      await box.pressSequentially('gift 12345', { delay: 150 })
      await expect(page.getByText('Gift 12345', { exact: true })).toBeVisible()
    }
    await expectQuick(() => longestTask(page, type), 200)
  } finally {
    await household.end()
  }
})

test('a feed of 20,000 offers opens and is narrowed down on a slow phone without a pause', async ({
  page,
}) => {
  await stayGuest(page)
  const folder = mkdtempSync(join(tmpdir(), 'tovera-offers-'))
  const feed = join(folder, 'offers.csv')
  writeFileSync(feed, largeFeed())
  const busy = await startOwnServer((database) => importOffers(database, [feed]))
  const counted = (text: string) =>
    expect(page.getByText(/ from \d+ shops$/)).toHaveText(text, { timeout: 60_000 })
  const searchBox = page.getByRole('searchbox')
  const expectNoPause = (happens: () => Promise<unknown>) =>
    expectQuick(() => longestTask(page, happens), 200)
  try {
    await page.goto(`${busy.address}/offers?view=offers&browse=results`)
    await counted('20000 offers from 400 shops')
    await expectNoPause(async () => {
      await page.reload()
      await counted('20000 offers from 400 shops')
    })
    await expectNoPause(async () => {
      await searchBox.fill('')
      await searchBox.pressSequentially('phone case 12', { delay: 100 })
      await counted('2858 matching offers from 400 shops')
    })
    await searchBox.fill('')
    await expectNoPause(async () => {
      await page.getByLabel('Sort & filter').selectOption('Discount codes only')
      await counted('6667 discount codes from 400 shops')
      await page.getByLabel('Sort & filter').selectOption('Ending soon')
      await counted('20000 offers from 400 shops')
    })
    await expectNoPause(async () => {
      await page.goto(`${busy.address}/shops`)
      await expect(page.getByText('400 shops')).toBeVisible({ timeout: 60_000 })
    })
  } finally {
    await busy.end()
    rmSync(folder, { recursive: true })
  }
})

/** A machine that is busy with other work only makes everything longer: one quick run is proof. */
const expectQuick = (measure: () => Promise<number>, limit: number) =>
  expect(async () => expect(await measure()).toBeLessThan(limit)).toPass({ timeout: 90_000 })

function largeFeed() {
  const things = [
    'Phone cases',
    'Toys',
    'Scented candles',
    'Board games',
    'Perfume',
    'Garden tools',
    'Novels',
  ]
  const rows = Array.from({ length: 20_000 }, (_, at) => {
    const shop = 1000 + (at % 400)
    const thing = things[at % things.length]
    return [
      at + 1,
      shop,
      `Shop ${shop}`,
      at % 3 ? 'promotion' : 'voucher',
      `${thing} for less, number ${at}`,
      `${thing} of all sizes and colours, for the people on your list and for yourself. While stocks last.`,
      `Valid on selected ${thing}. One use for each customer. Not with other offers. Delivery is extra.`,
      at % 3 ? '' : `CODE${at}`,
      at % 5 ? (at % 60) + 1 : '',
      at % 7 ? '' : 'yes',
      at % 4 ? '' : '2099-01-01',
      `https://shop-${shop}.example/offers/${at}`,
    ]
      .map((cell) => `"${cell}"`)
      .join()
  })
  const columns =
    'offer_id,advertiser_id,advertiser_name,type,title,description,terms,code,discount_percent,up_to,ends_at,offer_url'
  return [columns, ...rows].join('\n')
}
