/*
 * Moves gifts between Christmas, birthdays and other occasions, and checks which year and links
 * they end up with. A move carries the updated_at of the caller's copy, so tests read the gift
 * again before moving it, except where an outdated copy is the point. The choice of a birthday's
 * year is tried twice: through the move itself, around the current day, and directly in the SQL
 * function with fixed dates.
 */
import { expect, test } from 'vitest'
import { asOwner, type Gift, household, type Planner } from '~/tests/household'

const moves = (planner: Planner, gift: Gift, plan: string, occasion?: string) =>
  planner.calls('move_gift_to_plan', {
    _item_id: gift.id,
    _expected_updated_at: gift.updated_at,
    _plan: plan,
    _occasion_id: occasion,
  })

/**
 * Without a date the occasion gives its gifts no year. finished stamps archived_at, and the case
 * expression yields null otherwise, which leaves the occasion open.
 */
async function addOccasion(household: string, name: string, date: string | null, finished = false) {
  const [occasion] = await asOwner((query) =>
    query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name, occasion_date, archived_at)
       values ($1, $2, $3, case when $4 then now() end) returning id`,
      [household, name, date, finished],
    ),
  )
  return occasion?.id
}

test('a gift moves between Christmas, a birthday and other occasions with all its details', async () => {
  const { id, anna, mum } = await household()
  await asOwner(async (query) => {
    // 2031 differs from the wedding's 2030 and, for now, from the current year, so a year taken
    // from the wrong place shows.
    await query('update christmas_settings set active_year = 2031 where household_id = $1', [id])
    // A birthday on 31 December is still to come, or is today, on any day of the year, so the next
    // one falls in the current year whenever the test runs.
    await query('update rooms set birthday_day = 31, birthday_month = 12 where id = $1', [mum])
  })
  const wedding = await addOccasion(id, 'Wedding', '2030-06-01')
  const party = await addOccasion(id, 'Party', null)
  const thisYear = new Date().getFullYear()
  const added = await anna.adds({ notes: 'Red' }, [mum])

  // One gift goes through all four in turn, so each place also shows what has to be cleared: the
  // birthday drops the party's link, and gift_year is filled for Christmas alone. The wedding's
  // year comes from its date, 2030-06-01.
  const plans = [
    [
      'occasion',
      wedding,
      'Wedding',
      { occasion: 'custom', occasion_year: 2030, gift_year: null, upcoming_occasion_id: wedding },
    ],
    [
      'occasion',
      party,
      'Party',
      { occasion: 'custom', occasion_year: null, gift_year: null, upcoming_occasion_id: party },
    ],
    [
      'birthday',
      undefined,
      "Mum's Birthday",
      { occasion: 'birthday', occasion_year: thisYear, gift_year: null, upcoming_occasion_id: null },
    ],
    [
      'christmas',
      undefined,
      'Christmas',
      { occasion: 'christmas', occasion_year: 2031, gift_year: 2031, upcoming_occasion_id: null },
    ],
  ] as const
  for (const [plan, occasion, label, place] of plans) {
    // Each move changes updated_at, so the copy from the round before would be refused as
    // outdated.
    const before = await anna.sees(added.id)
    expect(await moves(anna, before, plan, occasion)).toBe(label)
    // Compares the whole gift, so a move that lost the notes or any other field would fail here.
    expect(await anna.sees(added.id)).toEqual({ ...before, ...place, updated_at: expect.any(String) })
  }
})

test('a gift is for the birthday that comes next where somebody is', async () => {
  const { anna, mum } = await household()
  // The birthday is set to the database's own UK day, and the year comes back from the same
  // statement, so the two can't disagree. The observance matters when the test runs on 29
  // February: it gives that birthday a date in the following year too, which the first row needs.
  const [{ year } = { year: 0 }] = await asOwner((query) =>
    query<{ year: number }>(
      `update rooms set birthday_month = extract(month from today), birthday_day = extract(day from today),
         birthday_non_leap_observance = 'feb28'
       from access.uk_day() today where id = $1 returning extract(year from today)::integer as year`,
      [mum],
    ),
  )
  const { id } = await anna.adds({}, [mum])
  // Where it is tomorrow already, the birthday is over.
  for (const [seen, planned] of [
    [year + 1, year + 1],
    [year, year],
    [year + 5, year],
    [undefined, year],
  ]) {
    // The year sent along is a hint from the caller's side of the world. One year ahead is
    // accepted, as today's birthday may be over there; five years ahead is ignored and gives this
    // year, as does leaving it out.
    const { updated_at } = await anna.sees(id)
    await anna.calls('move_gift_to_plan', {
      _item_id: id,
      _expected_updated_at: updated_at,
      _plan: 'birthday',
      ...(seen && { _birthday_year: seen }),
    })
    expect(await anna.sees(id)).toMatchObject({ occasion_year: planned })
  }
})

test('a gift stays where it is when there is no such plan for it', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const elsewhere = await household()
  const over = await addOccasion(id, 'Wedding', '2026-06-01', true)
  const foreign = await addOccasion(elsewhere.id, 'Party', null)
  const joint = await anna.adds({}, [mum, dad])
  const stash = await anna.adds({ is_stash: true })
  // In this household no birthday is saved for Mum, so even a gift for one person can't go to one.
  const single = await anna.adds({}, [mum])

  await expect(moves(anna, joint, 'birthday')).rejects.toThrow('one person')
  await expect(moves(anna, single, 'birthday')).rejects.toThrow("saved this person's birthday")
  await expect(moves(anna, stash, 'christmas')).rejects.toThrow('Stash')
  // A finished occasion, one of another household and none at all get the same message, so the
  // answer doesn't tell that the foreign one exists.
  for (const occasion of [over, foreign, undefined]) {
    await expect(moves(anna, joint, 'occasion', occasion)).rejects.toThrow('over')
  }
  // Cleo may not see a gift that is also for Dad, and gets the same conflict as somebody with an
  // outdated copy.
  await expect(moves(cleo, joint, 'christmas')).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')
  await anna.changes(joint, { name: 'Hat' })
  // joint still holds the updated_at from before the new name, so this move is refused although
  // Anna may make it.
  await expect(moves(anna, joint, 'christmas')).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')
})

// Each row gives day and month, the observance, today and the expected year. A birthday on 27
// February seen from 28 February 2026 is over, which gives 2027; on the day itself it still
// counts. Where neither this year nor the next has a date, today's year is the answer: 29 February
// without an observance gives 2028 on 1 March 2028, not 2032.
test.each([
  ['comes later this year', [1, 3], null, '2026-02-28', 2026],
  ['is today', [28, 2], null, '2026-02-28', 2026],
  ['has been', [27, 2], null, '2026-02-28', 2027],
  ['is a leap day kept on 28 February', [29, 2], 'feb28', '2026-03-01', 2027],
  ['is a leap day kept on 1 March', [29, 2], 'mar1', '2026-03-01', 2026],
  ['is a leap day kept in leap years only', [29, 2], null, '2028-03-01', 2028],
  ['is no real date', [31, 4], null, '2026-05-01', 2026],
  ['is unknown', [null, null], null, '2026-05-01', 2026],
])(
  'the next birthday of somebody whose birthday %s',
  async (_when, [day, month], observance, today, year) => {
    // Builds a rooms row in memory with the other columns null. Nothing is stored, so even 31
    // April can be tried, and passing today as an argument keeps the result independent of the
    // clock.
    const next = await asOwner((query) =>
      query(
        `select access.next_birthday_year(person, $4) as year
       from jsonb_populate_record(null::rooms, jsonb_build_object(
         'birthday_day', $1::int, 'birthday_month', $2::int, 'birthday_non_leap_observance', $3::text)) person`,
        [day, month, observance, today],
      ),
    )
    expect(next).toEqual([{ year }])
  },
)
