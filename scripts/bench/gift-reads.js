import { createHash, randomUUID } from 'node:crypto'

/**
 * How a member of a household with 20,000 gifts reads them, and how it is told of changes, each beside the barest
 * way to the same.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 */
export async function giftReads({ answer, service }) {
  const { database } = await service()
  const { household, headers } = await fill(database)
  /** @param {string} path @param {object} body */
  const ask = (path, body) =>
    answer(`/backend/v1/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })
  /** @param {number} offset */
  const page = (offset) => ask('tables/items', { action: 'read', where, order, offset, limit: 500 })
  const where = { household_id: household }
  const order = [
    { by: 'created_at', descending: true },
    { by: 'id', descending: true },
  ]
  /** @param {number} limit */
  const bare = (limit) => () => database.transaction((query) => query(bareQuery, [household, limit]))
  return {
    page: () => page(0),
    barePage: bare(500),
    async allPages() {
      for (let offset = 0; offset < 5000; offset += 500) await page(offset)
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

/** A household with 20 people and 20,000 gifts, and a member who is signed in. @param {import('../../server/database/database').Database} database */
function fill(database) {
  const [owner, member, cookie, key] = [randomUUID(), randomUUID(), randomUUID(), randomUUID()]
  return database.transaction(async (query) => {
    await query(
      `insert into users (id, email, is_anonymous)
       select id, id || '@example.test', false from unnest($1::uuid[]) id`,
      [[owner, member]],
    )
    await query(`select set_config('tovera.user_id', $1, true)`, [owner])
    const [{ household } = {}] = await query('select api.ensure_default_household() as household')
    await query(
      `insert into household_members (household_id, user_id, role, status) values ($1, $2, 'co_planner', 'active')`,
      [household, member],
    )
    await query(
      `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
      [member, hashOf(cookie), hashOf(key)],
    )
    await query(
      `insert into rooms (household_id, name, sort_order)
       select $1, 'Person ' || number, number from generate_series(1, 20) number`,
      [household],
    )
    await query(
      `with gifts as (
         insert into items (household_id, name, price, status, notes, tags, retailer_url, created_at)
         select $1, 'Gift ' || number, number + 0.99, 'need_to_get', 'Seen in town, ask about the colour',
           array['small', 'capture_source:link'], 'https://shop.example/things/' || number,
           now() - number * interval '1 minute'
         from generate_series(1, 20000) number
         returning id, price)
       insert into item_recipients (household_id, item_id, room_id, position, is_primary)
       select $1, gifts.id, rooms.id, 0, true
       from gifts join rooms on household_id = $1 and sort_order = price::integer % 20 + 1`,
      [household],
    )
    await query.script(`
      analyze;
      create or replace function api.one() returns integer language sql as 'select 1';
      grant execute on function api.one to tovera_member`)
    return { household, headers: { cookie: `tovera-80=${cookie}`, 'x-tovera-key': key } }
  })
}

/** @param {string} key */
const hashOf = (key) => createHash('sha256').update(key).digest()
