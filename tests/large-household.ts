/*
 * Starts a server whose database already holds one household with as many people and gifts as
 * asked for. The account comes first, then its household, then people and gifts in two bulk
 * inserts, since each step needs ids from the one before. The account that fill returns is what
 * signIn later uses for a browser context.
 */
import type { BrowserContext } from '@playwright/test'
import type { Database } from '~/server/database/database'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'

interface Size {
  people: number
  gifts: number
}

/** A server of its own, where somebody plans Christmas with this many people and gifts. */
export async function startLargeHousehold(size: Size) {
  const { filled: owner, ...server } = await startOwnServer((database) => fill(database, size))
  return {
    ...server,
    signIn: (context: BrowserContext) => signIn(context, server.address, owner),
  }
}

function fill(database: Database, { people, gifts }: Size) {
  return database.asServer(async (query) => {
    const owner = await addAccount(query, 'anna@example.test')
    // The last argument keeps the setting to the current transaction, so it has to be made in the
    // same one as the call below.
    await query(`select set_config('tovera.user_id', $1, true)`, [owner.id])
    const [{ household } = { household: '' }] = await query<{ household: string }>(
      'select api.ensure_default_household() as household',
    )
    // Numbers start at 0, so person 59 gets sort_order 59 and 4 December. Days stay within 1 to
    // 28, which exist in every month.
    await query(
      `insert into rooms (household_id, name, budget, sort_order, birthday_month, birthday_day)
       select $1, 'Person ' || number, 100, number, number % 12 + 1, number % 28 + 1
       from generate_series(0, $2 - 1) number`,
      [household, people],
    )
    // quantity carries the gift's number into the second insert, which picks the person by it.
    // With 60 people, gift 61 costs 21, is need_to_get and goes to sort_order 1.
    await query(
      `with gifts as (
         insert into items (household_id, name, price, quantity, status, notes, retailer_name, occasion, occasion_year, created_at)
         select $1, 'Gift ' || number, number % 40, number,
           (array['inspiration', 'need_to_get', 'bought'])[number % 3 + 1],
           'Seen in town, ask about the colour', 'Hollins & Wren', 'christmas', active_year,
           now() - number * interval '1 minute'
         from generate_series(1, $2) number join christmas_settings on household_id = $1
         returning id, quantity)
       insert into item_recipients (household_id, item_id, room_id, position, is_primary)
       select $1, gifts.id, rooms.id, 0, true
       from gifts join rooms on household_id = $1 and sort_order = quantity % $3`,
      [household, gifts, people],
    )
    return owner
  })
}
