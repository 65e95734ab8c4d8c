/*
 * Checks that a gift's money comes out the same wherever it is summed: in the budget summary of
 * each planner, in the plan shared with a helper and, after the rollover, in the archive. Each row
 * of the table is one gift with its expected planned, spent and refunded sums, where a sum left
 * out counts as 0. The last test follows one coat across the rollover instead, from the helper's
 * side. The server functions are called directly and find their service on globalThis, where it
 * has to be before a test starts.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type BudgetGift, summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { archive, archives, show } from '~/app/sharing/plans/shared-plans.server'
import { readSettings } from '~/server/settings'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

// No request is being handled when a test calls a server function directly, so getRequest hands
// out a bare one. Vitest moves this call above the imports, so it also holds for the modules they
// load.
vi.mock('@tanstack/react-start/server', () => ({ getRequest: () => new Request('http://localhost:3000/') }))

beforeAll(() => {
  // This stores the promise, and the hook doesn't wait for it: a database that fails to open shows
  // up where the promise is awaited.
  globalThis.toveraService = testDatabase().then((database) => ({ settings: readSettings({}), database }))
})
afterAll(() => {
  globalThis.toveraService = undefined
})

const bought = { status: 'bought' }

// What everybody reads of a gift, while it is planned and once its Christmas is over.
test.each<[string, object, { planned?: number; spent?: number; refunded?: number }]>([
  ['an idea', { status: 'inspiration', price: 900 }, {}],
  ['two to buy', { status: 'need_to_get', price: 12.5, quantity: 2 }, { planned: 25 }],
  ['one to buy without a price', { status: 'need_to_get' }, {}],
  ['one bought for less', { ...bought, price: 20, actual_price: 18.99 }, { spent: 18.99 }],
  ['two bought at the planned price', { ...bought, price: 20, quantity: 2 }, { spent: 40 }],
  ['one that cost nothing', { ...bought, price: 20, actual_price: 0 }, {}],
  ['one bought without a price', bought, {}],
  ['what somebody else bought', { ...bought, price: 20, purchased_by_other: true }, {}],
  [
    'a refund',
    { ...bought, price: 20, actual_price: 18, return_resolved: true },
    { spent: 18, refunded: 18 },
  ],
  [
    'a refund by its stage',
    { ...bought, price: 5, tags: ['return_stage:refunded'] },
    { spent: 5, refunded: 5 },
  ],
])('%s counts the same on every page', async (_what, gift, { planned = 0, spent = 0, refunded = 0 }) => {
  const home = await household()
  const { id, anna, ben, mum, dad } = home
  // The active year becomes that of the gift added next, which makes it a gift of the current
  // Christmas until the rollover.
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2099 where household_id = $1', [id]),
  )
  // One gift for two people, both of them shared with the helper: two bought at 20 must stay 40,
  // not become 80 by counting once per person.
  await anna.adds({ occasion_year: 2099, ...gift }, [mum, dad])
  const helper = { userId: (await shareChristmas(home, { room_ids: [mum, dad], permission_level: 2 })).id }
  const netSpent = spent - refunded
  for (const planner of [anna, ben]) {
    const gifts = (await planner.gifts()) as unknown as BudgetGift[]
    expect(summariseRecipientBudget(gifts, null)).toMatchObject({ planned, spent, refunded, netSpent })
  }
  // The shared plan shows what is left after refunds: 18 spent and 18 refunded give 0 here, while
  // the planners' summary still reports both.
  const totals = { plannedTotal: planned, actualTotal: netSpent }
  const christmas = { householdId: id, planKind: 'christmas', scopeId: null } as const
  expect(await show(christmas, helper)).toMatchObject({ snapshot: totals })

  // Ends the Christmas checked so far. From here on the same figures must come from the archive,
  // so the checks of the running plan have to stay above.
  await anna.calls('rollover_christmas', { _household_id: id, _next_year: 2100, _keep_budgets: true })
  const [review] = await anna.calls<object[]>('list_archive_summaries', { _household_id: id })
  expect(review).toMatchObject({ purchased: spent, refunded, netSpent })
  const [ended] = await archives(id, helper)
  expect(await archive(id, ended?.archiveKey ?? '', helper)).toMatchObject({ snapshot: totals })
})

test('what a helper takes back after its Christmas costs the next one nothing', async () => {
  const home = await household()
  const { id, anna, mum } = home
  const [settings] = await asOwner((query) =>
    query<{ year: number }>('select active_year as year from christmas_settings where household_id = $1', [
      id,
    ]),
  )
  const year = settings?.year ?? 0
  const helper = await shareChristmas(home, { room_ids: [mum], permission_level: 2 })
  const coat = await anna.adds(
    { ...bought, name: 'Coat', actual_price: 80, return_by: '2099-01-10', occasion_year: year },
    [mum],
  )
  // The helper takes on the coat's refund while its Christmas is still running, which is what the
  // last check relies on.
  await helper.does((query) =>
    query('select api.set_gift_task_responsibility($1, $2, $3, false)', [
      coat.id,
      'return_refund',
      helper.id,
    ]),
  )
  const christmas = { householdId: id, planKind: 'christmas', scopeId: null } as const
  const shown = () => show(christmas, { userId: helper.id })
  expect(await shown()).toMatchObject({ snapshot: { actualTotal: 80 } })
  await anna.calls('rollover_christmas', { _household_id: id, _next_year: year + 1, _keep_budgets: true })
  // The coat of the ended year is still listed for the helper, but its 80 no longer counts.
  expect(await shown()).toMatchObject({ snapshot: { actualTotal: 0, gifts: [{ name: 'Coat' }] } })
})
