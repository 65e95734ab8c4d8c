import { expect, test } from 'vitest'
import { asOwner, household, type Planner } from '~/tests/household'

test("the owner starts a later Christmas, with or without everybody's budget", async () => {
  const { id, anna, ben, mum, dad } = await household()
  await asOwner(async (query) => {
    await query('update christmas_settings set active_year = 2076 where household_id = $1', [id])
    await query('update rooms set budget = 50, archived = (id = $2) where id in ($1, $2)', [mum, dad])
  })
  const gift = await anna.adds({ occasion_year: 2076, tags: ['gift:given'] }, [mum])
  const starts = async (planner: Planner, year: number, keepBudgets: boolean) => {
    await planner.calls('rollover_christmas', {
      _household_id: id,
      _next_year: year,
      _keep_budgets: keepBudgets,
    })
    return anna.does((query) =>
      query(
        `select active_year, mum.budget as mum, dad.budget as dad
         from api.christmas_settings, api.rooms mum, api.rooms dad where mum.id = $1 and dad.id = $2`,
        [mum, dad],
      ),
    )
  }

  await expect(starts(ben, 2077, true)).rejects.toThrow('permission denied')
  for (const year of [2076, 2101]) await expect(starts(anna, year, true)).rejects.toThrow('later')
  expect(await starts(anna, 2077, true)).toEqual([{ active_year: 2077, mum: '50', dad: '50' }])
  expect(await starts(anna, 2079, false)).toEqual([{ active_year: 2079, mum: '0', dad: '50' }])
  expect(await anna.gifts()).toEqual([gift])
})

test('what was added after a Christmas that nobody closed goes to the one it was added for', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2021 where household_id = $1', [id]),
  )
  const added = async (day: string, about: object = {}, planner = ben) => {
    const values = { occasion_year: 2021, status: 'bought', ...about }
    const gift = await planner.adds(values, planner === cleo ? [mum] : [dad])
    await asOwner((query) => query('update items set created_at = $2 where id = $1', [gift.id, day]))
    return gift.id
  }
  const years = {
    [await added('2021-12-25T20:00Z')]: 2021,
    [await added('2021-12-26T09:00Z', { tags: ['gift:given'] })]: 2021,
    [await added('2022-11-10')]: 2022,
    [await added('2022-12-27', { status: 'need_to_get' })]: 2023,
    [await added('2023-11-10', { is_extra_expense: true })]: 2023,
    // The owner sees nothing of it, and it goes along all the same.
    [await added('2023-11-11', { private: true }, cleo)]: 2023,
    [await added('2023-11-12', { is_stash: true })]: 2021,
    [await added('2023-11-13', { occasion: 'birthday' })]: 2021,
  }
  await anna.calls('rollover_christmas', { _household_id: id, _next_year: 2023, _keep_budgets: true })
  const gifts = await asOwner((query) =>
    query<{ id: string; occasion_year: number }>(
      'select id, occasion_year from items where household_id = $1',
      [id],
    ),
  )
  expect(Object.fromEntries(gifts.map((gift) => [gift.id, gift.occasion_year]))).toEqual(years)
  expect(await anna.calls('list_needs_sorting', { _household_id: id })).toMatchObject({ items: [] })
  const reviews = await anna.calls<{ title: string; boughtCount: number }[]>('list_archive_summaries', {
    _household_id: id,
  })
  expect(
    reviews
      .filter(({ title }) => title.startsWith('Christmas'))
      .map(({ title, boughtCount }) => [title, boughtCount]),
  ).toEqual([
    ['Christmas 2022', 1],
    ['Christmas 2021', 2],
  ])
})

test('a list that nobody has begun is for the Christmas to come, one with people for its own', async () => {
  const { id, anna, ben } = await household()
  const own = await ben.calls('ensure_default_household')
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2020 where household_id in ($1, $2)', [id, own]),
  )
  const opened = (planner: Planner, household: unknown) =>
    planner.calls('open_planning', { _last_household_id: household })
  expect(await opened(anna, id)).toMatchObject({ christmas_settings: { active_year: 2020 } })
  expect(await opened(ben, own)).not.toMatchObject({ christmas_settings: { active_year: 2020 } })
})

test('a gift from a page that was open before the next Christmas began joins that one', async () => {
  const { id, anna, mum } = await household()
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2030 where household_id = $1', [id]),
  )
  const yearOf = async (occasion_year: number, _christmas_shown?: number) => {
    const gift = await anna.calls<string>('create_item_with_recipients_atomic', {
      _household_id: id,
      _values: { name: 'Scarf', occasion: 'christmas', occasion_year, gift_year: occasion_year },
      _room_ids: [mum],
      _christmas_shown: _christmas_shown ?? null,
    })
    const { occasion_year: joined, gift_year } = await anna.sees(gift)
    return [joined, gift_year]
  }
  expect(await yearOf(2029, 2029)).toEqual([2030, 2030])
  // Somebody enters what they gave then.
  expect(await yearOf(2029, 2030)).toEqual([2029, 2029])
  expect(await yearOf(2029)).toEqual([2029, 2029])
})
