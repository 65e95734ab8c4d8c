import { expect, test, vi } from 'vitest'
import { call } from '~/app/core/backend/data'
import { readHousehold } from './read-household'

vi.mock('~/app/core/backend/data', () => ({ call: vi.fn() }))

const gifts = ['d', 'c', 'b', 'a'].map((id) => ({
  id,
  created_at: `2026-12-01T10:00:0${id === 'a' ? 1 : 2}+00:00`,
}))

/** Gives two gifts at a time, and only apart from the people. */
const answerWith = (versions: number[]) =>
  vi.mocked(call).mockImplementation(async (procedure: string, named?: object) => {
    const { _before_id, _many_gifts_apart } = { _before_id: '', _many_gifts_apart: false, ...named }
    if (procedure === 'get_planning_change_version') return versions.shift()
    if (procedure === 'get_household_data')
      return _many_gifts_apart ? { rooms: ['Mum'], items: null } : { rooms: ['Mum', 'Dad'], items: gifts }
    const begin = gifts.findIndex(({ id }) => id === _before_id) + 1
    return gifts.slice(begin, begin + 2)
  })

test('a household with many gifts is read in parts, or at once where it changed meanwhile', async () => {
  answerWith([7, 7])
  expect(await readHousehold('home')).toEqual({ rooms: ['Mum'], items: gifts })
  answerWith([7, 8])
  expect(await readHousehold('home')).toEqual({ rooms: ['Mum', 'Dad'], items: gifts })
})
