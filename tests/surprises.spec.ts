/*
 * Follows one gift for Ben from the moment a co-planner can see it until it is hidden from them,
 * both on the page and in their browser's storage. Anna owns the list and changes the access,
 * while `ben` is a second device that joins by her invitation and is looked at before and after.
 */
import { anotherDevice, invite, joinAsNewcomer } from './joining'
import { openPage } from './open-page'
import { planFor } from './planned-gifts'
import { newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { expect, test } from './test'

const password = 'tinsel and holly'

test('a co-planner knows whose list is open, and their device lets go of what comes to be hidden', async ({
  page: anna,
  browser,
}) => {
  test.setTimeout(600_000)
  await stayGuest(anna)
  const plan = await planFor(anna, 'Nan', 'Ben')
  const toBuy = { status: 'need_to_get', actual_price: null } as const
  await plan.addBought('Scarf', toBuy, ['Nan'])
  await plan.addBought('Zanzibar watch', toBuy, ['Ben'])
  const annasAddress = await register(anna, password)
  await openPage(anna, '/household')
  const email = newAddress()
  const link = await invite(anna, email)
  const ben = await anotherDevice(browser)
  await joinAsNewcomer(ben, link, email, password)

  await openPage(ben, '/search')
  await ben.getByRole('searchbox').fill('Zanzibar')
  await expect(ben.getByText('Zanzibar watch').first()).toBeVisible()
  // Reads the whole of `localStorage` as one text, so a leftover copy is found under whichever key
  // it lies.
  const copies = () => ben.evaluate(() => JSON.stringify(localStorage))
  // The copy has to be there first, or its absence at the end would prove nothing.
  await expect.poll(copies).toContain('Zanzibar')

  await openPage(anna, '/household')
  await anna.getByRole('button', { name: 'Ben Manage' }).click()
  await anna.getByRole('switch', { name: `Allow ${email} to see Ben's gifts` }).click()
  await expect(anna.getByText('1 co-planner is excluded.')).toBeVisible()
  await openPage(anna, '/quick-capture')
  await anna.getByRole('button', { name: /^Type/ }).click()
  await expect(anna.getByRole('button', { name: 'Ben · kept secret' })).toBeVisible()
  await expect(anna.getByRole('button', { name: 'Nan', exact: true })).toBeVisible()

  await openPage(ben, '/christmas')
  await expect(ben.getByRole('region', { name: 'Which list is open' })).toContainText(
    `${annasAddress}’s list is open`,
  )
  await expect.poll(copies).not.toContain('Zanzibar')
  // The gift for Nan is still stored, so the hidden one was taken out without emptying everything.
  expect(await copies()).toContain('Scarf')
})
