import { expect, test } from 'vitest'
import { asOwner, household, type Planner } from '~/tests/household'

test("the owner starts a later Christmas, with or without everybody's budget", async () => {
  const { id, anna, ben, mum, dad } = await household()
  await asOwner(async (query) => {
    await query('update christmas_settings set active_year = 2026 where household_id = $1', [id])
    await query('update rooms set budget = 50, archived = (id = $2) where id in ($1, $2)', [mum, dad])
  })
  const gift = await anna.adds({ occasion_year: 2026 }, [mum])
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

  await expect(starts(ben, 2027, true)).rejects.toThrow('permission denied')
  for (const year of [2026, 2101]) await expect(starts(anna, year, true)).rejects.toThrow('later')
  expect(await starts(anna, 2027, true)).toEqual([{ active_year: 2027, mum: '50', dad: '50' }])
  expect(await starts(anna, 2029, false)).toEqual([{ active_year: 2029, mum: '0', dad: '50' }])
  expect(await anna.gifts()).toEqual([gift])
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
