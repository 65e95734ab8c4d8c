/*
 * Puts rows into a test database, runs the jobs on it and counts what is left or changed. The day
 * is passed in, except where a false clock has to pass midnight. Counts go by a user made for the
 * occasion, so rows of other tests don't disturb them.
 */
import { expect, inject, test, vi } from 'vitest'
import { somebody, testDatabase } from '~/tests/database'
import { doJobs, keepDoingJobs } from './jobs'

const today = new Date('2026-06-30T12:00:00Z')

/** How many rows are left of one that is due today and one that is not. */
async function leftovers(work: () => Promise<void>) {
  const database = await testDatabase()
  const { id } = await somebody()
  // Postgres carries out the insert in the with clause although nothing reads from it, so one
  // statement fills both tables. The reports are 90 and 89 days older than today, on either side
  // of the expected border.
  await database.asServer((query) =>
    query(
      `with errors as (
         insert into client_error_events (user_id, error_type, context, route, fingerprint, platform, created_at)
         select $1, '', '', '', 'tov-00000000', 'web', day from unnest('{2026-04-01, 2026-04-02}'::date[]) day
       )
       insert into sign_ins (user_id, cookie_hash, key_hash, expires_at)
       select $1, uuid_send(gen_random_uuid()), '', day from unnest('{2026-06-30, 2026-07-01}'::date[]) day`,
      [id],
    ),
  )
  await work()
  const [row] = await database.asServer((query) =>
    query(
      `select (select count(*)::int from client_error_events where user_id = $1) as errors,
         (select count(*)::int from sign_ins where user_id = $1) as "signIns"`,
      [id],
    ),
  )
  return row
}

test('sign-ins that have ended and old error reports are forgotten', async () => {
  const database = await testDatabase()
  expect(await leftovers(() => doJobs(database, today))).toEqual({ errors: 1, signIns: 1 })
})

// With a false clock, connections to a server would be taken for silent.
test.skipIf(inject('postgres'))(
  'an occasion is over from midnight on, whenever the server was started',
  async () => {
    const database = await testDatabase()
    const { id } = await somebody()
    await database.asServer((query) =>
      query(
        `with home as (insert into households (name, owner_user_id) values ('Home', $1) returning id)
       insert into upcoming_occasions (household_id, name, occasion_date) select id, 'Party', '2030-07-18' from home`,
        [id],
      ),
    )
    const over = () =>
      database.asServer((query) => query('select from upcoming_occasions where archived_at is not null'))
    // This is 22:40 in UTC. The 21 minutes below lead past midnight at +01:00 but not in UTC, so a
    // day reckoned in UTC would fail.
    vi.useFakeTimers({ now: new Date('2030-07-18T23:40:00+01:00'), toFake: ['Date', 'setInterval'] })
    try {
      await keepDoingJobs(database)
      // Nothing is archived by the first round, so a later one has to do it.
      expect(await over()).toHaveLength(0)
      vi.advanceTimersByTime(21 * 60_000)
      await vi.waitFor(async () => expect(await over()).toHaveLength(1), { timeout: 30_000 })
    } finally {
      // Even after a failure, or the tests below would run on the false clock.
      vi.useRealTimers()
    }
  },
)

test('the plans of however many households are looked at in one go', async () => {
  const database = await testDatabase()
  const { id } = await somebody()
  await database.asServer((query) =>
    query(`insert into households (name, owner_user_id) select 'Home', $1 from generate_series(1, 401)`, [
      id,
    ]),
  )
  await doJobs(database, today)
  const left = await database.asServer((query) =>
    query(`select from households where not exists (
      select from plans_filed where household_id = id and day = '2026-06-30')`),
  )
  expect(left).toEqual([])
})

test.runIf(inject('postgres'))('a job that another server is doing is left to it', async () => {
  const database = await testDatabase()
  const left = await leftovers(() =>
    database.asServer(async (query) => {
      // The lock lasts until its transaction ends, so doJobs has to be awaited inside it. Only
      // this job is skipped: both reports stay, while the ended sign-in still goes.
      await query(`select pg_advisory_xact_lock(0, hashtext('forget_old_reports'))`)
      await doJobs(database, today)
    }),
  )
  expect(left).toEqual({ errors: 2, signIns: 1 })
})
