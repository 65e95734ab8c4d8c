import { newHousehold } from './household.js'

/**
 * How everybody with access to a shared plan keeps it up to date, which they do every 30 seconds, beside the barest way
 * to the same gifts.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 * @param {{ gifts: number, collaborators: number }} size
 */
export async function sharedPlan({ answer, service }, { gifts, collaborators }) {
  const { database } = await service()
  const { household, owner } = await newHousehold(database, { people: 20, gifts })
  const readers = await Promise.all(
    Array.from(
      { length: collaborators },
      async () => (await newHousehold(database, { people: 1, gifts: 1 })).owner,
    ),
  )
  await database.asServer(async (query) => {
    // A server function answers with this one, but its address is another in each build.
    await query.script(`
      create or replace function api.shared_plan(_household_id uuid) returns json
        language sql stable as $$ select access.shared_plan(_household_id, 'christmas', null) $$;
      grant execute on function api.shared_plan to tovera_member`)
    for (const { user } of readers) {
      await query(
        `insert into shares (kind, owner_user_id, household_id, plan_kind, permission_level, room_ids, email, token_hash,
           expires_at, user_id, granted_at)
         select 'plan', $2, $1, 'christmas', 2, array(select id from rooms where household_id = $1), $4,
           uuid_send(gen_random_uuid()), now(), $3, now()`,
        [household, owner.user.id, user.id, user.email],
      )
    }
    await query(
      `insert into item_responsibilities (household_id, item_id, task_kind, assignee_user_id)
       select household_id, id, 'shopping', $2 from items where household_id = $1`,
      [household, readers[0]?.user.id],
    )
  })
  const body = JSON.stringify({ _household_id: household })
  const reads = ['shared_plan', 'get_shopping_responsibilities', 'get_gift_task_responsibilities']
  return {
    refresh: () =>
      Promise.all(
        readers.flatMap(({ cookie, key }) => {
          const headers = { cookie: `tovera-80=${cookie}`, 'x-tovera-key': key }
          return reads.map(async (name) => {
            const { ok } = await answer(`/backend/v1/procedures/${name}`, { method: 'POST', headers, body })
            if (!ok) throw new Error(`${name} was refused.`)
          })
        }),
      ),
    bareRefresh: () =>
      Promise.all(readers.map(() => database.asServer((query) => query(bareQuery, [household])))),
  }
}

const bareQuery = 'select json_agg(items)::text from items where household_id = $1'
