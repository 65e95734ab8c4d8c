/*
 * Follows one shared plan from invitation to removal, in two browsers that share nothing but the
 * server. Anna invites by address, Lou registers with that address and joins, Anna narrows the
 * access, Lou suggests a gift, and Anna takes the access away. The steps build on one another: the
 * link made early on is opened again after joining and after the removal, and means something else
 * each time.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { addPeopleElsewhere, ask } from './planned-gifts'
import { fillInRegistration, newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page, test } from './test'

const password = 'tinsel and holly'
/**
 * A string has to match the whole name, so "Share plan" doesn't find a longer label. For a pattern
 * exact has no effect, and the pattern brings its own ends.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
const row = (page: Page, list: string, text: string | RegExp) =>
  page.getByRole('region', { name: list }).getByRole('listitem').filter({ hasText: text })

async function anotherDevice(browser: Browser) {
  // A new context has its own cookies and storage, so the server takes it for somebody else.
  const page = await (await browser.newContext()).newPage()
  await stayGuest(page)
  return page
}

/** The way to the plan that the link on show opens. */
async function madeLink(owner: Page) {
  const made = owner.getByRole('region', { name: 'Invitation link ready' })
  // No match gives null, then an empty array, then an empty string, so a missing link shows up
  // later where it is opened or compared. What is returned is the path without the host.
  const [link = ''] = (await made.innerText()).match(/\/plan-invite\/[0-9a-f]{64}/) ?? []
  return link
}

test('the birthdays are shared with one cousin, who joins, and the owner decides what they see', async ({
  page: anna,
  browser,
}) => {
  // Several browsers at once take their time where much else runs.
  test.setTimeout(400_000)
  await stayGuest(anna)
  await openPage(anna, '/birthdays')
  await expect(heading(anna, /^Birthdays$/)).toBeVisible()
  await expect(button(anna, 'Share plan')).toBeHidden()
  // What stands before the @ in her address is the name by which Lou's pages call her.
  const owner = (await register(anna, password)).split('@')[0]
  await addPeopleElsewhere(anna, 'Grandma', 'Grandad', 'Cousin Lou')
  await openPage(anna, '/birthdays')
  await button(anna, 'Share plan').click()
  await expect(heading(anna, 'Share Birthdays')).toBeVisible()
  const email = newAddress()
  // Typed in capitals between spaces. The button "Manage" with the address, matched exactly
  // further down, is found if the page shows the address as newAddress gave it.
  await anna.getByLabel('Collaborator email').fill(` ${email.toUpperCase()} `)
  await expect(button(anna, 'Create invitation link')).toBeDisabled()
  for (const name of ['Grandma', 'Cousin Lou']) await anna.getByRole('checkbox', { name }).click()
  await anna.getByLabel('Is the collaborator also one').selectOption('Cousin Lou')
  await anna.getByLabel('Permission').selectOption('Full access')
  // By now everything but the consent is filled in, so it is the missing tick that keeps the
  // button disabled.
  await expect(button(anna, 'Create invitation link')).toBeDisabled()
  await anna.getByLabel('I understand and want').check()
  expect(await barriers(anna)).toEqual([])
  // The first answer gets lost: the form asks again by itself, and there is one invitation.
  await anna.route('**/_serverFn/**', (route) =>
    route.request().postData()?.includes('full_access') ? loseAnswer(route) : route.continue(),
  )
  await button(anna, 'Create invitation link').click()
  await expect(anna.getByText("We couldn't confirm that this was saved")).toBeVisible()
  await expect(anna.getByLabel('Collaborator email')).not.toHaveValue('')
  // Until here each request that mentions full_access loses its answer, repeats included. From now
  // on a repeat can succeed, and the count of one row shows that the earlier tries made no second
  // invitation.
  await anna.unroute('**/_serverFn/**')
  await expect(anna.getByText('Invitation ready')).toBeVisible()
  await expect(row(anna, 'Pending invitations', email)).toHaveCount(1)
  await expect(row(anna, 'Pending invitations', email)).toContainText('Full access · Grandma, Cousin Lou')
  // Kept to show that a fresh link ends the one before it: Lou finds this one unavailable and
  // joins by the second.
  const first = await madeLink(anna)
  await button(anna, 'Fresh link').click()
  await expect(anna.getByText('Fresh invitation link ready')).toBeVisible()
  const link = await madeLink(anna)

  const lou = await anotherDevice(browser)
  await openPage(lou, first)
  await expect(heading(lou, 'Invitation unavailable')).toBeVisible()
  await openPage(lou, link)
  await expect(heading(lou, `Join ${owner}’s Birthdays`)).toBeVisible()
  await expect(lou.getByText('invited you with Full access.')).toBeVisible()
  expect(await barriers(lou)).toEqual([])
  await lou.getByRole('link', { name: 'Create account' }).click()
  // The address must be the invited one. After registering, the page returns to the link by
  // itself.
  await fillInRegistration(lou, email, password)
  await expect(lou).toHaveURL(link)
  await button(lou, 'Join plan').click()
  await expect(lou).toHaveURL(/\/shared-plan\/[\w-]+\/birthdays\/current$/)
  await openPage(lou, '/all-plans')
  const shared = lou.getByRole('region', { name: 'Plans other people have shared' })
  await expect(shared.getByRole('link', { name: `${owner}’s Birthdays Full access` })).toBeVisible()
  await expect(shared.getByRole('link', { name: 'Past shared occurrences' })).toBeVisible()
  expect(await barriers(lou)).toEqual([])
  // Whoever comes by the link again finds the plan, and anybody else nothing.
  await openPage(lou, link)
  await expect(lou).toHaveURL(/\/shared-plan\//)
  await openPage(anna, link)
  await expect(heading(anna, 'Invitation unavailable')).toBeVisible()

  // Who they are themselves is on nobody's list any more.
  await ask(anna, '/tables/rooms', {
    action: 'update',
    where: { name: 'Cousin Lou' },
    values: { archived: true },
  })
  await openPage(anna, '/birthdays')
  await button(anna, 'Share plan').click()
  // The single invitation was used, so the whole section is gone.
  await expect(heading(anna, 'Pending invitations')).toBeHidden()
  await button(anna, `Manage ${email}`).click()
  const access = row(anna, 'People with access', email)
  await access.getByLabel('Permission').selectOption('Shop together')
  // Grandma is ticked already from the invitation, so one click makes it two people.
  await access.getByRole('checkbox', { name: 'Grandad' }).click()
  expect(await barriers(anna)).toEqual([])
  await button(anna, 'Save access').click()
  // Cousin Lou was picked at first as well, but her entry is archived by now and isn't among the
  // names.
  await expect(access).toContainText('Shop together · Grandma, Grandad')

  // What a cousin suggests finds its way to the owner.
  const birthday = { birthday_day: 1, birthday_month: 6 }
  await ask(anna, '/tables/rooms', { action: 'update', where: { name: 'Grandad' }, values: birthday })
  // For somebody who has joined, the link leads on to the plan, which saves knowing the plan's own
  // address.
  await openPage(lou, link)
  await button(lou, 'Suggest').click()
  await lou.getByLabel('Recipient').selectOption('Grandad')
  await lou.getByLabel('Gift idea').fill('Garden kneeler')
  await button(lou, 'Send suggestion').click()
  await openPage(anna, '/birthdays')
  await anna.getByRole('link', { name: '1 suggestion to review' }).click()
  await button(anna, 'Accept').click()
  await openPage(anna, '/birthdays')
  await button(anna, 'Share plan').click()

  await button(anna, `Manage ${email}`).click()
  await button(anna, 'Remove access').click()
  // The dialog's button has the same name as the one that opened it, so the search is limited to
  // the dialog.
  await anna.getByRole('alertdialog').getByRole('button', { name: 'Remove access' }).click()
  // Lou was the one person with access, so the heading goes with her row.
  await expect(heading(anna, 'People with access')).toBeHidden()
  await openPage(lou, link)
  await expect(heading(lou, 'Invitation unavailable')).toBeVisible()
})
