/*
 * Takes a household out as a backup, a spreadsheet or an account export, and brings the backup in
 * again. The downloaded text is kept in memory, so that the same test can damage it, alter it or
 * hand it back unchanged. Accounts and guests differ: both can save a copy, but only an account
 * may restore one. Lost answers and a missing network are brought about on purpose, to see that
 * nothing is restored twice and that trying again works.
 */
import { readFile } from 'node:fs/promises'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { addPeopleElsewhere, planFor } from './planned-gifts'
import { register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const restoreButton = (page: Page) => button(page, 'Create recovered household')

/** Presses it, and answers the file that comes of it. */
async function download(page: Page, name: string | RegExp) {
  // Listening starts together with the press; a download that began earlier would be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, name).click()])
  return { name: file.suggestedFilename(), text: await readFile(await file.path(), 'utf8') }
}

/**
 * The file is made up from text, so nothing has to be written to disk and its content can be
 * changed freely.
 */
const choose = (page: Page, name: string, text: string) =>
  page
    .locator('input[type="file"]')
    .setInputFiles({ name, mimeType: 'application/json', buffer: Buffer.from(text) })

test('a household is taken along as a file, and comes back as another one', async ({ page }) => {
  await register(page, 'tinsel and holly')
  const { addBought } = await addPeopleElsewhere(page, 'Mum', 'Dad')
  // A spreadsheet would take this note for a formula. The export has to put an apostrophe before
  // it, as is checked below.
  await addBought('Scarf', { notes: '=1+1', storage_location: 'Loft' })
  await openPage(page, '/backup-export')
  await expect(page.getByText(/^2 people · 1 gift · 0 traditions/)).toBeVisible()
  const backup = await download(page, /Full backup/)
  expect(backup.name).toMatch(/^tovera-backup-\d{4}-\d\d-\d\d\.json$/)
  await expect(page.getByText('Backup exported')).toBeVisible()
  const sheet = await download(page, /spreadsheet/)
  expect(sheet.text).toContain('\r\n"Scarf","Mum & Dad","","christmas"')
  expect(sheet.text).toContain(`"'=1+1"`)

  // Without its last 20 characters the JSON is never closed.
  await choose(page, 'broken.json', backup.text.slice(0, -20))
  await expect(page.getByRole('alert')).toHaveText('Backup file is not valid JSON.')
  await choose(page, 'mine.json', backup.text)
  await expect(page.getByRole('heading', { name: 'mine.json' })).toBeVisible()
  // Choosing a good file also has to clear the complaint about the bad one.
  await expect(page.getByRole('alert')).toBeHidden()
  await page.getByText('What recovery deliberately does not recreate').click()
  expect(await barriers(page)).toEqual([])

  // The answer gets lost; the household is there all the same, once.
  await page.route('**/restore_tovera_backup', loseAnswer, { times: 1 })
  await restoreButton(page).click()
  // The first press asks for confirmation with a second button of the same name, which comes last
  // in the document.
  await restoreButton(page).last().click()
  await expect(page.getByRole('alert')).toContainText("We couldn't confirm whether the backup was restored.")
  // The same file once more: being told that it is already restored shows that the first attempt
  // went through although its answer was lost.
  await restoreButton(page).click()
  await restoreButton(page).last().click()
  await expect(page.getByRole('alert')).toHaveText(
    'This exact backup has already been restored to your account.',
  )

  const whichList = page.getByRole('region', { name: 'Which list is open' })
  await openPage(page, '/backup-export')
  await expect(whichList).toContainText(/^My Christmas \(started .+\) is open/)
  // With two lists there is just one other to open. After the third exists, further down, a link
  // to choose among them takes the place of this button.
  await expect(button(page, 'Open the other one')).toBeVisible()

  // One changed gift name makes it a different backup, so this one isn't turned away as restored
  // already.
  await choose(page, 'other.json', backup.text.replace('"Scarf"', '"Warm scarf"'))
  await restoreButton(page).click()
  await restoreButton(page).last().click()
  await expect(page).toHaveURL('/christmas')
  await expect(page.getByText('Recovered household created')).toBeVisible()
  await expect(page.getByText('Mum', { exact: true })).toBeVisible()
  await openPage(page, '/backup-export')
  await expect(whichList.getByRole('link', { name: 'Open another list' })).toBeVisible()
  await openPage(page, '/household')
  // The first one, and the two that came back.
  await expect(button(page, /^My Christmas Started/)).toHaveCount(3)
})

test('a guest takes a copy of their list, but restores none and has no account to export', async ({
  page,
}) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
  await openPage(page, '/settings-export-my-data')
  await expect(button(page, 'Export my data')).toBeHidden()
  await page.getByRole('link', { name: 'Open Backup & recovery' }).click()
  const backup = await download(page, /Full backup/)
  await expect(page.getByText('Backup exported')).toBeVisible()

  // A phone shares it instead, unless somebody changes their mind.
  await page.evaluate(() => {
    // Stands in for the phone's share sheet. Each press takes the next answer from the queue:
    // first the person cancels, then the browser refuses because the press is too long ago, and
    // the third time sharing works.
    const dismissed = new DOMException('Share canceled', 'AbortError')
    const tooLate = new DOMException('No press was so short ago', 'NotAllowedError')
    const answers = [() => Promise.reject(dismissed), () => Promise.reject(tooLate), () => Promise.resolve()]
    Object.assign(navigator, { canShare: () => true, share: () => answers.shift()?.() })
  })
  await button(page, /Full backup/).click()
  // The first share has to be over before the next press takes its answer.
  await expect(button(page, /Full backup/)).toBeEnabled()
  // Refused by the share sheet, the page falls back to an ordinary download.
  await download(page, /spreadsheet/)
  await button(page, /spreadsheet/).click()
  await expect(page.getByText('Spreadsheet ready to share')).toBeVisible()
  // Neither the cancelled nor the refused share may be reported as a failure.
  await expect(page.getByText(/^Couldn't/)).toBeHidden()

  // A guest can choose the file and confirm; the refusal comes only after that.
  await choose(page, backup.name, backup.text)
  await restoreButton(page).click()
  await restoreButton(page).last().click()
  await expect(page.getByRole('alert')).toHaveText(
    'Create or sign in to a permanent account before restoring a backup.',
  )
})

test('an account is exported as one file, once there is a network', async ({ page, context }) => {
  await register(page, 'tinsel and holly')
  await addPeopleElsewhere(page, 'Mum')
  await openPage(page, '/settings-export-my-data')
  expect(await barriers(page)).toEqual([])
  // The failed export must leave the button usable, as the same one is pressed again once the
  // network is back.
  await context.setOffline(true)
  await button(page, 'Export my data').click()
  await expect(page.getByRole('alert')).toContainText('Check your connection and try again.')
  await context.setOffline(false)
  const file = await download(page, 'Export my data')
  expect(file.name).toMatch(/^tovera-account-export-\d{4}-\d\d-\d\d\.json$/)
  // Only the first request fails, so that "Try again" gets through.
  await page.route('**/get_household_data', (route) => route.fulfill({ status: 400, json: {} }), { times: 1 })
  await page.getByRole('link', { name: 'Open Backup & recovery' }).click()
  await expect(page.getByRole('heading', { name: "Your export data couldn't load" })).toBeVisible()
  await button(page, 'Try again').click()
  await expect(page.getByText(/^1 person/)).toBeVisible()
  const { account, households } = JSON.parse(file.text)
  expect(account.profile.email).toContain('@example.test')
  // The array has to match in length too, so Mum is the only person in the file; her other fields
  // are ignored.
  expect(households[0].planning.rooms).toMatchObject([{ name: 'Mum' }])
})
