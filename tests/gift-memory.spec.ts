/*
 * Looks at what is remembered about a person: gifts of past years with their reactions, quick
 * notes, and the profile with its hidden suggestions. Past gifts are written with an earlier
 * `occasion_year`, and the tests then open the person's page, unfold the section they need and
 * work in it. Other tests hold back the older years, lose the answer to a saved note or open a
 * second browser, to see that the page stays usable and that nothing is kept twice.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/**
 * The heading sits in the `summary` that folds its section, so a click opens a closed section and
 * would close an open one.
 */
const open = (page: Page, name: string | RegExp) =>
  page
    .locator('summary')
    .filter({ has: page.getByRole('heading', { name }) })
    .click()
const note = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })

/**
 * Goes by way of the Christmas page and returns once the person's own heading shows, so callers
 * can act straight away.
 */
async function openPerson(page: Page, name: string) {
  await page.goto('/christmas')
  await page.getByRole('link', { name: `Open ${name}` }).click()
  await expect(page.getByRole('heading', { name: `${name}'s details` })).toBeVisible()
}

test('in November somebody finds what Dad loved last year, and gives it again', async ({ page }) => {
  await stayGuest(page)
  const { year, addBought } = await planFor(page, 'Mum', 'Dad')
  const lastYear = { occasion_year: year - 1 }
  // The tags carry both the reaction and the fact that it was given. Joke book has neither, which
  // matters for the review below.
  await addBought('Woollen socks', { ...lastYear, tags: ['reaction:loved', 'gift:given'] }, ['Dad'])
  await addBought('Joke book', lastYear, ['Dad'])
  await addBought('Gloves', lastYear, ['Mum'])
  await addBought('Old kite', { is_stash: true }, [])
  // Set before the page is opened, so that its dates start in November of the plan's year. Timers
  // go on running.
  await page.clock.setFixedTime(`${year}-11-10T12:00:00`)

  await openPerson(page, 'Dad')
  // The 2 are the socks and the Joke book. The gloves were Mum's, and the kite was given to
  // nobody.
  await open(page, /^Gifting memory 2 previous gifts saved/)
  await expect(page.getByLabel('Reaction for Woollen socks')).toHaveValue('loved')
  await expect(page.getByText('Gloves')).toBeHidden()
  await page.getByLabel('Reaction for Joke book').selectOption('Neutral')
  await expect(page.getByText('Reaction saved')).toBeVisible()

  // Two presses in a second add it once.
  await button(page, `Quick Add to Christmas ${year}: Woollen socks`).dblclick()
  await expect(page.getByText(`Added to Christmas ${year}`)).toBeVisible()
  await expect(button(page, /^1 To Buy$/)).toBeVisible()

  // What lies in the stash was never given, so it is no match for a gift of the past.
  await button(page, 'Add previous gift').click()
  // A previous gift has to lie before the current year, so this year is refused and the form stays
  // open for another try.
  await page.getByLabel('Year *').fill(String(year))
  await page.getByLabel('Gift name *').fill('Old kite')
  await button(page, 'Add to Previous Gifts').click()
  await expect(page.getByRole('alert')).toHaveText(`Choose a year before ${year}.`)
  await page.getByLabel('Year *').fill('2019')
  await button(page, 'Add to Previous Gifts').click()
  await expect(page.getByText('Previous gift added to Christmas 2019')).toBeVisible()
  await expect(page.getByRole('heading', { name: /^Gifting memory 3 previous gifts/ })).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await page.goto(`/year-in-review?year=${year - 1}`)
  await expect(page.getByRole('heading', { name: `What your ${year - 1} looked like` })).toBeVisible()
  // Of last year's three gifts only the socks were tagged as given. The reaction chosen for the
  // Joke book doesn't make it a given one.
  await expect(page.getByText('Every tracked gift ended the year sorted. 1 were marked given.')).toBeVisible()
  await page.getByLabel('Review year').selectOption('2019')
  await expect(page.getByRole('heading', { name: 'What your 2019 looked like' })).toBeVisible()
  expect(await barriers(page)).toEqual([])
})

test('a person opens with this Christmas, while the years behind it are still being read', async ({
  page,
}) => {
  await stayGuest(page)
  const { addBought } = await planFor(page, 'Dad')
  await addBought('Teapot', { status: 'need_to_get' })
  await addBought('Joke book', { occasion_year: 2016 })
  // This first visit reads everything unhindered. The slow start comes with the reload below.
  await openPerson(page, 'Dad')

  let allow = () => {}
  const allowed = new Promise<void>((resolve) => {
    allow = resolve
  })
  await page.route('**/tables/items', async (route) => {
    const { where } = route.request().postDataJSON()
    // Reads of items without `either` in their filter wait until `allow` is called, and the others
    // go through. This year's gift can then show before the past does.
    if (!where?.either) await allowed
    await route.continue()
  })
  // On a device that has kept nothing yet.
  await page.addInitScript(() => {
    // Runs before the page's own scripts on each load. The sign-in has to survive the clearing, or
    // the reload would no longer come from the same guest.
    const signIn = localStorage.getItem('tov.sign-in.v1') ?? ''
    localStorage.clear()
    localStorage.setItem('tov.sign-in.v1', signIn)
  })
  await page.reload()
  // Seen while the older years are still held back, so the list doesn't wait for them.
  await expect(button(page, /^1 To Buy$/)).toBeVisible()
  await open(page, /^Gifting memory Looking back/)
  // Let go only after the section has been seen looking back; earlier, that state could be missed.
  allow()
  await expect(page.getByText('Joke book', { exact: true }).first()).toBeVisible()
})

test('a note about Mum is kept once, whatever the network does, and is there on another device', async ({
  page,
  browser,
}) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  await open(page, 'Quick notes')
  await expect(page.getByText('Nothing saved here yet.')).toBeVisible()
  await button(page, 'Add note').click()
  await page.getByLabel("What's on your mind?").fill('Her gloves have a hole')

  // The note arrives, its answer doesn't.
  await page.route('**/tables/quick_notes', loseAnswer)
  await button(page, 'Save note').click()
  await expect(page.getByLabel("What's on your mind?")).toHaveAccessibleDescription(
    /We couldn't confirm that this was saved/,
  )
  await page.unroute('**/tables/quick_notes')
  // The text was stored although its answer was lost. One entry means that it was neither
  // forgotten nor saved a second time.
  await expect(note(page, 'Her gloves')).toHaveCount(1)

  // A page with a context of its own, starting from a copy of this one's cookies and local
  // storage: the same guest on another device.
  const phone = await browser.newPage({ storageState: await page.context().storageState() })
  await stayGuest(phone)
  await phone.goto(page.url())
  await open(phone, 'Quick notes')
  await expect(note(phone, 'Her gloves')).toHaveCount(1)
  await note(phone, 'Her gloves').getByRole('button', { name: 'No longer relevant' }).click()
  await expect(button(phone, 'Past notes (1)')).toBeVisible()
  await phone.close()

  // The first device reads again and finds the note among the past ones, where the phone put it.
  await page.reload()
  await open(page, 'Quick notes')
  await button(page, 'Past notes (1)').click()
  await button(page, 'Restore').click()
  await button(page, 'Turn into gift idea').click()
  await expect(page.getByLabel('Name')).toBeVisible()
  await page.getByLabel('Name').fill('Gloves')
  await button(page, 'Add').click()
  await expect(page.getByText('Gift idea saved')).toBeVisible()
  await expect(button(page, /^1 Ideas$/)).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await button(page, 'Delete').click()
  // The first press only asks. `exact` keeps "Delete" and "Delete note" apart.
  await button(page, 'Delete note').click()
  await expect(page.getByText('Nothing saved here yet.')).toBeVisible()
})

test('what is known of somebody is edited below their list', async ({ page }) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
  await openPerson(page, 'Mum')
  await button(page, 'Edit profile').click()
  // Mixes commas, a semicolon and a word repeated in another case. "Old maps" found by itself
  // below shows that the semicolon separates too.
  await page.getByLabel('Things they like').fill('Tea, tea; Old maps')
  await button(page, 'Save changes').click()
  await expect(page.getByText("Mum's profile updated")).toBeVisible()
  await button(page, /^Mum's details/).click()
  await expect(page.getByText('Old maps', { exact: true })).toBeVisible()
  await page.getByText('Gift suggestion preferences').click()
  // Nothing has been hidden in this test, so the reset also has to go through when there is
  // nothing to undo.
  await button(page, 'Reset hidden gift suggestions').click()
  await button(page, 'Reset suggestions').click()
  await expect(page.getByText('No hidden recommendations for Mum')).toBeVisible()
  expect(await barriers(page)).toEqual([])
})
