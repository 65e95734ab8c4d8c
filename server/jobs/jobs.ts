import type { Database } from '../database/database'

/** What has to be done now and then: functions of the schema `access` that take the present moment. */
const jobs = [
  'forget_expired_sign_ins',
  'forget_live_usage',
  'forget_old_reports',
  'forget_settled_enquiries',
  'forget_unconfirmed_addresses',
  'remove_deleted_people',
  'remove_unfinished_households',
  'remove_unused_gift_files',
  'settle_unread_links',
  'finish_plans',
]

/** Does all jobs at once and every hour from then on, for as long as the process lives. */
export function keepDoingJobs(database: Database) {
  const doNow = () => doJobs(database, new Date())
  setInterval(doNow, 60 * 60 * 1_000).unref()
  return doNow()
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
