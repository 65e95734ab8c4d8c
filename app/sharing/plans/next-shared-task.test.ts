/*
 * Checks which task is put first when several compete, and how a return's date is worded. Small
 * builders make gifts and a task map, and a fixed today keeps the day counts from moving. Each row
 * goes through chooseNextSharedTask or returnDeadlineText. The rows follow the order of
 * precedence: pressing return, shopping, wrapping, then a return with time left.
 */
import { expect, test } from 'vitest'
import type { GiftResponsibility, ResponsibilityTaskKind } from './gift-tasks'
import { chooseNextSharedTask, returnDeadlineText } from './next-shared-task'

/**
 * Months count from 0 in this constructor, so 11 is December: 10 December 2026, 9:00 local time.
 * The return dates below are measured from this day.
 */
const today = new Date(2026, 11, 10, 9)
/**
 * Defaults describe a gift still to buy, with no price and no return date; about is spread last,
 * so it overrides them.
 */
const gift = (id: string, about = {}) => ({
  ...{ id, name: id, status: 'need_to_get' as const, plannedPrice: null, quantity: 1 },
  ...{ wrapped: false, noWrappingNeeded: false, returnBy: null },
  ...about,
})
const bought = { status: 'bought' as const }

/** The tasks in these words: "Lamp shopping". Those of others end with a star. */
const tasks = (...said: string[]) =>
  new Map(
    said.map((words) => {
      // A missing third word leaves whose undefined, which makes the task the caller's own.
      const [itemId = '', taskKind = '', whose] = words.split(' ')
      const task = { itemId, taskKind, isMine: whose !== '*', returnStage: null } as GiftResponsibility
      // One entry per item: a second phrase for the same item would replace the first in the Map.
      return [itemId, { [taskKind as ResponsibilityTaskKind]: task }]
    }),
  )

const late = gift('Late', { ...bought, returnBy: '2026-12-07' })
/**
 * 17 December is 7 days away, the last day that still counts as urgent. Later, at 8 days, falls
 * just outside.
 */
const soon = gift('Soon', { ...bought, returnBy: '2026-12-17' })
const later = gift('Later', { ...bought, returnBy: '2026-12-18' })
const lamp = gift('Lamp', { plannedPrice: 12 })
/**
 * The unit price of 8 is below the lamp's 12, but two pairs come to 16, so the lamp is expected as
 * the cheapest.
 */
const socks = gift('Socks', { plannedPrice: 8, quantity: 2 })
const book = gift('Book', bought)

// toMatchObject compares just the fields a row names, so rows can leave out wording they don't
// care about.
test.each([
  [
    'the most urgent return',
    [soon, late, lamp],
    tasks('Soon return_refund', 'Late return_refund', 'Lamp shopping'),
    { itemId: 'Late', title: 'Mark returned', detail: 'Late · The return date passed 3 days ago.' },
  ],
  [
    'the cheapest gift to buy, before a return that can wait',
    [later, socks, lamp],
    tasks('Later return_refund', 'Socks shopping', 'Lamp shopping'),
    {
      itemId: 'Lamp',
      title: 'Tick one gift off for £20 or less',
      detail: 'Lamp · Start with one of the lowest-priced gifts on your list.',
    },
  ],
  [
    'any gift to buy, when no price is known',
    [gift('Tea')],
    tasks('Tea shopping'),
    { itemId: 'Tea', title: 'Choose one gift to buy next' },
  ],
  [
    'what is to wrap, but nothing that needs none',
    [gift('Card', { ...bought, noWrappingNeeded: true }), book],
    tasks('Card wrapping', 'Book wrapping'),
    { title: 'Wrap Book', detail: 'This wrapping task is assigned to you.' },
  ],
  ['the return that can wait', [later], tasks('Later return_refund'), { kind: 'return_refund' }],
])('first comes %s', (_what, gifts, mine, next) =>
  expect(chooseNextSharedTask(gifts, mine, today)).toMatchObject(next),
)

test('what others do is nobody else’s next task', () => {
  expect(
    chooseNextSharedTask([late, lamp], tasks('Late return_refund *', 'Lamp shopping *'), today),
  ).toBeNull()
  // Without a task map nothing counts as mine, even though the lamp is still to buy.
  expect(chooseNextSharedTask([lamp], null, today)).toBeNull()
})

test.each([
  ['needed', null, 'This return is assigned to you.'],
  ['returned', 'soon', 'Keep this return moving.'],
  ['needed', '2026-12-09', 'The return date passed 1 day ago.'],
  ['needed', '2026-12-10', 'The return date is today.'],
  ['needed', '2026-12-11', 'The return date is tomorrow.'],
  ['needed', '2026-12-13', 'The return date is in 3 days.'],
] as const)('a return at the stage %s by %s: %s', (stage, returnBy, text) =>
  expect(returnDeadlineText(stage, returnBy, today)).toBe(text),
)
