/*
 * Plays one household through the end of a Christmas, a birthday and a wedding, and then through
 * what still happens to their gifts. The set-up buys ten presents while the plans are open, closes
 * the wedding and rolls Christmas over, and only then corrects prices, returns gifts and retypes a
 * birthday. At the end two planners must be told the same counts and sums.
 */
import { expect, test } from 'vitest'
import { asOwner, type Gift, household, type Planner } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

test('in January everybody who planned together is told the same truth about ten presents', async () => {
  const home = await household()
  const { id, anna, ben, mum } = home
  const [now] = await asOwner(async (query) => {
    const [wedding] = await query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name) values ($1, 'Wedding') returning id`,
      [id],
    )
    // Mum's birthday is put two days back, so it is already over. Its year comes from that day and
    // not from today: on 1 January it is still the old year.
    const [day] = await query<{ christmas: number; birthday: number }>(
      `update rooms set birthday_day = extract(day from day), birthday_month = extract(month from day)
       from (select access.uk_day() - 2 as day) past, christmas_settings settings
       where rooms.id = $1 and settings.household_id = $2
       returning active_year as christmas, extract(year from day)::integer as birthday`,
      [mum, id],
    )
    return [{ ...day, christmas: day?.christmas ?? 0, wedding: wedding?.id }]
  })
  const aunt = await shareChristmas(home, { room_ids: [mum], permission_level: 2 })
  const add = async (plan: object, presents: Record<string, number>) => {
    const gifts: Gift[] = []
    for (const [name, actual_price] of Object.entries(presents)) {
      const gift = await anna.adds({ name, status: 'bought', wrapped: true, actual_price, ...plan }, [mum])
      // Makes each gift 40 days old, so that it was there well before the birthday two days ago.
      await asOwner((query) =>
        query(`update items set created_at = now() - interval '40 days' where id = $1`, [gift.id]),
      )
      gifts.push(gift)
    }
    return gifts
  }
  const forChristmas = { occasion_year: now?.christmas, return_by: '2099-01-10' }
  const [coat, radio] = await add(forChristmas, { Coat: 80, Radio: 400, Kite: 10, Mugs: 10, Lamp: 10 })
  const forBirthday = { occasion: 'birthday', occasion_year: now?.birthday }
  await add(forBirthday, { Scooter: 50, Football: 10, Book: 5 })
  const [vase] = await add(
    { occasion: 'custom', upcoming_occasion_id: now?.wedding },
    { Vase: 30, Toaster: 20 },
  )
  // Destructuring an array may give undefined, and the steps below need these three ids.
  if (!coat || !radio || !vase) throw new Error('Nothing was bought.')
  await aunt.does((query) =>
    query(`select api.set_gift_task_responsibility($1, 'return_refund', $2, false)`, [coat.id, aunt.id]),
  )
  // Both plans end before anything is corrected, so the changes below meet plans that are already
  // over.
  await anna.calls('finish_undated_upcoming_occasion', { _household_id: id, _occasion_id: now?.wedding })
  await anna.calls('rollover_christmas', {
    _household_id: id,
    _next_year: Number(now?.christmas) + 1,
    _keep_budgets: true,
  })

  await anna.changes(await anna.sees(radio.id), { price: 40, actual_price: 40 })
  await ben.changes(await ben.sees(vase.id), { return_by: '2099-01-10', return_resolved: true })
  // One stage after the other, each awaited, as the return moves step by step to its refund.
  for (const stage of ['returned', 'refund_pending', 'refunded'])
    await aunt.does((query) => query('select api.progress_return_responsibility($1, $2)', [coat.id, stage]))
  // Mistyped by a digit, noticed at once, and then corrected by a day.
  for (const days of [-20, 2, 1])
    await ben.does((query) =>
      query(
        `update api.rooms set birthday_day = extract(day from day), birthday_month = extract(month from day)
         from (select access.uk_day() - $2::integer as day) typed where id = $1`,
        [mum, days],
      ),
    )

  const told = async (planner: Planner) => {
    const about = { _household_id: id }
    expect(await planner.calls('list_needs_sorting', about)).toMatchObject({ items: [] })
    const reviews = await planner.calls<Record<string, unknown>[]>('list_archive_summaries', about)
    return Object.fromEntries(
      reviews.map(({ title, boughtCount, netSpent }) => [title, [boughtCount, netSpent]]),
    )
  }
  // The coat and the vase went back.
  const truth = {
    [`Christmas ${now?.christmas}`]: [4, 70],
    [`Mum's Birthday ${now?.birthday}`]: [3, 65],
    Wedding: [1, 20],
  }
  expect(await told(anna)).toEqual(truth)
  expect(await told(ben)).toEqual(truth)
  // The aunt's view has moved on to the new Christmas, for which nothing has been added.
  const [shown] = await aunt.does((query) =>
    query(`select access.shared_plan($1, 'christmas', null) as plan`, [id]),
  )
  expect(shown).toMatchObject({ plan: { gifts: [] } })
})
