/*
 * Fills a database of its own with one household's gifts, then compares the sums that its pages
 * show to the owner, a co-planner and a helper. `fillDecember` writes the rows and returns the ids
 * and accounts, `open` signs one of those accounts in to a separate browser context, and `says`
 * looks for sentences on a page. The expected amounts follow from the prices below, so a changed
 * price changes several of them.
 */
import { randomUUID } from 'node:crypto'
import type { Database } from '~/server/database/database'
import { openPage } from './open-page'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'
import { type Browser, expect, type Page, test } from './test'

/** Anna and Ben plan a Christmas and a party, and Mia shops along. */
const fillDecember = (database: Database) =>
  database.asServer(async (query) => {
    const account = (name: string) => addAccount(query, `${name}@example.test`)
    const [anna, ben, mia] = [await account('anna'), await account('ben'), await account('mia')]
    // The last argument limits the setting to the current transaction, so the calls that depend on
    // it have to run in the same one.
    await query(`select set_config('tovera.user_id', $1, true)`, [anna.id])
    const [{ id } = { id: '' }] = await query<{ id: string }>('select api.ensure_default_household() as id')
    // The ids are made here, because gifts, plans and the share below refer to these people.
    const [mum, tom] = [randomUUID(), randomUUID()]
    await query(
      `insert into household_members (household_id, user_id, role, status) values ($1, $2, 'co_planner', 'active')`,
      [id, ben.id],
    )
    await query(
      `insert into rooms (id, household_id, name, budget, birthday_month, birthday_day)
       values ($2, $1, 'Mum', 100, null, null), ($3, $1, 'Tom', 60, 6, 5)`,
      [id, mum, tom],
    )
    const add = async (name: string, people: string[], about: object) => {
      const gift = { name, occasion: 'christmas', occasion_year: 2026, ...about }
      await query('select api.create_item_with_recipients_atomic($1, $2, $3)', [id, gift, people])
    }
    await query('update christmas_settings set active_year = 2026 where household_id = $1', [id])
    // An idea counts nowhere: its 900 would stand out in any sum.
    await add('Holiday', [mum], { status: 'inspiration', price: 900 })
    await add('Radio', [mum], { status: 'need_to_get', price: 49 })
    await add('Spa voucher', [mum], { status: 'need_to_get', price: 30 })
    // Shared by two, it counts whole in the plan but half for each person: 49 + 30 + 32 makes the
    // £111 planned for Mum.
    await add('Throw', [mum, tom], { status: 'need_to_get', price: 64 })
    await add('Coat', [mum], { status: 'bought', price: 80, actual_price: 72 })
    // Returned: its 18 stays in Mum's £90 spent, is shown as refunded, and leaves £72 net.
    await add('Jumper', [mum], { status: 'bought', price: 18, actual_price: 18, return_resolved: true })
    await add('Book', [mum], { status: 'bought' })
    // Without an actual price the planned one counts, times the quantity: 2 × 20 = 40.
    await add('Hat', [tom], { status: 'bought', price: 20, quantity: 2 })
    await query(
      'insert into birthday_plans (household_id, room_id, year, party_budget) values ($1, $2, 2027, 120)',
      [id, tom],
    )
    // Planned is the total cost, 100 + 35 = 135, which is 15 over the party budget of 120. Spent
    // is only what was paid, 75.
    await query(
      `insert into birthday_party_expenses (household_id, room_id, year, name, category, total_cost, paid_amount)
       values ($1, $2, 2027, 'Hall', 'venue', 100, 75), ($1, $2, 2027, 'Cake', 'cake', 35, 0)`,
      [id, tom],
    )
    // The share is written as already granted to Mia, so she needs no invitation link.
    await query(
      `insert into shares (
         kind, owner_user_id, household_id, plan_kind, permission_level, room_ids, email, token_hash, expires_at, user_id,
         granted_at)
       values ('plan', $1, $2, 'christmas', 2, $3, $4, '\\x00', now(), $5, now())`,
      [anna.id, id, [mum, tom], mia.user.email, mia.id],
    )
    return { id, mum, tom, anna, ben, mia }
  })

test('one December has the same sums on every page, for everybody who plans it', async ({ browser }) => {
  const server = await startOwnServer(fillDecember)
  const { id, mum, tom } = server.filled
  const open = async (browser: Browser, who: 'anna' | 'ben' | 'mia') => {
    const context = await browser.newContext()
    // Only the browser's clock is fixed. In December 2026, Tom's birthday on 5 June next falls in
    // 2027, the year of his plan.
    await context.clock.setFixedTime('2026-12-12T12:00')
    await signIn(context, server.address, server.filled[who])
    return context.newPage()
  }
  const says = async (page: Page, address: string, ...sentences: string[]) => {
    await openPage(page, server.address + address)
    for (const words of sentences) await expect(page.getByRole('main')).toContainText(words)
  }
  const owner = await open(browser, 'anna')
  // 72 + 18 + 2 × 20, less the 18 that came back; 49 + 30 + 64 to buy.
  const christmas = ['£112 / £160', '£143 still planned', '£95 over budget']
  await says(owner, '/christmas', ...christmas)
  // For Mum alone, 72 net and 111 planned make 183, which is 83 over her budget of 100.
  await says(
    owner,
    `/person/${mum}`,
    '£111 planned · £90 spent',
    '£18 refunded · £72 net spent',
    '£83 over budget',
  )
  await says(owner, `/birthdays/person/${tom}`, '£135 planned · £75 spent', '£15 over £120 budget')
  await says(await open(browser, 'ben'), '/christmas', ...christmas)
  const helper = await open(browser, 'mia')
  // Without sentences this only opens the page; the totals are then looked up in their own region.
  await says(helper, `/shared-plan/${id}/christmas/current`)
  const totals = helper.getByRole('region', { name: 'Plan totals' })
  await expect(totals).toContainText('£143')
  await expect(totals).toContainText('£112')
  await server.end()
})
