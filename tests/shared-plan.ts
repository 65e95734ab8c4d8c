/*
 * Fills a database with one plan and six accounts for the tests of shared plans. The steps follow
 * the references between the rows: the accounts and Anna's household come first, then the
 * recipients and the occasion, then the gifts, and last the shares. The answer holds the accounts,
 * the ids and the address of the plan, so that tests needn't search for them.
 */
import { randomUUID } from 'node:crypto'
import type { Database } from '~/server/database/database'
import { addAccount } from './prepared-account'

/**
 * The keys are column names of `items`, except `both`, which is taken out before the insert. The
 * order counts too, as it sets `created_at`.
 */
const gifts = [
  { name: 'Kitchen radio', price: 49, retailer_name: 'Hollins & Wren', status: 'need_to_get' },
  { name: 'Wool throw with three stripes', price: 64, status: 'need_to_get', both: true },
  { name: 'Flower jug', price: 28, actual_price: 28, status: 'bought', return_by: '2027-01-05' },
  { name: 'Hillside jigsaw, 1,000 pieces', status: 'inspiration' },
]

/** Anna plans Grandma's 80th. Mia may shop, Ben and Cleo may edit, Zoe may look; Finn has nothing to do with it. */
export const fillSharedPlan = (database: Database) =>
  database.asServer(async (query) => {
    const account = (name: string) => addAccount(query, `${name}@example.test`)
    const [anna, mia, ben, cleo, zoe, finn] = [
      await account('anna'),
      await account('mia'),
      await account('ben'),
      await account('cleo'),
      await account('zoe'),
      await account('finn'),
    ]
    // With `true` the setting lasts until the transaction ends, so it must be made in the same one
    // as the call below, and before it.
    await query(`select set_config('tovera.user_id', $1, true)`, [anna.id])
    const [{ household } = { household: '' }] = await query<{ household: string }>(
      'select api.ensure_default_household() as household',
    )
    const [grandma, grandad, occasion] = [randomUUID(), randomUUID(), randomUUID()]
    await query(
      `insert into rooms (id, household_id, name) values ($2, $1, 'Grandma'), ($3, $1, 'Grandad')`,
      [household, grandma, grandad],
    )
    await query(`insert into upcoming_occasions (id, household_id, name) values ($2, $1, 'Grandma’s 80th')`, [
      household,
      occasion,
    ])
    // The first gift gets 2026-01-01 and the fourth 2026-01-04. The single digit after the zero
    // has room for nine gifts.
    for (const [place, { both, ...gift }] of gifts.entries()) {
      const values = {
        id: randomUUID(),
        household_id: household,
        occasion: 'custom',
        upcoming_occasion_id: occasion,
        retailer_url: both ? 'https://shop.example/throw' : null,
        created_at: `2026-01-0${place + 1}`,
        ...gift,
      }
      // The gifts have different fields, so columns and placeholders are both built from the keys.
      // The jigsaw has six shared values and two of its own, which gives $1 to $8. An array in a
      // template is joined with commas.
      const names = Object.keys(values)
      await query(
        `insert into items (${names}) values (${names.map((_name, at) => `$${at + 1}`)})`,
        Object.values(values),
      )
      // The throw gets two rows, with Grandma at position 0 as the primary one and Grandad at
      // position 1. The others get one.
      for (const [position, room] of (both ? [grandma, grandad] : [grandma]).entries()) {
        await query(
          `insert into item_recipients (household_id, item_id, room_id, position, is_primary)
           values ($1, $2, $3, $4, $5)`,
          [household, values.id, room, position, position === 0],
        )
      }
    }
    const levels = [
      { of: mia, level: 2 },
      { of: ben, level: 3 },
      { of: cleo, level: 3 },
      { of: zoe, level: 1 },
    ]
    for (const { of, level } of levels) {
      // These shares count as accepted from the start, with user and time of granting filled in.
      // Hashing the address gives each row a different `token_hash`. Both rooms are included,
      // unlike in the invitation that Finn gets in the tests.
      await query(
        `insert into shares (
           kind, owner_user_id, household_id, plan_kind, occasion_id, permission_level, room_ids, email,
           token_hash, expires_at, user_id, granted_at)
         values ('plan', $1, $2, 'occasion', $3, $4, $5, $6::text, sha256(convert_to($6::text, 'UTF8')), now(), $7, now())`,
        [anna.id, household, occasion, level, [grandma, grandad], of.user.email, of.id],
      )
    }
    return {
      page: `/shared-plan/${household}/occasion/${occasion}`,
      household,
      occasion,
      anna,
      mia,
      ben,
      cleo,
      zoe,
      finn,
    }
  })
