/*
 * Closes Dad's birthday plan for 2027 and stores the gifts he received in the same call. The call
 * carries the plan's `updated_at` as last read, so it fails once somebody else has changed the
 * plan. Refusals come first and must leave the plan open, because the race after them uses the
 * same `updated_at`.
 */
import { expect, test } from 'vitest'
import { household, type Planner } from '~/tests/household'

test('a wrap-up keeps its gifts once, for the person and year of its plan', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const plan = () =>
    anna.does((query) => query<Plan>('select * from api.birthday_plans where room_id = $1', [dad]))
  await anna.does((query) =>
    query('insert into api.birthday_plans (household_id, room_id, year) values ($1, $2, 2027)', [id, dad]),
  )
  const [pending] = await plan()
  // The jumper names Mum and 1999 on purpose: the stored gift must take person and year from the
  // plan instead. `changed` replaces single arguments.
  const wrapsUp = (planner: Planner, changed: object = {}) =>
    planner.calls('complete_birthday_wrap_up_checked', {
      _plan_id: pending?.id,
      _expected_updated_at: pending?.updated_at,
      _household_id: id,
      _room_id: dad,
      _birthday_year: 2027,
      _received_gifts: JSON.stringify([
        { gift_name: 'Jumper', giver_name: 'Nan', room_id: mum, birthday_year: 1999, source: 'manual' },
        { gift_name: 'Lego' },
      ]),
      _source: 'superagent',
      _completed_date: '2027-05-12',
      ...changed,
    })
  const lostRace = 'TOV_DATA_INTEGRITY_CONFLICT'
  // Cleo, who is kept from Dad, gets the same answer as somebody who came too late.
  await expect(wrapsUp(cleo)).rejects.toThrow(lostRace)
  await expect(wrapsUp(anna, { _room_id: mum })).rejects.toThrow(lostRace)
  await expect(wrapsUp(anna, { _birthday_year: 2026 })).rejects.toThrow(lostRace)
  // Nothing is closed when a gift can't be kept.
  await expect(wrapsUp(anna, { _received_gifts: '[{"gift_name": " "}]' })).rejects.toMatchObject({
    code: '23514',
  })

  // 201 gifts in one call go over the limit.
  const many = JSON.stringify(Array(201).fill({ gift_name: 'Lego' }))
  await expect(wrapsUp(anna, { _received_gifts: many })).rejects.toMatchObject({ code: '54000' })

  // Both send the same `updated_at`, so whoever is second finds it changed.
  const both = await Promise.allSettled([wrapsUp(anna), wrapsUp(ben)])
  expect(both.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected'])
  expect(await plan()).toMatchObject([{ wrap_up_status: 'completed' }])
  const kept = await ben.does((query) => query('select * from api.received_gifts order by created_at desc'))
  expect(kept).toMatchObject([
    { gift_name: 'Jumper', giver_name: 'Nan', room_id: dad, birthday_year: 2027, source: 'superagent' },
    { gift_name: 'Lego', giver_name: null, room_id: dad },
  ])
  // Read afresh, a completed plan takes more gifts: two and one make three.
  const [closed] = await plan()
  await wrapsUp(ben, {
    _expected_updated_at: closed?.updated_at,
    _received_gifts: '[{"gift_name": "Socks"}]',
  })
  expect(await anna.does((query) => query('select from api.received_gifts'))).toHaveLength(3)
  expect(await cleo.does((query) => query('select * from api.received_gifts'))).toEqual([])
})

/**
 * What a wrap-up needs to name the plan and the state in which it was read.
 */
interface Plan {
  id: string
  updated_at: string
}
