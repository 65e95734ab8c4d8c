/*
 * A pretend notification plugin keeps its schedule in the browser's local storage, where the test
 * can read it beside the page. The one long test plans three dates, switches reminders on, and
 * compares the scheduled days after each change of timing, gift or plan. The steps build on each
 * other: the timings saved early decide the dates expected later. Signing out at the end must
 * leave the schedule empty.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { register } from './register'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true })

/**
 * The part of a stored notification that the test looks at. `at` is date text that begins with the
 * day.
 */
interface Waiting {
  id: number
  body: string
  at: string
}

/** Puts the Android app's side in place, as all pages of a phone find it. It keeps its reminders across visits. */
async function onAndroid(page: Page) {
  // This function runs inside the browser, so all it uses has to be defined within it.
  await page.context().addInitScript(() => {
    const read = (): { id: number }[] => JSON.parse(localStorage.getItem('phone') ?? '[]')
    const keep = (waiting: { id: number }[]) => localStorage.setItem('phone', JSON.stringify(waiting))
    const without = (gone: { id: number }[]) => read().filter(({ id }) => !gone.some((one) => one.id === id))
    // The flag is read at each call, so the test can refuse and then grant permission without
    // loading the page again.
    const permission = async () => ({ display: localStorage.getItem('phone-refuses') ? 'denied' : 'granted' })
    const LocalNotifications = {
      checkPermission: permission,
      requestPermission: permission,
      // A notification with a known id replaces the old one. With 1 and 2 waiting, scheduling 2
      // and 3 leaves 1, the new 2, and 3.
      schedule: async ({ notifications }: { notifications: { id: number }[] }) =>
        keep([...without(notifications), ...notifications]),
      cancel: async ({ notifications }: { notifications: { id: number }[] }) => keep(without(notifications)),
      listPending: async () => ({ notifications: read() }),
      addListener: (_event: string, hear: (tap: unknown) => void) => {
        // The test's event is wrapped in the shape of a tapped notification, with the path to open
        // under `extra`.
        const tap = (event: Event) => hear({ notification: { extra: { path: Object(event).detail } } })
        addEventListener('phone-tap', tap)
        return { remove: () => removeEventListener('phone-tap', tap) }
      },
    }
    globalThis.ToveraAppShell = { platform: 'android', native: true, plugins: { LocalNotifications } }
  })
}

const waiting = (page: Page) =>
  page.evaluate((): Waiting[] => JSON.parse(localStorage.getItem('phone') ?? '[]'))
const tap = (page: Page, path: string) =>
  page.evaluate((detail) => dispatchEvent(new CustomEvent('phone-tap', { detail })), path)

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000)
/**
 * The first ten characters of the ISO text are the day in UTC, such as 2031-05-09.
 */
const dayIn = (days: number) => inDays(days).toISOString().slice(0, 10)

test('a phone reminds of what is planned on it, and of nothing once its owner signs out', async ({
  page,
}) => {
  await register(page, 'tinsel and holly')
  await onAndroid(page)
  const { addBought, changeElsewhere } = await planFor(page, 'Priya', 'Theo')
  await addBought('Scarf', { reminder_date: dayIn(10) }, ['Priya'])
  await addBought('Boots', { return_by: dayIn(20) }, ['Priya'])
  const birthday = inDays(100)
  await ask(page, '/tables/rooms', {
    action: 'update',
    values: { birthday_month: birthday.getMonth() + 1, birthday_day: birthday.getDate() },
    where: { name: 'Priya' },
  })
  await openPage(page, '/settings')
  await page.getByRole('link', { name: 'Smart notifications' }).click()

  // Priya's birthday is announced 42 days ahead until somebody changes that.
  await expect(page.getByLabel('Priya')).toHaveValue('42')
  await page.evaluate(() => localStorage.setItem('phone-refuses', '1'))
  await button(page, 'Enable reminders on this phone').click()
  await expect(page.getByText('Android notification permission was not granted.')).toBeVisible()
  await page.evaluate(() => localStorage.removeItem('phone-refuses'))
  // Two quick clicks must still end in three reminders: one for the scarf, one for returning the
  // boots and one for the birthday.
  await button(page, 'Enable reminders on this phone').dblclick()
  await expect(page.getByText('3 reminders are scheduled for this account on this device.')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  // A reminder can show on a locked screen, so its text may name neither gift nor person.
  for (const { body } of await waiting(page)) expect(body).not.toMatch(/Scarf|Boots|Priya/)

  // One more than the largest number allowed, so it has to be refused and the old timing kept.
  await page.getByLabel('Return reminder timing').fill('366')
  await button(page, 'Save return timing').click()
  await expect(page.getByText('must be a whole number from 0 to 365.')).toBeVisible()
  await page.getByLabel('Return reminder timing').fill('7')
  await button(page, 'Save return timing').click()
  await expect(page.getByText('Return reminder timing saved. 3 reminders are now scheduled')).toBeVisible()
  await page.getByLabel('Priya').fill('28')
  await button(page, "Save Priya's timing").click()
  await expect(page.getByText("this phone's schedule was refreshed.")).toBeVisible()
  await toggle(page, 'Gift reminders').click()
  await expect(page.getByText('Gift reminders turned off. 2 reminders are now scheduled')).toBeVisible()
  // Dates written this way sort correctly as plain text, so the order of scheduling does not
  // matter.
  const days = async () => (await waiting(page)).map(({ at }) => at.slice(0, 10)).sort()
  // The boots are due back in 20 days, less 7 makes 13. The birthday is in 100 days, less 28 makes
  // 72. The scarf's reminder on day 10 is gone with its switch.
  expect(await days()).toEqual([dayIn(13), dayIn(72)])

  // Sent back, as another device tells. The page learns of it when it is opened anew.
  await changeElsewhere('Boots', { tags: ['return_stage:returned'] })
  await page.reload()
  // No message announces this change, so the schedule is asked again until it fits. The boots' day
  // 13 has dropped out.
  await expect.poll(days).toEqual([dayIn(72)])
  await expect(page.getByLabel('Priya')).toHaveValue('28')
  await expect(toggle(page, 'Gift reminders')).not.toBeChecked()
  await tap(page, '/birthdays')
  await expect(page).toHaveURL('/birthdays')
  await page.getByRole('link', { name: /^Priya/ }).click()
  await button(page, 'No gift this year').click()
  await expect.poll(days).toEqual([])
  await button(page, 'Plan a gift this year').click()
  // The birthday comes back on day 72, so the 28 days survived the year without a gift.
  await expect.poll(days).toEqual([dayIn(72)])

  await openPage(page, '/settings')
  await button(page, 'Sign out').click()
  await expect(page).toHaveURL('/login')
  expect(await waiting(page)).toEqual([])
})
