import { newHousehold } from './household.js'

/**
 * How a member of a household with 20,000 gifts reads them, and how it is told of changes, each beside the barest
 * way to the same.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 */
export async function giftReads({ answer, service }) {
  const { database } = await service()
  const { household, member } = await newHousehold(database, { people: 20, gifts: 20_000 })
  const headers = { cookie: `tovera-80=${member.cookie}`, 'x-tovera-key': member.key }
  await database.asServer((query) =>
    query.script(`
      create or replace function api.one() returns integer language sql as 'select 1';
      grant execute on function api.one to tovera_member`),
  )
  /** @param {string} path @param {object} body */
  const ask = (path, body) =>
    answer(`/backend/v1/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })
  /** @param {number} offset @param {number} limit */
  const page = (offset, limit) => ask('tables/items', { action: 'read', where, order, offset, limit })
  const where = { household_id: household }
  const order = [
    { by: 'created_at', descending: true },
    { by: 'id', descending: true },
  ]
  /** @param {number} limit */
  const bare = (limit) => () => database.asServer((query) => query(bareQuery, [household, limit]))
  return {
    page: () => page(0, 500),
    barePage: bare(500),
    /** As the application asks for 5,000 gifts. */
    async allPages() {
      await page(0, 500)
      for (const offset of [500, 1500, 2500, 3500]) await page(offset, 1000)
      await page(4500, 500)
    },
    bareRows: bare(5000),
    poll: () => ask('procedures/get_planning_change_version', { _household_id: household }),
    barePoll: () => ask('procedures/one', {}),
  }
}

const bareQuery = `
  select json_agg(gift)::text from (
    select items.*, (
      select json_agg(json_build_object('room_id', room_id, 'is_primary', is_primary) order by position)
      from item_recipients where item_id = items.id) as item_recipients
    from items where household_id = $1
    order by created_at desc, id desc limit $2) gift`
