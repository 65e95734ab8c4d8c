import { expect, test, vi } from 'vitest'
import { call } from '~/app/core/backend/data'
import { readHousehold } from './read-household'

vi.mock('~/app/core/backend/data', () => ({ call: vi.fn() }))

const gift = (id: string, created_at: string) => ({ id, created_at: `2026-12-01T10:00:${created_at}+00:00` })
const gifts = [gift('c', '02'), gift('a', '01.5'), gift('d', '01'), gift('b', '01')]

/** Gives two gifts at a time, and only apart from the people. */
const answerWith = (versions: number[]) =>
  vi.mocked(call).mockImplementation(async (procedure: string, named?: object) => {
    const { _after = '', _many_gifts_apart } = { _after: '', _many_gifts_apart: false, ...named }
    if (procedure === 'get_planning_change_version') return versions.shift()
    if (procedure === 'get_household_data')
      return _many_gifts_apart ? { rooms: ['Mum'], items: null } : { rooms: ['Mum', 'Dad'], items: gifts }
    const byId = gifts.toSorted((one, other) => one.id.localeCompare(other.id))
    return byId.filter(({ id }) => id > (_after ?? '')).slice(0, 2)
  })

test('a household with many gifts is read in parts, or at once where it changed meanwhile', async () => {
  answerWith([7, 7])
  expect(await readHousehold('home')).toEqual({ rooms: ['Mum'], items: gifts })
  answerWith([7, 8])
  expect(await readHousehold('home')).toEqual({ rooms: ['Mum', 'Dad'], items: gifts })
})
