import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import type { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>

/** A Christmas with a gift for Mum and one for Dad, shared at every level, and with Dad himself. */
async function sharedChristmas() {
  const home = await household()
  const { id, anna, mum, dad } = home
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2026 where household_id = $1', [id]),
  )
  const add = (name: string, person: string) =>
    anna.adds({ name, price: 20, occasion_year: 2026, status: 'need_to_get' }, [person])
  const join = (permission_level: number, blind?: string) =>
    shareChristmas(home, { room_ids: [mum, dad], permission_level, themselves: blind })
  return {
    ...home,
    scarf: await add('Scarf', mum),
    pipe: await add('Pipe', dad),
    viewer: await join(1),
    aunt: await join(2),
    uncle: await join(3),
    cousin: await join(4),
    father: await join(3, dad),
    plan: { _household_id: id, _plan_kind: 'christmas', _scope_id: null },
  }
}

async function calls<Answer>(person: Person, procedure: string, named: object) {
  const given = Object.keys(named).map((name, place) => `${name} => $${place + 1}`)
  const [row] = await person.does((query) =>
    query<{ answer: Answer }>(`select api.${procedure}(${given}) as answer`, Object.values(named)),
  )
  return (row ?? expect.fail()).answer
}

const outcomes = async (attempts: Promise<unknown>[]) =>
  (await Promise.allSettled(attempts)).map((attempt) =>
    attempt.status === 'fulfilled' ? 'done' : attempt.reason.message,
  )

const tea = { _name: ' Tea ', _price: 5, _retailer_name: null, _retailer_url: 'https://shop.example/tea' }

test('a suggestion counts only when an editor accepts it, and then once', async () => {
  const { anna, ben, aunt, uncle, cousin, father, viewer, mum, dad, plan } = await sharedChristmas()
  const suggests = (person: Person, room: string, id: string = randomUUID()) =>
    calls<string>(person, 'submit_plan_gift_suggestion', { ...plan, ...tea, _room_id: room, _new_id: id })
  const waiting = async (person: Person) =>
    (await calls<{ suggestions: { id: string }[] }>(person, 'get_plan_gift_suggestions', plan)).suggestions
  const id = await suggests(aunt, dad)
  // Sent again, as the answer got lost.
  await suggests(aunt, dad, id)
  await suggests(uncle, mum)
  await expect(suggests(viewer, mum)).rejects.toThrow("can't do this")
  await expect(suggests(father, dad)).rejects.toThrow('not in the shared plan')
  const seen = await Promise.all([anna, uncle, aunt, father, viewer].map(waiting))
  expect(seen.map((suggestions) => suggestions.length)).toEqual([2, 2, 1, 1, 0])
  expect(seen[0]?.[0]).toMatchObject({ name: 'Tea', recipient_name: 'Dad', suggested_by_label: aunt.id })
  const opens = { _last_household_id: plan._household_id }
  expect(await calls(anna, 'open_planning', opens)).toMatchObject({ suggestions_wait: true })
  expect(await calls(ben, 'open_planning', opens)).toMatchObject({ suggestions_wait: false })

  const accepts = (person: Person) =>
    calls(person, 'review_plan_gift_suggestion', { _suggestion_id: id, _decision: 'accept' })
  const done = 'This suggestion has been accepted or dismissed already.'
  expect(await outcomes([father, aunt].map(accepts))).toEqual([done, done])
  expect((await outcomes([uncle, cousin, anna].map(accepts))).sort()).toEqual([done, done, 'done'])
  expect(await anna.gifts()).toMatchObject([
    { name: 'Tea', status: 'need_to_get', price: '5', occasion: 'christmas', occasion_year: 2026 },
    { name: 'Pipe' },
    { name: 'Scarf' },
  ])
  expect(await waiting(anna)).toHaveLength(1)
})

test.each([
  ['christmas', { occasion: 'christmas', occasion_year: 2026, upcoming_occasion_id: null }],
  ['birthdays', { occasion: 'birthday', upcoming_occasion_id: null }],
  ['occasion', { occasion: 'custom' }],
])('a gift added to the shared %s is one of its gifts', async (kind, where) => {
  const { id, anna, mum, plan } = await sharedChristmas()
  const [party] = await asOwner(async (query) => {
    await query('update rooms set birthday_day = 1, birthday_month = 6 where id = $1', [mum])
    return query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name) values ($1, 'Party') returning id`,
      [id],
    )
  })
  const address = { ...plan, _plan_kind: kind, _scope_id: kind === 'occasion' ? party?.id : null }
  const gift = { ...address, ...tea, _room_id: mum, _quantity: 2, _new_id: randomUUID() }
  await calls(anna, 'add_shared_plan_gift', gift)
  await calls(anna, 'add_shared_plan_gift', gift)
  const [added, ...others] = await anna.gifts()
  expect(added).toMatchObject({ name: 'Tea', quantity: 2, ...where })
  expect(others).toHaveLength(2)
  const [shown] = await anna.does((query) =>
    query<{ plan: { gifts: { name: string }[] } }>('select access.shared_plan($1, $2, $3) as plan', [
      id,
      kind,
      address._scope_id,
    ]),
  )
  expect(shown?.plan.gifts.map(({ name }) => name)).toContain('Tea')
})

test('in a plan of birthdays nobody is offered whose birthday is unknown', async () => {
  const { id, anna, mum } = await household()
  const plan = { _household_id: id, _plan_kind: 'birthdays', _scope_id: null }
  const offered = () => calls<object[]>(anna, 'list_plan_collaboration_recipients', plan)
  expect(await offered()).toEqual([])
  await asOwner((query) =>
    query('update rooms set birthday_day = 1, birthday_month = 6 where id = $1', [mum]),
  )
  expect(await offered()).toMatchObject([{ display_name: 'Mum' }])
})

test('an occasion that is over stays unknown to those it was never shared with', async () => {
  const { id, anna, viewer } = await sharedChristmas()
  const [party] = await asOwner((query) =>
    query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name, archived_at) values ($1, 'Party', now()) returning id`,
      [id],
    ),
  )
  const asks = (person: Person) =>
    calls(person, 'get_plan_collaboration_context', {
      _household_id: id,
      _plan_kind: 'occasion',
      _scope_id: party?.id,
    })
  expect(await asks(anna)).toMatchObject({ permission_level: 'view', is_owner: true })
  expect(await asks(viewer)).toBeNull()
})

test('of two editors of a gift one changes it, and the other is told', async () => {
  const { anna, aunt, uncle, cousin, father, pipe } = await sharedChristmas()
  const gift = { _item_id: pipe.id }
  const revision = await calls<string>(uncle, 'get_shared_plan_gift_revision', gift)
  const edit = (person: Person, name: string, _expected_updated_at = revision) =>
    calls(person, 'edit_shared_plan_gift', {
      ...gift,
      _expected_updated_at,
      ...tea,
      _quantity: 1,
      _name: name,
    })
  const gone = 'This gift is not in the shared plan any more.'
  const notAllowed = "You can't do this in the shared plan any more."
  expect(await outcomes([edit(father, 'Tie'), edit(aunt, 'Tie')])).toEqual([gone, notAllowed])
  expect((await outcomes([edit(uncle, 'Hat'), edit(cousin, 'Cap')])).sort()).toEqual([
    'This gift changed while you were editing it. Reload the latest version and try again.',
    'done',
  ])
  // Sent again by whoever was first, it has been done.
  const { name } = await anna.sees(pipe.id)
  await edit(uncle, String(name))
  await expect(edit(uncle, 'javascript', 'infinity')).rejects.toThrow('changed while you were editing')

  const removes = (_expected_updated_at: string) =>
    calls(cousin, 'delete_shared_plan_gift', { ...gift, _expected_updated_at })
  await expect(removes(revision)).rejects.toThrow('changed while you were editing')
  const latest = await calls<string>(uncle, 'get_shared_plan_gift_revision', gift)
  expect([await removes(latest), await removes(latest)]).toEqual([true, false])
})

test('only editors say that a gift is no longer to buy, and only of the gift they saw', async () => {
  const { anna, aunt, uncle, viewer, father, scarf, pipe } = await sharedChristmas()
  const seen = await calls<string>(uncle, 'get_shared_plan_gift_revision', { _item_id: pipe.id })
  const moves = (person: Person, _status = 'inspiration') =>
    calls(person, 'correct_shared_plan_gift_status', {
      _item_id: pipe.id,
      _expected_updated_at: seen,
      _status,
    })
  const notAllowed = "You can't do this in the shared plan any more."
  const gone = 'This gift is not in the shared plan any more.'
  // The aunt shops along, also for this gift.
  await calls(aunt, 'set_shopping_responsibility', { _item_id: pipe.id, _assignee_user_id: aunt.id })
  expect(await outcomes([moves(viewer), moves(aunt), moves(father)])).toEqual([notAllowed, notAllowed, gone])
  await expect(calls(aunt, 'get_shared_plan_gift_revision', { _item_id: scarf.id })).rejects.toThrow(
    "can't do this",
  )
  expect(await anna.sees(pipe.id)).toMatchObject({ status: 'need_to_get' })

  await moves(uncle)
  // Somebody else wants the same, and then something else.
  await moves(uncle)
  await expect(moves(uncle, 'need_to_get')).rejects.toThrow('changed while you were editing')
  expect(await anna.sees(pipe.id)).toMatchObject({ status: 'inspiration' })
})

test('nobody is offered as a helper for their own surprise', async () => {
  const { anna, aunt, uncle, father, scarf, pipe, plan } = await sharedChristmas()
  type Helper = { user_id: string; hidden_gift_ids: string[] }
  const hiddenFrom = async (helper: Person, asker: Person) => {
    const helpers = await calls<Helper[]>(asker, 'list_plan_responsibility_people', plan)
    return helpers.find(({ user_id }) => user_id === helper.id)?.hidden_gift_ids
  }
  for (const asker of [anna, uncle]) {
    expect(await hiddenFrom(father, asker)).toEqual([pipe.id])
    expect(await hiddenFrom(aunt, asker)).toEqual([])
  }
  expect(await hiddenFrom(father, father)).toEqual([])
  // Whoever only shops along is told no more than they need to hand on what they took.
  const takes = (gift: string) =>
    calls(aunt, 'set_shopping_responsibility', { _item_id: gift, _assignee_user_id: aunt.id })
  await takes(scarf.id)
  expect(await hiddenFrom(father, aunt)).toEqual([])
  await takes(pipe.id)
  expect(await hiddenFrom(father, aunt)).toEqual([pipe.id])
})

test.each([
  { _name: ' ' },
  { _name: 'x'.repeat(501) },
  { _price: -1 },
  { _quantity: 0 },
  { _retailer_url: 'javascript:alert(1)' },
  { _retailer_url: 'https://me:secret@shop.example' },
])('no gift is stored with %o', async (typed) => {
  const { uncle, mum, plan } = await sharedChristmas()
  const gift = { ...plan, ...tea, _room_id: mum, _quantity: 1, ...typed }
  await expect(calls(uncle, 'add_shared_plan_gift', gift)).rejects.toThrow('A gift needs')
})

test('a gift is bought, wrapped and sent back by those who took that on, once', async () => {
  const { id, anna, aunt, uncle, cousin, father, viewer, pipe } = await sharedChristmas()
  const gift = { _item_id: pipe.id }
  const buys = (person: Person, price = 18) =>
    calls(person, 'complete_collaborative_purchase', {
      ...gift,
      _actual_price: price,
      _ordered: true,
      _storage_location: 'Attic',
      _return_by: '2027-01-20',
    })
  const takes = (person: Person, kind = 'shopping', options = {}) =>
    calls(person, 'set_gift_task_responsibility', {
      ...gift,
      _task_kind: kind,
      _assignee_user_id: person.id,
      _needs_help: false,
      ...options,
    })
  const taken = 'This task is assigned to someone else.'
  const gone = 'This gift is no longer there to buy.'
  const notAllowed = "You can't do this in the shared plan any more."
  expect(await outcomes([viewer, father].map((person) => buys(person)))).toEqual([notAllowed, gone])
  expect(await outcomes([buys(aunt)])).toEqual([taken])
  // An editor could take it from her, and so says that they only want it if it is free.
  await takes(aunt)
  expect(await outcomes([takes(uncle, 'shopping', { _only_if_free: true }), buys(uncle)])).toEqual([
    taken,
    taken,
  ])
  expect(await outcomes([takes(uncle, 'shopping', { _needs_help: true })])).toEqual([
    'This task has changed since you last looked. Look again, then ask for help.',
  ])
  await buys(aunt)
  await buys(aunt)
  expect(await outcomes([buys(cousin), buys(aunt, 1)])).toEqual([gone, gone])
  expect(await anna.sees(pipe.id)).toMatchObject({
    ...{ status: 'bought', price: '20', actual_price: '18', purchased_by_other: false, ordered: true },
    ...{ storage_location: 'Attic', occasion_year: 2026 },
  })
  const bought = (person: Person) =>
    calls<{ purchases: object[] }>(person, 'get_gift_purchase_attribution', { _household_id: id })
  expect((await bought(uncle)).purchases).toMatchObject([{ item_id: pipe.id, bought_by_label: aunt.id }])
  expect([await bought(father), await bought(viewer)]).toEqual([{ purchases: [] }, { purchases: [] }])
  // Whoever plans here learns that it may be with somebody else.
  const elsewhere = [anna, uncle, father, viewer].map((person) => calls(person, 'get_buyer_elsewhere', gift))
  expect(await Promise.all(elsewhere)).toEqual([aunt.id, aunt.id, null, null])

  const wraps = (person: Person) => calls(person, 'complete_wrapping_responsibility', gift)
  expect(await outcomes([wraps(aunt), wraps(father)])).toEqual([
    taken,
    'There is nothing left to do here for this gift.',
  ])
  await takes(aunt, 'wrapping')
  await wraps(aunt)
  await wraps(aunt)

  const stage = async () => {
    const answer = await calls<{ responsibilities: { return_stage: string }[] }>(
      uncle,
      'get_gift_task_responsibilities',
      { _household_id: id },
    )
    return answer.responsibilities.map((task) => task.return_stage)
  }
  const returns = (person: Person, _next_stage: string) =>
    calls(person, 'progress_return_responsibility', { ...gift, _next_stage })
  await expect(returns(uncle, 'returned')).rejects.toThrow('changed since')
  await takes(aunt, 'return_refund')
  await expect(returns(aunt, 'refunded')).rejects.toThrow('changed since')
  expect(await stage()).toEqual(['needed'])
  for (const next of ['returned', 'returned', 'refund_pending']) await returns(aunt, next)
  expect(await stage()).toEqual(['refund_pending'])
  await returns(uncle, 'refunded')
  expect(await stage()).toEqual([])
  expect(await anna.sees(pipe.id)).toMatchObject({ return_resolved: true, tags: ['return_stage:refunded'] })
})

test.runIf(inject('postgres'))(
  'all of this may happen at once, and nobody keeps a task in a plan they lost',
  async () => {
    const home = await sharedChristmas()
    const { id, anna, uncle, cousin, mum, dad, plan } = home
    const gone: unknown[] = []
    for (let round = 0; round < 25; round++) {
      const aunt = await shareChristmas(home, { room_ids: [mum, dad], permission_level: 2 })
      const gift = await anna.adds({ name: 'Tea', occasion_year: 2026, status: 'need_to_get' }, [mum, dad])
      const suggestion = await calls(uncle, 'submit_plan_gift_suggestion', { ...plan, ...tea, _room_id: mum })
      const takes = (person: Person) =>
        calls(person, 'set_shopping_responsibility', { _item_id: gift.id, _assignee_user_id: person.id })
      const accepts = (person: Person) =>
        calls(person, 'review_plan_gift_suggestion', { _suggestion_id: suggestion, _decision: 'accept' })
      const attempts = await Promise.allSettled([
        takes(aunt),
        accepts(cousin),
        asOwner((query) =>
          query('delete from shares where household_id = $1 and user_id = $2', [id, aunt.id]),
        ),
        calls(anna, 'set_shopping_responsibility', { _item_id: gift.id, _assignee_user_id: aunt.id }),
        accepts(uncle),
        anna.changes(gift, { name: 'Green tea' }, [dad, mum]),
        calls(uncle, 'complete_collaborative_purchase', {
          ...{
            _item_id: gift.id,
            _actual_price: 5,
            _ordered: false,
            _storage_location: null,
            _return_by: null,
          },
        }),
        asOwner((query) => query('select access.file_plans(array[$1::uuid], current_date)', [id])),
      ])
      for (const attempt of attempts) {
        if (attempt.status === 'rejected') expect(attempt.reason).toMatchObject({ code: 'P0001' })
      }
      gone.push(aunt.id)
    }
    const [left] = await asOwner((query) =>
      query(
        `select (select count(*)::int from item_responsibilities where assignee_user_id = any ($1)) as tasks,
         (select count(*)::int from items where name = 'Tea' and household_id = $2 and price = 5) as accepted`,
        [gone, id],
      ),
    )
    expect(left).toEqual({ tasks: 0, accepted: 25 })
  },
)
