/*
 * Plays through planning with several people, each in a browser of their own: joining a household,
 * being kept from somebody's gifts, drawing names, being removed, and buying from a public link.
 * Each test sets up its own family with planFor and walks through one long story, where later
 * steps lean on earlier ones. Where a page is left open while others act, comeBack stands for its
 * owner returning to it. Lost answers are staged with loseAnswer, to see that the page ends up
 * showing what the server holds.
 */
import type { Item } from '~/app/planning/records'
import { barriers } from './accessibility'
import { anotherDevice, invite, joinAsNewcomer } from './joining'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { ask, planFor } from './planned-gifts'
import { fillInRegistration, newAddress, register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const password = 'tinsel and holly'
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
const onTheList = (page: Page, name: string) =>
  page.getByRole('link', { name: `Open ${name}'s Christmas gift list` })

/** Several browsers at once take their time where much else runs. */
const forSeveralDevices = 600_000

/**
 * Tells the page that its visibility changed, as when somebody returns to the tab. Tests use it to
 * have an open page fetch news without waiting for its next turn.
 */
const comeBack = (page: Page) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })))

test('four people, and each sees what is theirs to see', async ({ page: anna, browser }) => {
  test.setTimeout(forSeveralDevices)
  await stayGuest(anna)
  const plan = await planFor(anna, 'Nan', 'Grandad')
  // planFor's gifts are bought at a price unless told otherwise. These two values make them gifts
  // still to buy.
  const toBuy = { status: 'need_to_get', actual_price: null } as const
  await plan.addBought('Scarf', toBuy, ['Nan'])
  await plan.addBought('Teapot', { ...toBuy, notes: 'Not the blue one' }, ['Nan'])
  await plan.addBought('Pipe', toBuy, ['Grandad'])
  // For both, which is the interesting case: whoever may not see Grandad's gifts must not see this
  // one on Nan's list either.
  await plan.addBought('Theatre', toBuy, ['Nan', 'Grandad'])
  await openPage(anna, '/household')
  await expect(heading(anna, 'Create an account to plan together')).toBeVisible()
  // Registering happens after the gifts were made as a guest, and the later checks expect all of
  // them to be there still.
  await register(anna, password)

  // Two join, one of them with Grandad kept from her before she does.
  await openPage(anna, '/household')
  const [ben, cleo, stranger] = await Promise.all([1, 2, 3].map(() => anotherDevice(browser)))
  // Three numbers give three pages, so this doesn't happen in a run. It tells the type checker
  // that none is undefined.
  if (!ben || !cleo || !stranger) return
  const [bensAddress, cleosAddress] = [newAddress(), newAddress()]
  const bensLink = await invite(anna, bensAddress)
  const cleosLink = await invite(anna, cleosAddress)
  expect(await barriers(anna)).toEqual([])
  await button(anna, 'Grandad Manage').click()
  // Cleo has an invitation but no account yet, so the switch goes by the invited address.
  const cleoMaySee = anna.getByRole('switch', { name: `Allow ${cleosAddress} to see Grandad's gifts` })
  await cleoMaySee.click()
  await expect(anna.getByText('1 co-planner is excluded.')).toBeVisible()
  expect(await barriers(anna)).toEqual([])
  await button(anna, 'Done').click()

  await openPage(stranger, bensLink)
  await expect(heading(stranger, 'Join household planning')).toBeVisible()
  expect(await barriers(stranger)).toEqual([])
  // Both join at the same time, so neither may depend on the other having finished.
  await Promise.all([
    joinAsNewcomer(ben, bensLink, bensAddress, password),
    joinAsNewcomer(cleo, cleosLink, cleosAddress, password),
  ])

  // A used link, somebody else's and one's own.
  await Promise.all(
    [stranger, anna].map(async (page) => {
      // Anna reads that the link was used, although it is to her own household. What she reads of
      // the spare one below differs, because nobody has used that yet.
      await openPage(page, bensLink)
      await expect(page.getByText('This one-time invitation has already been used.')).toBeVisible()
    }),
  )
  await openPage(anna, '/household')
  const dansAddress = newAddress()
  const spare = await invite(anna, dansAddress)
  await openPage(anna, spare)
  await expect(anna.getByText('This invitation is to your own household.')).toBeVisible()
  // Ben is signed in under another address than the invited one, so he is asked to change
  // accounts. The stranger has no account and sees the ordinary page for joining.
  await openPage(ben, spare)
  await expect(button(ben, 'Sign in with the invited email')).toBeVisible()
  await openPage(stranger, spare)
  await expect(heading(stranger, 'Join household planning')).toBeVisible()

  // Asks the backend directly, so this compares what each person is given and not merely what the
  // page draws. Sorting makes the order of the answer irrelevant.
  const gifts = async (page: Page) =>
    (await ask<Item[]>(page, '/tables/items', { action: 'read' })).map(({ name }) => name).sort()
  const all = ['Pipe', 'Scarf', 'Teapot', 'Theatre']
  // Cleo gets two of the four: Pipe is for Grandad, and Theatre is for him too.
  expect([await gifts(anna), await gifts(ben), await gifts(cleo)]).toEqual([all, all, ['Scarf', 'Teapot']])
  // The stranger isn't signed in, and ask rejects with the text of the refusal.
  await expect(gifts(stranger)).rejects.toThrow('Sign in first')
  for (const [page, seesGrandad] of [
    [ben, true],
    [cleo, false],
  ] as const) {
    await page.goto('/christmas')
    await expect(onTheList(page, 'Nan')).toBeVisible()
    // With visible set to false this expects the link to be hidden, so one line serves both Ben
    // and Cleo.
    await expect(onTheList(page, 'Grandad')).toBeVisible({ visible: seesGrandad })
    await onTheList(page, 'Nan').click()
    await expect(page.getByText('Scarf')).toBeVisible()
    await expect(page.getByText('Theatre')).toBeVisible({ visible: seesGrandad })
    await expect(button(page, 'Share shopping list')).toBeHidden()
  }

  // Everybody draws somebody else.
  await openPage(anna, '/household')
  await button(anna, 'Create Secret Santa draw').click()
  await expect(heading(anna, /^You got /)).toBeFocused()
  const drawn = await Promise.all(
    [anna, ben, cleo].map(async (page) => {
      // Each opens the page for themselves and reads their own result. Three different headings
      // mean that no name was drawn twice.
      await openPage(page, '/household')
      return heading(page, /^You got /).innerText()
    }),
  )
  expect(new Set(drawn).size).toBe(3)
  await button(anna, `Remove ${bensAddress}`).click()
  await expect(anna.getByText('The Secret Santa draw ends for everybody')).toBeVisible()
  // Cancelling matters for what follows: Ben stays, and so does the draw that Dan is told he came
  // too late for.
  await button(anna, 'Cancel').click()

  // No family link while Grandad is kept from Cleo.
  await anna.goto('/christmas')
  // It is Nan's list, and still the link is refused, since keeping one person secret from one
  // co-planner is enough to disable it.
  await onTheList(anna, 'Nan').click()
  await button(anna, 'Share shopping list').click()
  await expect(anna.getByText('Public family sharing is disabled whenever')).toBeVisible()
  await expect(button(anna, 'Create share link')).toBeDisabled()
  await openPage(anna, '/household')
  await button(anna, 'Grandad · kept secret Manage').click()
  // The answer gets lost: what Anna reads is what holds.
  await anna.route('**/set_recipient_member_visibility', loseAnswer, { times: 1 })
  await cleoMaySee.click()
  await expect(cleoMaySee).toBeChecked()
  await button(anna, 'Done').click()

  // Dan opens his invitation on Ben's phone, and it waits until he is there himself.
  await openPage(ben, spare)
  // This ends at the login page, and Dan registers on the same device without opening the link
  // again. That he lands in the household shows that the invitation was kept through all of it.
  await button(ben, 'Sign in with the invited email').click()
  await expect(ben).toHaveURL('/login')
  await openPage(ben, '/register')
  await fillInRegistration(ben, dansAddress, password)
  // Three pages load on the way there.
  await expect(ben).toHaveURL('/household', { timeout: 60_000 })
  await expect(heading(ben, "You're a co-planner")).toBeVisible()
  await expect(ben.getByText(`Signed in as ${dansAddress}`)).toBeVisible()
  await expect(ben.getByText('The Secret Santa draw was made before you joined')).toBeVisible()
  // Anna's page has been open all the while.
  await comeBack(anna)
  await expect(anna.getByText("1 person joined after the draw was made and isn't in it.")).toBeVisible()
  // Dan's was the last open invitation, so nobody is waited for any more.
  await expect(anna.getByText('Waiting for them to use a Join household link')).toBeHidden()
})

test("whoever was invited meets the family's plan on every device, over a bad line too", async ({
  page: anna,
  browser,
}) => {
  test.setTimeout(forSeveralDevices)
  await stayGuest(anna)
  await planFor(anna, 'Nan')
  const annasAddress = await register(anna, password)
  await openPage(anna, '/household')
  const email = newAddress()
  const link = await invite(anna, email)
  const [chat, phone] = await Promise.all([anotherDevice(browser), anotherDevice(browser)])
  // A locator looks when it is used, so it can be made before the phone has opened a page.
  const whichList = phone.getByRole('region', { name: 'Which list is open' })

  // The first request gets lost.
  await chat.route('**/_serverFn/**', (route) => route.abort(), { times: 1 })
  await openPage(chat, link)
  await expect(heading(chat, "We couldn't check this invitation")).toBeVisible()
  await button(chat, 'Try again').click()
  await chat.getByRole('link', { name: 'Create account to join' }).click()
  await chat.getByLabel('Your email address').fill(email)
  await button(chat, 'Email me my setup link').click()

  // The mail opens in another browser.
  const [mailed = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })
  await phone.goto(mailed)
  await button(phone, 'Yes, open my list').click()
  await phone.getByLabel('New password').fill(password)
  await button(phone, 'Save password and open my list').click()
  // The phone never opened the invitation link. It learns of the invitation from the account that
  // the mailed link set up.
  await expect(phone.getByText(`${annasAddress} invited you.`)).toBeVisible()
  expect(await barriers(phone)).toEqual([])
  // With the answers lost the page can't tell whether joining worked. Trying again has to end with
  // a co-planner whether it did or not.
  await phone.route('**/_serverFn/**', loseAnswer)
  await button(phone, 'Join household').click()
  await expect(heading(phone, "We couldn't open this invitation")).toBeVisible()
  await phone.unroute('**/_serverFn/**')
  await button(phone, 'Try again').click()
  await expect(heading(phone, "You're a co-planner")).toBeVisible()

  await openPage(chat, '/login')
  await chat.getByLabel('Email').fill(email)
  await chat.getByLabel('Password').fill(password)
  await button(chat, 'Sign in').click()
  // It had kept the invitation too, which is this account's own by now.
  await expect(chat).toHaveURL('/household')
  await openPage(chat, '/christmas')
  await expect(onTheList(chat, 'Nan')).toBeVisible()

  // Pages say which list is open, although one's own is still empty.
  await button(phone, 'My Christmas Your own list Switch').click()
  await expect(phone.getByRole('dialog', { name: /^Start with one person/ })).toBeVisible()
  await phone.keyboard.press('Escape')
  await whichList.getByRole('button', { name: `Open ${annasAddress}’s list` }).click()
  await expect(onTheList(phone, 'Nan')).toBeVisible()
  await expect(whichList).toContainText(`${annasAddress}’s list is open`)
})

test('a page that was left open finds the plan, and whoever is removed reads so on any device', async ({
  page: anna,
  browser,
}) => {
  test.setTimeout(forSeveralDevices)
  await stayGuest(anna)
  await planFor(anna, 'Nan')
  await register(anna, password)
  // Three devices for one person: the laptop stays open on his own empty list, the phone joins,
  // and the tablet first signs in after he was removed.
  const [laptop, phone, tablet] = await Promise.all([1, 2, 3].map(() => anotherDevice(browser)))
  if (!laptop || !phone || !tablet) return
  const bensAddress = await register(laptop, password)
  const start = (page: Page) => page.getByRole('dialog', { name: /^Start with one person/ })
  const signIn = async (page: Page) => {
    await page.getByLabel('Email').fill(bensAddress)
    await page.getByLabel('Password').fill(password)
    await button(page, 'Sign in').click()
  }
  await expect(start(laptop)).toBeVisible()

  await openPage(anna, '/household')
  await openPage(phone, await invite(anna, bensAddress))
  await phone.getByRole('link', { name: 'Sign in to join' }).click()
  await signIn(phone)
  // Three pages load on the way there.
  await expect(phone).toHaveURL('/household', { timeout: 60_000 })
  // The laptop did nothing itself. It has to find the shared plan that was joined on the phone,
  // and drop the dialog for an empty list.
  await comeBack(laptop)
  await expect(onTheList(laptop, 'Nan')).toBeVisible()
  await expect(start(laptop)).toBeHidden()

  await button(anna, `Remove ${bensAddress}`).click()
  await button(anna, 'Remove co-planner').click()
  await expect(anna.getByText('removed from household planning')).toBeVisible()
  await openPage(tablet, '/login')
  // The removal happened before this device signed in, so the notice can't come from something the
  // page remembered.
  await signIn(tablet)
  const closed = (page: Page) => page.getByText("You don't plan in the shared household any more")
  await expect(closed(tablet)).toBeVisible()
  // The wait begins before the click, or a quick answer could be missed. The laptop opens its page
  // after the answer is in, because the notice counts as read for the account and not for the
  // tablet alone.
  const known = tablet.waitForResponse('**/know_lost_household')
  await button(tablet, 'OK').click()
  await known
  await openPage(laptop, '/christmas')
  // Waiting for the dialog first gives the next check its worth: a page that is still empty has no
  // notice either.
  await expect(start(laptop)).toBeVisible()
  await expect(closed(laptop)).toBeHidden()
})

test('Nan ticks off a gift without an account, and nobody buys it twice', async ({
  page: owner,
  browser,
}) => {
  test.setTimeout(forSeveralDevices)
  await stayGuest(owner)
  const plan = await planFor(owner, 'Grandad')
  const toBuy = { status: 'need_to_get', actual_price: null } as const
  // The note is the same word for each gift, so that one search of the public answers below can
  // show whether notes got out.
  for (const name of ['Pipe', 'Slippers', 'Diary']) await plan.addBought(name, { ...toBuy, notes: 'Secret' })
  await owner.goto('/christmas')
  await owner.getByRole('link', { name: "Open Grandad's Christmas gift list" }).click()
  await button(owner, 'Share shopping list').click()
  // Gifts start out ticked, so leaving out Diary makes two of three.
  await owner.getByRole('checkbox', { name: /Diary/ }).uncheck()
  await button(owner, 'Create share link').click()
  await expect(owner.getByText('2 gifts selected')).toBeInViewport()
  await expect(heading(owner, 'Family link is active')).toBeFocused()
  expect(await barriers(owner)).toEqual([])
  // What changes elsewhere ticks nothing, and the link isn't sent before it shows what is ticked.
  const isTicked = (name: string) => owner.getByRole('checkbox', { name })
  // The page now differs from what the link holds, so copying is withheld until they agree.
  await isTicked('Slippers').uncheck()
  await expect(owner.getByText("Your changes aren't on the link yet: it still has 2 gifts.")).toBeVisible()
  await expect(button(owner, 'Copy')).toBeHidden()
  // Added by another route than this page, without a tick. Slippers must stay unticked through the
  // same refresh, so the owner's own unsaved choice isn't overwritten.
  await plan.addBought('Socks', toBuy)
  await comeBack(owner)
  await expect(isTicked('Socks')).not.toBeChecked()
  await expect(isTicked('Slippers')).not.toBeChecked()
  // With this tick the selection is again Pipe and Slippers, and no button has to be pressed
  // before the link can be copied.
  await isTicked('Slippers').check()
  await expect(button(owner, 'Copy')).toBeVisible()
  const link = (await owner.getByRole('link', { name: 'Preview' }).getAttribute('href')) ?? ''

  const [nan, aunt] = await Promise.all([anotherDevice(browser), anotherDevice(browser)])
  const answers: string[] = []
  // Listening starts before the link is opened, so that the first answer is collected too.
  nan.on('response', async (response) => {
    if (response.url().includes('get_shared_list')) answers.push(await response.text())
  })
  // Both visitors end this loop with the form for Pipe open, which sets up the race for it further
  // down.
  for (const page of [nan, aunt]) {
    await openPage(page, link)
    await expect(heading(page, 'Christmas gifts for Grandad')).toBeVisible()
    await expect(page.getByText('2 available')).toBeVisible()
    // The buttons all have the same name, so it is the description that says which gift one
    // belongs to.
    await expect(button(page, "I've bought this").first()).toHaveAccessibleDescription(/^(Pipe|Slippers)$/)
    await page.getByRole('listitem').filter({ hasText: 'Pipe' }).getByRole('button').click()
  }
  // Looks at the raw answers, where a field could be sent without being shown. Neither the
  // withheld gift and the note nor the field names notes and budget may occur.
  expect(answers.join()).not.toMatch(/Secret|Diary|notes|budget/)
  expect(await barriers(nan)).toEqual([])
  await expect(nan.getByRole('form')).toHaveAccessibleDescription('Pipe')
  await button(nan, 'Cancel marking this gift as bought').click()
  const pipe = nan.getByRole('listitem').filter({ hasText: 'Pipe' }).getByRole('button')
  // Closing the form removes what had the focus, so it has to return to the button that opened it.
  await expect(pipe).toBeFocused()
  await pipe.click()

  await nan.getByLabel('Your name').fill('Nan')
  await button(nan, "Yes, I've bought it").click()
  await expect(nan.getByText('Gift marked as bought. Thank you!')).toBeInViewport()
  await expect(heading(nan, 'Pipe')).toBeHidden()
  // The aunt still has her form open. She is warned and not thrown out, because she may be the one
  // who bought it.
  await comeBack(aunt)
  await expect(aunt.getByText('Please choose another, unless you have bought it already.')).toBeVisible()
  // She goes on regardless, and the server refuses the second purchase. Her page then drops the
  // gift.
  await button(aunt, "Yes, I've bought it").click()
  await expect(aunt.getByText('Someone has already taken care of that gift.')).toBeVisible()
  await expect(heading(aunt, 'Pipe')).toBeHidden()

  // The answer gets lost, and once more. The page asks again by itself.
  await nan.route('**/claim_shared_gift', loseAnswer, { times: 2 })
  // Slippers is the last gift left for Nan, so the name of the button is enough to find it.
  await button(nan, "I've bought this").click()
  await nan.getByLabel('Your name').fill('Nan again')
  await button(nan, "Yes, I've bought it").click()
  await expect(nan.getByText("We couldn't confirm that this was saved.")).toBeVisible()
  // The name stays in the form while the page asks again, so she doesn't have to type it anew. The
  // third try is the first whose answer arrives.
  await expect(nan.getByLabel('Your name')).toHaveValue('Nan again')
  await expect(nan.getByText('Gift marked as bought. Thank you!')).toBeVisible()
  await expect(heading(nan, 'All sorted')).toBeVisible()

  await owner.reload()
  await button(owner, 'Share shopping list').click()
  // After a reload it is still the same link: opening the sharing page doesn't make another.
  await expect(owner.getByRole('link', { name: 'Preview' })).toHaveAttribute('href', link)
  await owner.route('**/manage_shared_list', loseAnswer, { times: 1 })
  await button(owner, 'New link').click()
  // Although the answer was lost, the page must move on to the new link and not go on showing the
  // old one.
  await expect(owner.getByRole('link', { name: 'Preview' })).not.toHaveAttribute('href', link)
  // The old one was still open here.
  await button(aunt, "I've bought this").click()
  // Her page still offers Slippers, but the link behind it has been replaced. The attempt has to
  // end in an error for the whole list, with no gift left on show.
  await button(aunt, "Yes, I've bought it").click()
  await expect(heading(aunt, "This list couldn't load")).toBeVisible()
  await expect(heading(aunt, 'Slippers')).toBeHidden()
  await button(owner, 'Stop sharing').click()
  await expect(owner.getByText('Sharing is stopped')).toBeVisible()
})
