import { beforeEach, expect, test, vi } from 'vitest'
import { BackendError } from '~/app/core/backend/backend-error'
import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { person } from '~/tests/examples'
import type { Room } from '../records'
import { createRoom, permanentlyDeleteRoom, updateRoomChecked } from './save-person'

vi.mock('~/app/core/backend/post', () => ({ post: answer }))

let stored: Room[]
let isAnswerLost: boolean

interface Request {
  action: 'read' | 'insert' | 'update'
  values: Partial<Room>[] & Partial<Room>
  where: Partial<Room>
}

async function answer(path: string, { action, values, where }: Request) {
  if (path === '/procedures/permanently_delete_room_checked') stored = []
  if (action === 'insert') stored.push(person(values[0]))
  const found = stored.filter(
    ({ id, updated_at }) => id === (where?.id ?? id) && updated_at === (where?.updated_at ?? updated_at),
  )
  if (action === 'update') for (const room of found) Object.assign(room, values, { updated_at: 'later' })
  if (action !== 'read' && isAnswerLost) throw new BackendError('Failed to fetch')
  return found
}

beforeEach(() => {
  stored = []
  isAnswerLost = true
})

test('a person whose answer got lost is added, changed and deleted all the same, once', async () => {
  const { id, updated_at } = await createRoom('household', { name: 'Dad' }, [])
  expect(await updateRoomChecked(id, { budget: 50 }, updated_at)).toMatchObject({ name: 'Dad', budget: 50 })
  expect(stored).toHaveLength(1)
  await permanentlyDeleteRoom('household', id, 'later')
})

test('what another device changed first is in the way, unless it did the same', async () => {
  stored = [person({ budget: 50, updated_at: 'theirs' })]
  expect(await updateRoomChecked('person', { budget: 50 }, 'seen')).toMatchObject({ updated_at: 'theirs' })
  isAnswerLost = false
  await expect(updateRoomChecked('person', { budget: 60 }, 'seen')).rejects.toBeInstanceOf(
    DataIntegrityConflictError,
  )
})
