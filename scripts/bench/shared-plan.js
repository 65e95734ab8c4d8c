/*
 * Prepares one shared plan and returns two works to compare. Each sends one request for each
 * reader, all at once: refresh goes through the server's procedure with the reader's cookie and
 * key, while bareRefresh runs a single query on the database. The household, shares and
 * responsibilities are written beforehand, so neither work includes that time.
 */
import { newHousehold } from './household.js'

/**
 * How everybody with access to a shared plan asks whether it is still the same, which they do every 30 seconds, beside
 * the barest way to its gifts.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 * @param {{ gifts: number, collaborators: number }} size
 */
export async function sharedPlan({ answer, service }, { gifts, collaborators }) {
  const { database } = await service()
  const { household, owner } = await newHousehold(database, { people: 20, gifts })
  // Each reader owns another, tiny household, so their way into this plan is the share below and
  // not a membership.
  const readers = await Promise.all(
    Array.from(
      { length: collaborators },
      async () => (await newHousehold(database, { people: 1, gifts: 1 })).owner,
    ),
  )
  await database.asServer(async (query) => {
    for (const { user } of readers) {
      // The share counts as granted from the start, with its user and time filled in. Its token
      // hash is just random bytes, so no link leads to it.
      await query(
        `insert into shares (kind, owner_user_id, household_id, plan_kind, permission_level, room_ids, email, token_hash,
           expires_at, user_id, granted_at)
         select 'plan', $2, $1, 'christmas', 2, array(select id from rooms where household_id = $1), $4,
           uuid_send(gen_random_uuid()), now(), $3, now()`,
        [household, owner.user.id, user.id, user.email],
      )
    }
    // Every gift becomes a shopping task of the first reader.
    await query(
      `insert into item_responsibilities (household_id, item_id, task_kind, assignee_user_id)
       select household_id, id, 'shopping', $2 from items where household_id = $1`,
      [household, readers[0]?.user.id],
    )
  })
  const body = JSON.stringify({ _household_id: household, _plan_kind: 'christmas', _scope_id: null })
  return {
    refresh: () =>
      Promise.all(
        readers.map(async ({ cookie, key }) => {
          const headers = { cookie: `tovera-80=${cookie}`, 'x-tovera-key': key }
          const path = '/backend/v1/procedures/get_shared_plan_version'
          const version = await answer(path, { method: 'POST', headers, body })
          // Reading the text waits for the whole answer. Without this check, a refusal would pass
          // for a quick refresh.
          if ((await version.text()) === 'null') throw new Error('The plan is not shared.')
        }),
      ),
    bareRefresh: () =>
      Promise.all(readers.map(() => database.asServer((query) => query(bareQuery, [household])))),
  }
}

/**
 * The database itself builds the JSON, so a single text comes back however many gifts there are.
 */
const bareQuery = 'select json_agg(items)::text from items where household_id = $1'
