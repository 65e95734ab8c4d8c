import type { Database } from '../database/database'

/** What has to be done now and then: functions of the schema `access` that take the present moment. */
const jobs = [
  // People look for it as soon as a day is over.
  'finish_plans',
  'forget_expired_sign_ins',
  'forget_household_changes',
  'forget_live_usage',
  'forget_old_reports',
  'forget_settled_enquiries',
  'forget_unconfirmed_addresses',
  'remove_deleted_people',
  'remove_unfinished_households',
  'remove_unused_gift_files',
  'settle_unread_links',
]

/**
 * Does all jobs at once and as each hour begins, for as long as the process lives: a plan whose day is over is with the
 * finished ones from midnight on. A machine that slept notices within a minute.
 */
export function keepDoingJobs(database: Database) {
  let lastHour: number | undefined
  const look = async () => {
    const moment = new Date()
    const hour = Math.floor(moment.getTime() / 3_600_000)
    if (hour === lastHour) return
    lastHour = hour
    await doJobs(database, moment)
  }
  setInterval(look, 60_000).unref()
  return look()
}

/** Does each job on its own, unless another server is at it. */
export async function doJobs(database: Database, moment: Date) {
  for (const job of jobs) {
    await doJob(database, job, moment).catch((error: Error) =>
      console.error(`The job ${job} failed.`, error.stack),
    )
  }
}

/** Goes on, in transactions that hold nobody up for long, while the job answers that there is more to do. */
async function doJob(database: Database, job: string, moment: Date) {
  const doSome = `select access.${job}($2) as more from (select pg_try_advisory_xact_lock(0, hashtext($1)) as free) it where free`
  let more = true
  while (more) {
    const [done] = await database.asServer((query) =>
      query<{ more: unknown }>(doSome, [job, moment.toISOString()]),
    )
    more = done?.more === true
  }
}
