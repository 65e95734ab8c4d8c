/*
 * Checks in a browser how dates steer what a guest sees: the list of reminders around a fixed day,
 * and an occasion that repeats every year. Both tests first stay a guest and plan for one person.
 */
import { barriers } from './accessibility'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })

test('a reminder leads to what is due', async ({ page }) => {
  await stayGuest(page)
  const { year, addBought } = await planFor(page, 'Mum')
  await addBought('Scarf', { reminder_date: `${year}-12-19`, reminder_note: 'Order by noon' })
  await addBought('Lamp', { reminder_date: `${year}-12-21` })
  // Noon on 20 December lies between the two reminders, so one is past and the other still to
  // come.
  await page.clock.setFixedTime(`${year}-12-20T12:00`)
  await page.goto('/search?view=reminders')
  await expect(page.getByLabel('Sort order')).toHaveValue('all')
  await expect(page.getByRole('article')).toContainText([`19 Dec ${year} · Order by noon`, `21 Dec ${year}`])
  expect(await barriers(page)).toEqual([])
  await page.getByLabel('Sort order').selectOption('Newest')
  await expect(page.getByRole('article')).toContainText(['Lamp', 'Scarf'])
})

test('an anniversary that is given the wedding day is planned for the next one', async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
  const next = new Date()
  // Month and day are set in one call. Moving only the month on 31 December would ask for 31
  // February, which rolls over into March.
  next.setUTCMonth(next.getUTCMonth() + 2, 1)
  const day = next.toISOString().slice(0, 10)
  await page.goto('/all-plans')
  await button(page, 'Add occasion').click()
  await page.getByLabel('Occasion name').fill('Anniversary')
  await button(page, /^More details/).click()
  await page.getByLabel('Date').fill(day)
  await page.getByLabel('Repeat every year').check()
  await button(page, 'Add upcoming occasion').click()
  await button(page, 'Manage Anniversary').click()
  await page.getByRole('menuitem', { name: 'Edit occasion' }).click()
  // Only the year changes: `2027-02-01` becomes `2010-02-01`. The form must later show the coming
  // date again.
  await page.getByLabel('Date').fill(`2010${day.slice(4)}`)
  await button(page, 'Save changes').click()
  await expect(page.getByRole('dialog')).toBeHidden()
  await button(page, 'Manage Anniversary').click()
  await page.getByRole('menuitem', { name: 'Edit occasion' }).click()
  await expect(page.getByLabel('Date')).toHaveValue(day)
})
