import { afterAll, beforeAll, expect, test } from 'vitest'
import { readSettings } from '~/server/settings'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'
import { startPushService } from '~/tests/push-service'
import { growthFor } from './growth/growth.server'
import {
  keepAlerts,
  noteTrialEndNotice,
  noteUse,
  startTrial,
  statusFor,
} from './live-alerts/live-alerts.server'

const push = await startPushService()
/**
 * Called with nothing, it gives settings without a push service, which the last test relies on.
 */
const service = async (about: Record<string, string> = {}) => ({
  settings: readSettings(about),
  database: await testDatabase(),
})

beforeAll(() => {
  globalThis.toveraService = service(push.settings)
})
afterAll(() => {
  push.end()
  globalThis.toveraService = undefined
})

async function owner() {
  const { id } = await somebody()
  await asOwner((query) => query(`insert into operators values ($1, 'owner')`, [id]))
  return { userId: id }
}
const visitor = async () => ({ userId: (await somebody({ guest: true })).id })
/**
 * Ages every row by the interval, usage and trials alike, so both appear to have moved on by the
 * same time.
 */
const later = (interval: string) =>
  asOwner((query) =>
    query('update live_usage set last_seen_at = last_seen_at - $1::interval', [interval]).then(() =>
      query(
        'update live_alerts set trial_started_at = trial_started_at - $1::interval, trial_ends_at = trial_ends_at - $1::interval',
        [interval],
      ),
    ),
  )

test('the owner alone learns how the service grows, and never who it was', async () => {
  const me = await owner()
  const before = await growthFor(me)
  const guest = await visitor()
  await asOwner((query) =>
    query(`update users set is_anonymous = false, email = 'new@example.test' where id = $1`, [guest.userId]),
  )
  await asOwner((query) =>
    query(`insert into newsletter_subscribers (email, source) values ('new@example.test', 'homepage')`),
  )
  await asOwner((query) => query(`update newsletter_subscribers set status = 'subscribed'`))
  const after = await growthFor(me)
  // The guest arrived and then registered, so guests go up by one and down by one, while
  // registered accounts end one higher.
  expect(after).toMatchObject({
    registered: before.registered + 1,
    guests: before.guests,
    newsletter: before.newsletter + 1,
    guestUpgradesTracked: before.guestUpgradesTracked + 1,
  })
  // Newest first. The unconfirmed newsletter sign-up leaves no event between the upgrade and the
  // confirmation.
  expect(after.events.slice(0, 3).map(({ type }) => type)).toEqual([
    'newsletter_confirmed',
    'guest_upgraded',
    'guest_created',
  ])
  expect(JSON.stringify(after)).not.toMatch(/example\.test/)

  const support = await somebody()
  await asOwner((query) => query(`insert into operators values ($1, 'support')`, [support.id]))
  // Being an operator is not enough: the support role is refused just as the former guest is.
  for (const other of [guest, { userId: support.id }]) {
    await expect(growthFor(other)).rejects.toThrow('permission denied')
    await expect(startTrial('phone', other)).rejects.toThrow('permission denied')
  }
})

test('one alert comes when somebody starts, for as long as its owner wants them', async () => {
  const me = await owner()
  expect(await statusFor(me)).toMatchObject({ status: 'awaiting_registration', pushConfigured: true })
  await startTrial('old phone', me)
  await later('1 day')
  const trial = await startTrial('phone', me)
  expect(trial).toMatchObject({ status: 'trial', deviceRegistered: true })
  // A second start moves the alerts to the new phone but does not restart the trial: 7 days less
  // the 1 gone by leaves about 6.
  expect(Date.parse(trial.trialExpiresAt ?? '') - Date.now()).toBeLessThan(6.1 * 86_400_000)
  await noteTrialEndNotice(me)

  const [anna, ben] = [await visitor(), await visitor()]
  // The owner's own use must not set off an alert.
  await noteUse(me)
  expect(push.pushed).toEqual([])
  // Two people arriving at the same moment, and one of them again, make a single alert, sent to
  // the newer phone only.
  await Promise.all([noteUse(anna), noteUse(ben)])
  await noteUse(anna)
  expect(push.pushed).toMatchObject([{ token: 'phone', data: { path: '/notification-settings' } }])
  expect(JSON.stringify(push.pushed)).not.toContain(anna.userId)
  // A pause of 140 seconds does not count as starting anew.
  await later('140 seconds')
  await noteUse(ben)
  expect(push.pushed).toHaveLength(1)

  await later('7 days')
  expect(await statusFor(me)).toMatchObject({ status: 'awaiting_confirmation' })
  await noteUse(anna)
  expect(push.pushed).toHaveLength(1)
  expect(await keepAlerts(true, me)).toMatchObject({ status: 'enabled' })
  // The push service now reports this phone as gone. The next alert is still attempted, and its
  // failure unregisters the phone.
  push.gone.add('phone')
  await later('1 hour')
  await noteUse(anna)
  expect(push.pushed).toHaveLength(2)
  expect(await statusFor(me)).toMatchObject({ status: 'awaiting_registration', deviceRegistered: false })
  // The choice to keep alerts outlives the lost phone, so a new one goes straight to enabled
  // without another trial.
  expect(await startTrial('new phone', me)).toMatchObject({ status: 'enabled', deviceRegistered: true })
  expect(await keepAlerts(false, me)).toMatchObject({ status: 'disabled' })
})

test('without a push service no trial starts', async () => {
  const withPush = globalThis.toveraService
  globalThis.toveraService = service()
  const me = await owner()
  await expect(startTrial('phone', me)).rejects.toThrow('not set up')
  expect(await statusFor(me)).toMatchObject({ status: 'awaiting_registration', pushConfigured: false })
  globalThis.toveraService = withPush
})
