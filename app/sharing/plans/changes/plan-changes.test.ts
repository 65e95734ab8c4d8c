/*
 * Tests what somebody is told when they look at a shared plan again. Each test has a device of its
 * own, whose look records the plan as seen and returns the messages about what differs from the
 * look before. The order of calls therefore matters: the first look only sets a base, and a later
 * one is compared with the one just before it. A look without an expect is there to store such a
 * base.
 */
import { expect, test } from 'vitest'
import type { GiftResponsibility, ResponsibilityTaskKind, SharedPlanResponsibilities } from '../gift-tasks'
import type { SharedPlanGift, SharedPlanSnapshot } from '../shared-plan'
import { dateSignature, giftAwarenessKey } from './awareness-snapshot'
import { awarenessStorageKey, recordAwarenessSnapshot } from './record-awareness'

type Changes = Partial<SharedPlanGift>

/**
 * The gift that tests start from. They spread it and change single fields, so another default here
 * can alter the messages expected in many of them.
 */
const jug: SharedPlanGift = {
  id: 'jug',
  name: 'Flower jug',
  image: null,
  recipientNames: ['Grandma'],
  recipientIds: ['grandma'],
  giftType: null,
  retailerName: null,
  retailerUrl: null,
  status: 'need_to_get',
  plannedPrice: 28,
  actualPrice: null,
  quantity: 1,
  canSeeFinancials: true,
  wrapped: false,
  noWrappingNeeded: false,
  ordered: false,
  delivered: false,
  storageLocation: null,
  returnBy: null,
  returnResolved: false,
  isOnlyToReturn: false,
}

/**
 * The overrides come last, so a test can replace any field, such as the permission level.
 */
const plan = (gifts: SharedPlanGift[], about: Partial<SharedPlanSnapshot> = {}): SharedPlanSnapshot => ({
  householdId: 'household',
  planKind: 'birthdays',
  scopeId: null,
  title: 'Grandma’s 80th',
  permissionLevel: 'shop_together',
  plannedTotal: null,
  actualTotal: null,
  gifts,
  ...about,
})

/**
 * One task of the jug, held by one person, in a map by gift id and then by kind. The person's id
 * doubles as the label, which is how Mia gets into the messages.
 */
const held = (taskKind: ResponsibilityTaskKind, by: string, about: Partial<GiftResponsibility> = {}) =>
  new Map([
    [
      jug.id,
      {
        [taskKind]: {
          itemId: jug.id,
          taskKind,
          isMine: false,
          assigneeUserId: by,
          assigneeLabel: by,
          canRelease: false,
          canReassign: false,
          needsHelp: false,
          returnStage: null,
          assignedAt: '',
          updatedAt: '',
          ...about,
        },
      },
    ],
  ])

/**
 * Says that nobody has a task, so after a look with a held one it is told as a task dropped.
 */
const noTasks: SharedPlanResponsibilities = new Map()

function device() {
  const kept = new Map<string, string>()
  // Works like storage but in memory: a missing name reads as null, and write answers true because
  // Map.set returns the map.
  const storage = {
    read: (name: string) => kept.get(name) ?? null,
    write: (name: string, text: string) => !!kept.set(name, text),
  }
  return {
    kept,
    // The user is the same each time, so looks at the same plan share one kept entry. The default
    // for responsibilities replaces only undefined; a null passed on purpose stays null.
    look: (
      snapshot: SharedPlanSnapshot,
      responsibilities: SharedPlanResponsibilities | null = noTasks,
      context: { occasionDate?: string | null; collaborationSignature?: string } = {},
    ) =>
      recordAwarenessSnapshot({ userId: 'ben', snapshot, responsibilities, context }, storage).map(
        ({ message }) => message,
      ),
  }
}

test('a first look and one at an unchanged plan tell nothing', () => {
  const { look } = device()
  const both = plan([{ ...jug, recipientIds: ['a', 'b'] }])
  expect(look(both)).toEqual([])
  // Recipient ids are sorted before hashing and the photo isn't hashed, so neither counts as a
  // change.
  expect(look(plan([{ ...jug, recipientIds: ['b', 'a'], image: 'https://shop.example/new' }]))).toEqual([])
})

// Each row has a name, the gift before, the gift after and the messages. In the first row the
// price paid changes too, and in the second the quantity, yet no message about details is expected
// beside the weightier ones.
test.each<[string, Changes, Changes, string[]]>([
  [
    'bought and wrapped',
    {},
    { status: 'bought', wrapped: true, actualPrice: 30 },
    ['Flower jug for Grandma is now bought.', 'Flower jug for Grandma is now wrapped.'],
  ],
  [
    'accepted',
    { status: 'inspiration' },
    { quantity: 2 },
    ['Flower jug for Grandma was accepted into the plan.'],
  ],
  ['renamed', {}, { name: 'Tall jug' }, ['Tall jug for Grandma details changed.']],
  [
    'brought back',
    { status: 'bought' },
    { status: 'bought', returnResolved: true },
    ['Flower jug for Grandma return is resolved.'],
  ],
])('a gift that was %s', (_name, before, after, told) => {
  const { look } = device()
  look(plan([{ ...jug, ...before }]))
  expect(look(plan([{ ...jug, ...after }]))).toEqual(told)
})

test('new gifts are told as what they are, and of many changes the weightiest five', () => {
  const { look } = device()
  look(plan([jug]))
  // Without recipients the message names the gift alone, with no "for".
  const idea = { ...jug, id: 'idea', name: 'Kite', status: 'inspiration' as const, recipientNames: [] }
  expect(look(plan([jug, idea]))).toEqual(['Kite was added as an idea.'])
  const more = ['a', 'b', 'c', 'd', 'e'].map((id) => ({ ...jug, id, name: id }))
  // Six things differ from the last look: the jug is bought and five gifts are new. Five messages
  // therefore mean that one was left out, and the purchase has to come first.
  const told = look(plan([{ ...jug, status: 'bought' }, idea, ...more]))
  expect(told).toHaveLength(5)
  expect(told[0]).toBe('Flower jug for Grandma is now bought.')
})

test('tasks are told by who has them now', () => {
  const { look } = device()
  const bought = plan([{ ...jug, status: 'bought' }])
  look(bought)
  expect(look(bought, held('wrapping', 'Mia'))).toEqual([
    'Wrapping for Flower jug for Grandma is now assigned to Mia.',
  ])
  expect(look(bought, held('wrapping', 'Mia', { needsHelp: true }))).toEqual([
    'Wrapping for Flower jug for Grandma now needs help.',
  ])
  expect(look(bought)).toEqual(['Wrapping for Flower jug for Grandma is no longer assigned.'])
  // Stores the stage returned, so that the next look differs in the stage alone.
  look(bought, held('return_refund', 'Mia', { returnStage: 'returned' }))
  expect(look(bought, held('return_refund', 'Mia', { returnStage: 'refund_pending' }))).toEqual([
    'Flower jug for Grandma return is now Refund pending.',
  ])
  // The return task is gone here as well, but only the resolved return is told, not that nobody
  // has the task.
  const resolved = plan([{ ...jug, status: 'bought', returnResolved: true }])
  expect(look(resolved)).toEqual(['Flower jug for Grandma return is resolved.'])
})

test('who may only look now is told so, and not that others dropped their tasks', () => {
  const { look } = device()
  // The next look differs in access, storage place and tasks, and only the access is to be told.
  look(plan([{ ...jug, storageLocation: 'Loft' }]), held('shopping', 'Mia'))
  expect(look(plan([jug], { permissionLevel: 'view' }), null)).toEqual(['Your access is now View.'])
})

test('the date and the people with access', () => {
  const { look } = device()
  look(plan([]))
  // The first look had neither a date nor a signature. A signature that appears for the first time
  // isn't told; only the change from 'one' to 'two' further down is.
  const context = { occasionDate: '2026-12-05', collaborationSignature: 'one' }
  expect(look(plan([]), noTasks, context)).toEqual(['The occasion date is now 5 Dec 2026.'])
  expect(look(plan([]), noTasks, { collaborationSignature: 'two' })).toEqual([
    'The occasion date was removed.',
    'Who has access to this plan changed.',
  ])
})

test('what is kept stays readable for later versions, and anything else is replaced', () => {
  // Fixed results guard the hashing: if it came out differently, records already on devices would
  // no longer match the same gifts and dates.
  expect(giftAwarenessKey('abc')).toBe('gexnj3')
  expect(dateSignature(null)).toBe('x0xxgk')
  const { kept, look } = device()
  const [name, snapshot] = [awarenessStorageKey('ben', plan([])), plan([jug])]
  // Broken JSON, a wrong shape and another version each count as no earlier look: nothing is told,
  // and a version 1 record takes the place of the text.
  for (const text of ['no JSON', '[]', '{"version":2}']) {
    kept.set(name, text)
    expect(look(snapshot)).toEqual([])
    expect(JSON.parse(kept.get(name) ?? '')).toMatchObject({ version: 1, gifts: [{ status: 'need_to_get' }] })
  }
  // Neither the gift's id and name nor the recipient or user may be readable in what is kept.
  expect(kept.get(name)).not.toMatch(/jug|Grandma|ben/)
})
