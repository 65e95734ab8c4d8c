/*
 * Gifts for one person are seeded through data calls, then looked at on the birthday page, the
 * Christmas list and the page of all plans in a single guest session. Positions and heights are
 * measured in pixels, so gifts must sit near the top and a row without a photo must stay low. The
 * gifts have to exist before the first page opens, as each later step reads what was seeded.
 */
import { randomUUID } from 'node:crypto'
import { ask, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

/**
 * The pattern is anchored only at its start, so “Enamel mugs” finds “Enamel mugs for the two of
 * them”.
 */
const gift = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^View details for ${name}`) })
/**
 * An element without a box counts as 0 high and would pass an upper limit, so wait for visibility
 * before measuring.
 */
const heightOf = async (part: ReturnType<typeof gift>) => (await part.boundingBox())?.height ?? 0

test('a page about gifts opens with them in view, and their photos carry it', async ({ page }) => {
  await stayGuest(page)
  const { addBought } = await planFor(page, 'Mum')
  const household = await ask<string>(page, '/procedures/ensure_default_household')
  const birthday = new Date(Date.now() + 40 * 86_400_000)
  await ask(page, '/tables/rooms', {
    action: 'update',
    values: { birthday_day: birthday.getDate(), birthday_month: birthday.getMonth() + 1 },
    where: { name: 'Mum' },
  })
  const toBuy = { status: 'need_to_get', actual_price: null } as const
  const image = new URL('/sample-shops/mug.svg', page.url()).href
  await addBought('Enamel mugs for the two of them', { ...toBuy, image })
  await addBought('Jug', { ...toBuy, image: `gift-photo:${household}/${randomUUID()}--${randomUUID()}.jpg` })
  for (const name of ['Secateurs', 'Seeds']) await addBought(name, toBuy)
  // The year is that of the coming birthday, not of today: a run on 1 December leads to 10 January
  // of the next year.
  await addBought('Scarf', { ...toBuy, occasion: 'birthday', occasion_year: birthday.getFullYear() })

  await page.goto('/birthdays')
  await page.getByRole('link', { name: /Mum/ }).first().click()
  await expect(gift(page, 'Scarf')).toBeVisible()
  expect((await gift(page, 'Scarf').boundingBox())?.y).toBeLessThan(1080)

  await page.goto('/christmas')
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await expect(gift(page, 'Seeds')).toBeVisible()
  expect((await gift(page, 'Seeds').boundingBox())?.y).toBeLessThan(680)
  expect(await heightOf(gift(page, 'Seeds'))).toBeLessThan(110)
  const photo = gift(page, 'Enamel mugs').locator('img')
  expect(await heightOf(photo)).toBeGreaterThan(0.6 * (await heightOf(gift(page, 'Enamel mugs'))))
  await page.emulateMedia({ forcedColors: 'active' })
  await expect(photo).toHaveCSS('mix-blend-mode', 'normal')

  await page.getByRole('button', { name: 'Share shopping list' }).click()
  await expect(page.getByRole('checkbox', { name: "Relatives won't see this photo" })).toHaveCount(1)
  await expect(page.getByRole('checkbox', { name: "Jug Relatives won't see this photo" })).toBeChecked()

  await page.goto('/all-plans')
  await page.getByRole('button', { name: 'Not now' }).press('Enter')
  await expect(page.getByRole('heading', { name: 'Everything in its place' })).toBeFocused()
})
