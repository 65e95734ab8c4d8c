/*
 * Plays through who a collaborator is said to be, and which gifts that hides, with several
 * browsers and tabs open at once. The first test changes the answer through invitations and access
 * forms, the second deletes, re-adds and renames a person who is kept secret, and the third
 * removes a person while a gift form is open. People and gifts are mostly prepared by
 * `addPeopleElsewhere`, `planFor` and `ask`, so that the clicks are left for what is being tested.
 */
import { nextBirthdayYear } from '~/app/planning/people/birthday'
import type { Item, Room } from '~/app/planning/records'
import { barriers } from './accessibility'
import { anotherDevice } from './joining'
import { openPage } from './open-page'
import { addPeopleElsewhere, ask, planFor } from './planned-gifts'
import { fillInRegistration, newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const password = 'tinsel and holly'
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test('who somebody is holds until the owner takes it back, also when an older tab is saved', async ({
  page: anna,
  browser,
}) => {
  test.setTimeout(400_000)
  await stayGuest(anna)
  await register(anna, password)
  const plan = await addPeopleElsewhere(anna, 'Mum', 'Dan')
  const birthday = { birthday_day: 1, birthday_month: 6, birthday_non_leap_observance: null }
  for (const name of ['Mum', 'Dan'])
    await ask(anna, '/tables/rooms', { action: 'update', where: { name }, values: birthday })
  // Worked out from the birthday, so the gifts fall in the coming year's plan on whatever day the
  // test runs.
  const occasion_year = nextBirthdayYear(birthday)
  const next = { status: 'need_to_get', occasion: 'birthday', occasion_year, actual_price: null } as const
  await plan.addBought('Scarf', next, ['Mum'])
  await plan.addBought('Zanzibar watch', next, ['Dan'])

  const email = newAddress()
  const dan = await anotherDevice(browser)
  // Shares both birthdays with the same address, says which of the two the collaborator is, and
  // returns the path of the new link.
  const isShown = async (himself: string) => {
    await openPage(anna, '/birthdays')
    await button(anna, 'Share plan').click()
    await anna.getByLabel('Collaborator email').fill(email)
    for (const name of ['Mum', 'Dan']) await anna.getByRole('checkbox', { name }).click()
    await anna.getByLabel('Is the collaborator also one').selectOption(himself)
    await button(anna, 'Create invitation link').click()
    const made = anna.getByRole('region', { name: 'Invitation link ready' })
    // Takes the path out of the text shown. Without a match the link is empty, and the steps that
    // open it fail.
    const [link = ''] = (await made.innerText()).match(/\/plan-invite\/[0-9a-f]{64}/) ?? []
    return link
  }
  // He is first said to be neither of them, so the gift for Dan is visible to him and can later be
  // seen to vanish.
  const link = await isShown('No / not one of the selected people')
  await openPage(dan, link)
  await dan.getByRole('link', { name: 'Create account' }).click()
  await fillInRegistration(dan, email, password)
  await button(dan, 'Join plan').click()
  // A locator is looked up anew at each use, so this one also serves after the page is opened
  // again.
  const watch = dan.getByText('Zanzibar watch')
  await expect(watch.first()).toBeVisible()
  const shared = dan.url()

  // Each call loads the access form into the given tab, and that tab keeps the state it loaded.
  const manage = async (tab: Page) => {
    await openPage(tab, '/birthdays')
    await button(tab, 'Share plan').click()
    await button(tab, `Manage ${email}`).click()
    return tab.getByRole('region', { name: 'People with access' })
  }
  const saved = (tab: Page) => expect(tab.getByText('Collaboration access updated')).toBeVisible()
  // Has to be opened before the newer tab saves, since only then does it hold the outdated answer.
  const older = await manage(anna)
  const tab = await anna.context().newPage()
  const newer = await manage(tab)
  await newer.getByLabel('Is this person one of').selectOption('Hide Dan’s own surprise gifts')
  await button(tab, 'Save access').click()
  await saved(tab)
  // The older tab changes the permission alone. Saving it must not put back "not one of them",
  // which it still had from before.
  await older.getByLabel('Permission').selectOption('Shop together')
  await button(anna, 'Save access').click()
  await saved(anna)
  await openPage(dan, shared)
  // The gift for Mum shows that the list has loaded. Without it, a count of zero might just be an
  // empty page.
  await expect(dan.getByText('Scarf').first()).toBeVisible()
  await expect(watch).toHaveCount(0)

  // Said to be somebody else by a later invitation, he is kept from both, and the owner sees why.
  await button(anna, `Manage ${email}`).click()
  await button(anna, 'Remove access').click()
  // The confirming button has the same name as the one that opened the dialog, so it is looked up
  // inside the dialog.
  await anna.getByRole('alertdialog').getByRole('button', { name: 'Remove access' }).click()
  // The arguments come first: Anna makes the new link, and only then does Dan open it.
  await openPage(dan, await isShown('Mum'))
  await button(dan, 'Join plan').click()
  await expect(dan).toHaveURL(/\/shared-plan\//)
  const access = await manage(anna)
  // The earlier answer outlives the removed access: he is now said to be Mum, but Dan's gifts stay
  // hidden as well.
  await expect(access).toContainText('gifts for Mum, Dan stay hidden')
  const isMum = access.getByLabel('Hide Mum’s own surprise gifts')
  await expect(isMum).toBeChecked()
  // Takes back only one of the two answers. What follows checks that Mum's gift returns and that
  // Dan's doesn't.
  await isMum.uncheck()
  expect(await barriers(anna)).toEqual([])
  await button(anna, 'Save access').click()
  await saved(anna)
  await expect(access).toContainText('gifts for Dan stay hidden')
  await openPage(dan, shared)
  await expect(dan.getByText('Scarf').first()).toBeVisible()
  await expect(watch).toHaveCount(0)
})

test('a secret is told apart from a namesake, and is one again when they are added again', async ({
  page,
}) => {
  test.setTimeout(400_000)
  await stayGuest(page)
  await register(page, password)
  const plan = await addPeopleElsewhere(page, 'Mum', 'Ben')
  const toBuy = { status: 'need_to_get', actual_price: null } as const
  await plan.addBought('Scarf', toBuy, ['Mum'])
  // A gift for both, so that something on Mum's own list would also tell of Ben.
  await plan.addBought('Tickets', toBuy, ['Mum', 'Ben'])
  await openPage(page, '/birthdays')
  await button(page, 'Share plan').click()
  await page.getByLabel('Collaborator email').fill(newAddress())
  for (const name of ['Mum', 'Ben']) await page.getByRole('checkbox', { name }).click()
  // This answer is what makes Ben a secret. The invitation is never accepted in this test, so a
  // pending one is enough.
  await page.getByLabel('Is the collaborator also one').selectOption('Ben')
  await button(page, 'Create invitation link').click()
  await expect(page.getByRole('region', { name: 'Pending invitations' })).toContainText(
    'gifts for Ben stay hidden',
  )

  await openPage(page, '/christmas')
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await button(page, 'Share shopping list').click()
  // Of Mum's two gifts, the tickets are held back because they are for Ben, too, and only the
  // scarf is selected.
  await expect(page.getByText("1 more gift can't be shared")).toBeVisible()
  await button(page, 'Create share link').click()
  await expect(page.getByText('1 gift selected')).toBeVisible()

  await openPage(page, '/christmas')
  await page.getByRole('link', { name: "Open Ben's Christmas gift list · kept secret" }).click()
  await expect(page.getByText('Christmas list · kept secret')).toBeVisible()

  // Expects the page of the person to be open, and ends on the Christmas page, where `adds` can go
  // on.
  const deletes = async () => {
    await button(page, 'Person options').click()
    await page.getByRole('menuitem', { name: 'Delete' }).click()
    await expect(page).toHaveURL('/christmas')
  }
  // Adds a Ben while a deleted one is still known, which brings up a question. `answer` is the
  // button that settles it.
  const adds = async (answer: string) => {
    await button(page, 'Add person to Christmas').click()
    const form = page.getByRole('dialog', { name: 'Add a person' })
    await form.getByLabel('Name').fill('Ben')
    await form.getByRole('button', { name: 'Add person' }).click()
    await expect(page.getByRole('alertdialog')).toContainText('isn’t on your list any more')
    await button(page, answer).click()
    await expect(form).toBeHidden()
  }
  // The name includes "kept secret", so each click on it also checks that this Ben is a secret
  // again.
  const ben = page.getByRole('link', { name: "Open Ben's Christmas gift list · kept secret" })
  // Somebody else may be called so, too. Only the owner can know whether the two are one.
  await addPeopleElsewhere(page, 'Ben')
  // The secret Ben is deleted while his namesake stays on the list, so the page has to say that
  // the one who is left isn't hidden.
  await deletes()
  const isOpen = 'The other Ben on your list isn’t kept secret.'
  await expect(page.getByText(isOpen)).toBeVisible()
  await openPage(page, '/archived-people')
  // Deleting for good gives the same warning. It is cancelled, because the next step needs the
  // deleted Ben.
  await button(page, 'Permanently delete Ben · kept secret').click()
  await expect(page.getByRole('alertdialog')).toContainText(isOpen)
  await button(page, 'Cancel').click()
  await openPage(page, '/christmas')
  // The earlier Ben comes back with his gifts, so the tickets are on his list.
  await adds('Use existing')
  await ben.click()
  await expect(page.getByText('Tickets')).toBeVisible()
  await deletes()
  // This makes a new person without the old gifts, who is kept secret all the same.
  await adds('Save anyway')
  await ben.click()
  await expect(page.getByText('Tickets')).toBeHidden()

  await deletes()
  // A third way to the same name: somebody is added under another one and then renamed, which
  // skips the question asked when adding.
  await addPeopleElsewhere(page, 'Bne')
  await openPage(page, '/christmas')
  await page.getByRole('link', { name: "Open Bne's Christmas gift list" }).click()
  await button(page, 'Person options').click()
  await page.getByRole('menuitem', { name: 'Edit person' }).click()
  await page.getByLabel('Name').fill('Ben')
  await button(page, 'Save changes').click()
  await expect(page.getByText('Ben was kept secret before, and is again.')).toBeVisible()
})

test('whoever is gone while a gift for them is typed is no longer chosen for it', async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum', 'Ben')
  await openPage(page, '/christmas')
  await page.getByRole('link', { name: "Open Ben's Christmas gift list" }).click()
  await button(page, 'Add gift').first().click()
  const form = page.getByRole('dialog', { name: 'Add a gift' })
  await form.getByLabel('Name').fill('Socks')
  // He is archived first. The answer holds the changed row, whose `updated_at` the deletion then
  // passes on as the expected one.
  const archived = { action: 'update', where: { name: 'Ben' }, values: { archived: true } }
  const [ben] = await ask<Room[]>(page, '/tables/rooms', archived)
  await ask(page, '/procedures/permanently_delete_room_checked', {
    _household_id: ben?.household_id,
    _room_id: ben?.id,
    _expected_updated_at: ben?.updated_at,
  })
  // Both changes were made past the page, so it is told of a return to the tab, as when somebody
  // comes back to it.
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')))
  await form.getByRole('button', { name: 'Mum' }).click()
  // With Ben still chosen beside Mum, the form would speak of separate gifts for two people.
  await expect(form).not.toContainText('separate gifts')
  await form.getByRole('button', { name: 'Add', exact: true }).click()
  await expect(form).toBeHidden()
  const gifts = await ask<Item[]>(page, '/tables/items', { action: 'read', where: { name: 'Socks' } })
  // Counts the stored rows, since a closed form alone wouldn't tell whether a second gift was
  // made.
  expect(gifts).toHaveLength(1)
})
