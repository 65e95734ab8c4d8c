/*
 * Follows plans past their end: a Christmas, birthdays and occasions without a date.
 * `finish_plans` is given the moment to work at, so the tests can replay days of 2024 and 2025
 * whatever today is. Gifts are backdated to before or after the end of their plan, then a rollover
 * or such a run closes it, and the tests read two things: the reviews, with counts and sums for
 * each planner, and the unbought gifts that wait for a decision. The last tests set the clock back
 * and run several servers at once.
 */
import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { asOwner, type Gift, household, type Planner, recipients } from '~/tests/household'

/**
 * What waits for a decision, and the plans to which it could be moved.
 */
interface Sorting {
  items: { itemId: string; name: string; sourceLabel: string; suggestedTarget: Target | null }[]
  targets: Target[]
}
/**
 * The id is a year as text for a Christmas, and the occasion's own id otherwise.
 */
interface Target {
  kind: string
  id: string
  label: string
}
type Review = Record<string, number | string>

/**
 * Does the regular work as if it were this moment.
 */
const finishPlans = (moment: string) => asOwner((query) => query('select access.finish_plans($1)', [moment]))

/** Anna's household with what can be asked and done about its finished plans. Its Christmas is that of 2024. */
async function planning() {
  const home = await household()
  const { id, anna, mum, dad } = home
  await asOwner(async (query) => {
    await query('update christmas_settings set active_year = 2024 where household_id = $1', [id])
    // One update for both: Mum's birthday is on 10 July and Dad's on 10 October.
    await query(
      `update rooms set birthday_day = 10, birthday_month = case id when $1 then 7 else 10 end where id in ($1, $2)`,
      [mum, dad],
    )
  })
  const about = { _household_id: id }
  const sorting = (planner: Planner) => planner.calls<Sorting>('list_needs_sorting', about)
  return {
    ...home,
    /** Adds a gift on this day. */
    planned: async (day: string, values: Parameters<Planner['adds']>[0], people: string[], by = anna) => {
      // Read again after the date was changed, so that later changes start from the gift as it is
      // now.
      const gift = await by.adds(values, people)
      await asOwner((query) => query('update items set created_at = $2 where id = $1', [gift.id, day]))
      return by.sees(gift.id)
    },
    reviews: (planner: Planner) => planner.calls<Review[]>('list_archive_summaries', about),
    sorting,
    /** What waits, where it comes from and where it would go. */
    waiting: async (planner: Planner) =>
      (await sorting(planner)).items.map(({ name, sourceLabel, suggestedTarget }) =>
        [name, sourceLabel, suggestedTarget?.label].join(' > '),
      ),
    // The target is needed only for moving to another occasion. Without one, undefined is passed
    // on.
    sorts: (planner: Planner, gift: Gift, action: string, target?: Partial<Target>) =>
      planner.calls('resolve_needs_sorting', {
        ...about,
        _item_id: gift.id,
        _action: action,
        _target: target && JSON.stringify(target),
      }),
    startsChristmas: (year: number, planner = anna) =>
      planner.calls('rollover_christmas', { ...about, _next_year: year, _keep_budgets: true }),
  }
}

test('a Christmas is reviewed by everybody as far as they see it, and follows what happens in January', async () => {
  const { anna, ben, cleo, mum, dad, ...plan } = await planning()
  const bought = { occasion_year: 2024, status: 'bought' }
  const add = (values: Parameters<Planner['adds']>[0], people: string[], by = anna) =>
    plan.planned('2024-11-01', values, people, by)
  // Two scarves at 12.50 cost 25. The next gift has no actual price, so its price of 9 counts.
  const scarf = await add({ ...bought, actual_price: 12.5, quantity: 2 }, [mum])
  await add({ ...bought, price: 9 }, [mum])
  await add({ ...bought, actual_price: 99, purchased_by_other: true }, [mum])
  await add({ ...bought, actual_price: 80 }, [mum, dad])
  await add({ ...bought, actual_price: 500, private: true }, [mum], ben)
  const pan = await add({ occasion_year: 2024, status: 'need_to_get' }, [mum])
  await add({ ...bought, is_extra_expense: true, actual_price: 7 }, [])
  await plan.planned('2024-11-01', { ...bought, occasion_year: 2019, actual_price: 33 }, [mum])

  // On 27 December this Christmas isn't over yet, so there is nothing to review.
  await finishPlans('2024-12-27')
  expect(await plan.reviews(anna)).toEqual([])
  // Closing a Christmas must not alter the gifts themselves.
  const gifts = await anna.gifts()
  await plan.startsChristmas(2025)
  expect(await anna.gifts()).toEqual(gifts)
  // 25 + 9 + 80 make 114. The gift somebody else bought counts as bought but costs nothing. Ben's
  // private gift, the extra expense and the gift for 2019 are left out, and the pan is the one not
  // bought.
  const review = {
    id: expect.any(String),
    title: 'Christmas 2024',
    dateLabel: '2024-12-31',
    giftCount: 5,
    boughtCount: 4,
    purchased: 114,
    refunded: 0,
    netSpent: 114,
    trackedSaving: 0,
    unpricedBoughtCount: 0,
    notBoughtCount: 1,
    needsSortingCount: 1,
  }
  expect(await plan.reviews(anna)).toEqual([review])
  // Ben also sees his private gift for 500. Cleo misses the one for 80, which is for Dad too.
  expect(await plan.reviews(ben)).toMatchObject([{ giftCount: 6, purchased: 614 }])
  expect(await plan.reviews(cleo)).toMatchObject([{ giftCount: 4, purchased: 34 }])

  await anna.changes(scarf, { return_resolved: true })
  // The refund takes 25 off and one from the bought gifts. The pan, bought after the end, no
  // longer waits but doesn't join the review's purchases.
  await anna.changes(pan, { status: 'bought', actual_price: 20 })
  await plan.planned('2025-01-03', { ...bought, actual_price: 5 }, [mum])
  const refunded = { ...review, boughtCount: 3, refunded: 25, netSpent: 89, needsSortingCount: 0 }
  expect(await plan.reviews(anna)).toEqual([refunded])
  // Two runs on one day and one on the next: the gift added in January comes in with the first,
  // 114 + 5 = 119, and isn't counted again.
  for (const day of ['2025-01-04T00:30Z', '2025-01-04T12:00Z', '2025-01-05T00:30Z']) {
    await finishPlans(day)
    expect(await plan.reviews(anna)).toEqual([
      { ...refunded, giftCount: 6, boughtCount: 4, purchased: 119, netSpent: 94 },
    ])
  }

  // With Dad deleted, the gift for him and Mum still counts for Anna. Cleo's five are her four and
  // the January gift, so his shared one stays hidden from her.
  await asOwner((query) => query('delete from rooms where id = $1', [dad]))
  expect(await plan.reviews(anna)).toMatchObject([{ giftCount: 6 }])
  expect(await plan.reviews(cleo)).toMatchObject([{ giftCount: 5 }])
})

test('however a gift comes into a plan that is over, it waits to be sorted at once', async () => {
  const { id, anna, mum, ...plan } = await planning()
  const party = randomUUID()
  await asOwner((query) =>
    query(`insert into upcoming_occasions (id, household_id, name) values ($1, $2, 'Party')`, [party, id]),
  )
  // In the order of the changes below, each of which brings one of them into a plan that is over.
  const names = ['Moved', 'Given at the party', 'For this Christmas']
  const moved = await plan.planned('2023-11-01', { name: names[0], occasion_year: 2024 }, [mum])
  await anna.adds({ name: names[1], occasion: 'custom', upcoming_occasion_id: party }, [mum])
  await plan.planned('2024-11-01', { name: names[2], occasion_year: 2024 }, [mum])
  // The gift moves to a past year, its occasion is archived, or its Christmas is succeeded by the
  // next.
  const happens = [
    () => anna.changes(moved, { occasion_year: 2023 }),
    () =>
      asOwner((query) => query('update upcoming_occasions set archived_at = now() where id = $1', [party])),
    () =>
      asOwner((query) =>
        query('update christmas_settings set active_year = 2025 where household_id = $1', [id]),
      ),
  ]
  const waiting = async () => (await plan.sorting(anna)).items.map(({ name }) => name).sort()
  // No run of `finish_plans` happens in between, so looking must be enough to find the gift.
  // Before each change only the earlier ones may be waiting.
  for (const [place, change] of happens.entries()) {
    expect(await waiting()).toEqual(names.slice(0, place).sort())
    // What changed shortly before somebody looked is looked at once more. Here that was long ago.
    await asOwner((query) => query(`update plans_filed set seen_at = now() + interval '5 minutes'`))
    await change()
  }
  expect(await waiting()).toEqual(names.toSorted())
})

test('the end of a plan ends its price watches, and tells whoever watched what that saved', async () => {
  const { anna, ben, mum, ...plan } = await planning()
  const add = (values: object) => plan.planned('2024-11-01', { occasion_year: 2024, ...values }, [mum])
  const scarf = await add({ status: 'bought', actual_price: 12.5, quantity: 2 })
  const pan = await add({ status: 'need_to_get' })
  // The shop is shared by all calls. Updating it on a conflict makes the insert return its id,
  // which doing nothing would not.
  const watch = (gifts: Gift[]) =>
    asOwner((query) =>
      query(
        `with shop as (
           insert into shops (id, name) values (1, 'Hollins & Wren') on conflict (id) do update set name = excluded.name
           returning id
         ), product as (
           insert into products (shop_id, code, title, page, page_key, price)
           select id, gen_random_uuid(), 'Anything', '', '', 15 from shop returning id
         )
         insert into price_watches (user_id, item_id, product_id, baseline_price)
         select $1, item, id, 15 from product cross join unnest($2::uuid[]) item`,
        [anna.id, gifts.map(({ id }) => id)],
      ),
    )
  const watched = () =>
    asOwner((query) => query('select item_id from price_watches where user_id = $1', [anna.id]))
  await watch([scarf, pan])
  await plan.startsChristmas(2025)
  // The pan was never bought and its watch is gone, while the scarf's stays.
  expect(await watched()).toEqual([{ item_id: scarf.id }])
  // Watched from 15 and bought at 12.50, two scarves saved 2 × 2.50 = 5. Ben had no watch, so he
  // is told 0.
  expect(await plan.reviews(anna)).toMatchObject([{ trackedSaving: 5 }])
  expect(await plan.reviews(ben)).toMatchObject([{ trackedSaving: 0 }])

  // In its next plan it is watched anew, and goes on being so.
  await plan.sorts(anna, pan, 'move_next_occurrence')
  await watch([pan])
  // The pan now belongs to Christmas 2025, which isn't over in March, so its new watch survives
  // beside the scarf's.
  await finishPlans('2025-03-01')
  expect(await watched()).toHaveLength(2)
})

test('what nobody bought waits until somebody decides, each gift once', async () => {
  const { anna, ben, cleo, mum, dad, ...plan } = await planning()
  // Each gift gets a day of its own in November, which gives the lists below a definite order.
  let day = 1
  const add = (name: string, people: string[]) =>
    plan.planned(`2024-11-0${day++}`, { name, occasion_year: 2024, status: 'need_to_get' }, people)
  const [pan, hat, golf, vase, lamp] = [
    await add('Pan', [mum]),
    await add('Hat', [mum]),
    await add('Golf', [dad]),
    await add('Vase', [mum]),
    await add('Lamp', [mum]),
  ]
  const party = await asOwner((query) =>
    query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name) values ($1, 'Party') returning id`,
      [pan.household_id],
    ),
  )
  await plan.startsChristmas(2025)
  const from2024 = (gift: string) => `${gift} > Christmas 2025`
  const forMum = ['Pan', 'Hat', 'Vase', 'Lamp'].map((name) => from2024(`${name} > Christmas 2024 · Mum`))
  // Golf was added third, so it goes in at index 2. Cleo is kept from Dad and gets the list
  // without it.
  expect(await plan.waiting(anna)).toEqual(forMum.toSpliced(2, 0, from2024('Golf > Christmas 2024 · Dad')))
  expect(await plan.waiting(cleo)).toEqual(forMum)
  const { targets } = await plan.sorting(anna)
  expect(targets).toEqual([
    { kind: 'christmas', id: '2025', label: 'Christmas 2025' },
    { kind: 'occasion', id: party[0]?.id, label: 'Party' },
  ])

  // Somebody from another household gets an empty answer, not an error.
  expect(await plan.sorting((await household()).anna)).toEqual({ items: [], targets: [] })
  // Cleo can't see this gift, and is told the same as somebody who came too late.
  await expect(plan.sorts(cleo, golf, 'remove')).rejects.toThrow('sorted already')
  // A gift can't be moved back into the Christmas that has just ended.
  await expect(
    plan.sorts(anna, pan, 'move_another_occasion', { kind: 'christmas', id: '2024' }),
  ).rejects.toThrow('over')
  await plan.sorts(anna, pan, 'move_next_occurrence')
  // The first decision stands, even against another member.
  await expect(plan.sorts(ben, pan, 'remove')).rejects.toThrow('sorted already')
  await plan.sorts(ben, hat, 'keep_not_bought')
  await plan.sorts(anna, golf, 'save_as_idea')
  await plan.sorts(anna, vase, 'move_another_occasion', targets[1])
  await plan.sorts(anna, lamp, 'remove')
  expect(await plan.waiting(anna)).toEqual([])
  // The removed lamp drops out of the five. The moved ones still count as not bought in 2024,
  // wherever they are now.
  expect(await plan.reviews(anna)).toMatchObject([{ giftCount: 4, notBoughtCount: 4, needsSortingCount: 0 }])

  const places = (await anna.gifts()).map(({ name, occasion, occasion_year, is_stash, item_recipients }) => ({
    name,
    occasion,
    occasion_year,
    is_stash,
    item_recipients,
  }))
  // Last added comes first. The vase has gone to the party and lost its year, golf is a saved idea
  // without one, the hat stays in 2024 and the pan is in 2025. All keep their recipients.
  expect(places).toEqual([
    {
      name: 'Vase',
      occasion: 'custom',
      occasion_year: null,
      is_stash: false,
      item_recipients: recipients(mum),
    },
    {
      name: 'Golf',
      occasion: 'christmas',
      occasion_year: null,
      is_stash: true,
      item_recipients: recipients(dad),
    },
    {
      name: 'Hat',
      occasion: 'christmas',
      occasion_year: 2024,
      is_stash: false,
      item_recipients: recipients(mum),
    },
    {
      name: 'Pan',
      occasion: 'christmas',
      occasion_year: 2025,
      is_stash: false,
      item_recipients: recipients(mum),
    },
  ])
  // A decision holds for one plan: still unbought when 2025 ends, the pan waits again, while the
  // hat that was kept doesn't.
  await plan.startsChristmas(2026)
  expect(await plan.waiting(anna)).toEqual(['Pan > Christmas 2025 · Mum > Christmas 2026'])
  // From a page that still shows the old year.
  await ben.adds({ name: 'Late idea', occasion_year: 2025 }, [mum])
  expect(await plan.waiting(anna)).toContain('Late idea > Christmas 2025 · Mum > Christmas 2026')
  // Nothing waits for a person who is archived.
  await asOwner((query) => query('update rooms set archived = true where id = $1', [mum]))
  expect(await plan.waiting(anna)).toEqual([])
})

test('a birthday is over when its day ends in London, and a joint one with the later of the two', async () => {
  const { anna, cleo, mum, dad, ...plan } = await planning()
  const birthday = { occasion: 'birthday', occasion_year: 2024 }
  await plan.planned('2024-06-01', { ...birthday, name: 'Cake', status: 'bought', actual_price: 12 }, [mum])
  await plan.planned('2024-06-01', { ...birthday, name: 'Book' }, [mum])
  await plan.planned('2024-06-01', { ...birthday, name: 'Trip' }, [mum, dad])
  // A gift for a birthday years ago, which must not bring up a review of 2020.
  await plan.planned('2024-06-01', { ...birthday, occasion_year: 2020, status: 'bought' }, [mum])
  const seenBy = async (planner: Planner) =>
    (await plan.reviews(planner)).map(
      ({ title, dateLabel, giftCount }) => `${title}, ${dateLabel}: ${giftCount}`,
    )
  // The trip is for both, so it is counted with Dad's birthday in October and not with Mum's in
  // July.
  const [mums, dads] = ["Mum's Birthday 2024, 2024-07-10: 2", "Dad's Birthday 2024, 2024-10-10: 1"]

  // London is an hour ahead of UTC in July: this is 23:59 on the birthday, and the next run is at
  // midnight.
  await finishPlans('2024-07-10T22:59Z')
  expect(await seenBy(anna)).toEqual([])
  await finishPlans('2024-07-10T23:00Z')
  expect(await seenBy(anna)).toEqual([mums])
  await finishPlans('2024-10-11T12:00Z')
  expect(await seenBy(anna)).toEqual([dads, mums])
  expect(await seenBy(cleo)).toEqual([mums])
  // The trip has no suggested target, so its label is empty. The book's is Mum's next birthday,
  // whose year depends on when the test runs.
  expect(await plan.waiting(anna)).toEqual([
    "Trip > Dad's Birthday 2024 · Mum > ",
    expect.stringMatching(/^Book > Mum's Birthday 2024 > Mum's Birthday 20\d\d$/),
  ])

  const move = (day: number | null, month: number | null) =>
    asOwner((query) =>
      query('update rooms set birthday_day = $2, birthday_month = $3 where id = $1', [mum, day, month]),
    )
  // On 12 October the corrected birthday isn't over, so its review is withdrawn. Put back to July,
  // it returns with the next run.
  await move(12, 10)
  await finishPlans('2024-10-12T12:00Z')
  expect(await seenBy(anna)).toEqual([dads])
  await move(10, 7)
  await finishPlans('2024-10-13T12:00Z')
  expect(await seenBy(anna)).toEqual([dads, mums])
  // Without any date there is nothing to work the end out from, and the finished review stays.
  await move(null, null)
  expect(await seenBy(anna)).toEqual([dads, mums])
})

test('a clock that was ahead neither stops the work nor repeats it', async () => {
  const { anna, mum, ...plan } = await planning()
  await plan.planned('2024-06-01', { occasion: 'birthday', occasion_year: 2024 }, [mum])
  const reviewsAfter = async (moment: string) => {
    await finishPlans(moment)
    return (await plan.reviews(anna)).length
  }
  expect(await reviewsAfter('2024-08-01T12:00Z')).toBe(1)
  // A month earlier the birthday is still to come, so its review is taken back.
  expect(await reviewsAfter('2024-07-01T12:00Z')).toBe(0)
  expect(await reviewsAfter('2024-07-10T23:01Z')).toBe(1)
  // One minute before midnight in London, two minutes behind the last run: so small a step back
  // undoes nothing.
  expect(await reviewsAfter('2024-07-10T22:59Z')).toBe(1)
})

// Runs only if the test set-up provides `postgres`.
test.runIf(inject('postgres'))(
  'two servers at once file every gift once, whatever people do meanwhile',
  async () => {
    const { id, anna, ben, mum, dad, ...plan } = await planning()
    // A hundred gifts for each of the two occasions. Even numbers are bought and for Mum, odd ones
    // are still to get and for Dad.
    await asOwner((query) =>
      query(
        `with gifts as (
         insert into items (household_id, name, status, occasion, occasion_year, created_at)
         select $1, 'Gift', case when number % 2 = 0 then 'bought' else 'need_to_get' end, occasion, 2024, '2024-01-05'
         from generate_series(1, 100) number, unnest('{christmas, birthday}'::text[]) occasion
         returning id, status)
       insert into item_recipients (household_id, item_id, room_id, position)
       select $1, id, case status when 'bought' then $2 else $3 end::uuid, 1 from gifts`,
        [id, mum, dad],
      ),
    )
    // Deletes whichever gift is at this place when it runs, so it may hit one that is just being
    // filed.
    const removeOne = (place: number) =>
      ben.does((query) =>
        query('delete from api.items where id = (select id from api.items order by id offset $1 limit 1)', [
          place,
        ]),
      )
    // Nothing is awaited until everything has started, so the rollovers, runs and deletions
    // overlap.
    const starts = [plan.startsChristmas(2025), plan.startsChristmas(2025)]
    const others = [
      ...['2024-12-28', '2024-12-28', '2024-12-29'].map(finishPlans),
      ...[3, 40, 80, 120].map(removeOne),
      asOwner((query) => query('delete from rooms where id = $1', [dad])),
    ]
    const started = await Promise.allSettled(starts)
    await Promise.all(others)
    // Both start the same Christmas, and only one may succeed.
    expect(started.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected'])

    // A last run files whatever the others left.
    await finishPlans('2025-01-02')
    // `notOnce` counts the remaining gifts that were filed not at all or more than once.
    const [filed] = await asOwner((query) =>
      query(
        `select
         (select count(*)::int from finished_plans where household_id = $1) as plans,
         (select count(*)::int from items gift where household_id = $1
           and (select count(*) from finished_gifts where item_id = gift.id) <> 1) as "notOnce"`,
        [id],
      ),
    )
    expect(filed).toEqual({ plans: 2, notOnce: 0 })
  },
)
