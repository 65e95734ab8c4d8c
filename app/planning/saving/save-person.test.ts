/*
 * Plays saves of people against a small backend held in memory. Requests are carried out on a
 * shared list first, and only then is it decided whether the answer arrives, so a lost answer can
 * be told from a write that never happened. Each test sets the list and which answers get through,
 * then checks what the caller is told, what the list holds, or both.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BackendError, noConnection } from '~/app/core/backend/backend-error'
import { person } from '~/tests/examples'
import { DUPLICATE_PREVENTION_EVENT } from '../duplicates/duplicate-question'
import type { Room } from '../records'
import { createRoom, permanentlyDeleteRoom, updateRoomChecked } from './save-person'

// The mock is hoisted above the imports, which works because `answer` is a function declaration; a
// const would not be initialised yet.
vi.mock('~/app/core/backend/post', () => ({ post: answer }))
vi.mock('./note-progress', () => ({ noteProgress: () => {} }))

/** The people as the backend has them. */
let people: Partial<Room>[]
/**
 * With `reads`, writes still happen but only reads are answered. With `none`, they happen too, and
 * nothing is answered.
 */
let answers: 'all' | 'reads' | 'none'

type Request =
  | { action: 'read'; where: Partial<Room> }
  | { action: 'insert'; values: Partial<Room>[] }
  | { action: 'update'; where: Partial<Room>; values: Partial<Room> }

async function answer(path: string, request: Request) {
  // Paths other than tables change nobody, so a procedure that deletes leaves the list as it was.
  const result = path.startsWith('/tables/') ? work(request) : null
  if (answers === 'all' || (answers === 'reads' && request.action === 'read')) return result
  throw noConnection()
}

function work(request: Request) {
  if (request.action === 'insert') {
    // Taken ids are refused, so a repeated insert can't pass unnoticed as a second row.
    if (people.some(({ id }) => id === request.values[0]?.id)) throw new BackendError('This id is taken.')
    people.push(...request.values)
    return request.values
  }
  const { id, updated_at } = request.where
  // A read by id alone matches any revision; an update with an old revision matches nothing.
  const found = people.filter((room) => room.id === id && (!updated_at || room.updated_at === updated_at))
  if (request.action === 'update') {
    // The rows found are the list's own objects, so this changes the list. Revision `first`
    // becomes `after first`.
    for (const room of found) Object.assign(room, request.values, { updated_at: `after ${updated_at}` })
  }
  return structuredClone(found)
}

beforeEach(() => {
  people = []
  answers = 'all'
  // A new target for each test, so that listeners of one don't answer the questions of the next.
  vi.stubGlobal('window', new EventTarget())
})
afterEach(() => vi.unstubAllGlobals())

test('a person whose answer got lost is there once, also after a second try', async () => {
  answers = 'reads'
  await createRoom('household', { name: 'Anna' }, [])
  answers = 'none'
  // Ben is inserted, but neither the insert nor the search for him is answered, so his id stays
  // remembered for the next try.
  await expect(createRoom('household', { name: 'Ben' }, [])).rejects.toThrow('network')
  answers = 'all'
  const question = vi.fn()
  window.addEventListener(DUPLICATE_PREVENTION_EVENT, question)
  // He is on the list by then, and nobody is asked whether he is himself.
  await createRoom('household', { name: 'Ben' }, people as Room[])
  expect(people).toMatchObject([{ name: 'Anna' }, { name: 'Ben' }])
  expect(question).not.toHaveBeenCalled()
})

test('what is typed of somebody who is there already completes them, and replaces nothing', async () => {
  window.addEventListener(DUPLICATE_PREVENTION_EVENT, (event) => {
    event.preventDefault()
    if (event instanceof CustomEvent) setTimeout(() => event.detail.respond('use_existing'))
  })
  const mum = person({ id: 'mum', name: 'Mum', likes: 'Tea', updated_at: 'first' })
  people = [mum]
  // Only the birthday is news here: name and likes are known already, and an empty birth year adds
  // nothing.
  const typed = { name: 'mum', likes: 'Gin', birthday_day: 12, birthday_month: 6, birth_year: null }
  await createRoom('household', typed, [mum])
  expect(people).toMatchObject([{ name: 'Mum', likes: 'Tea', birthday_day: 12, birthday_month: 6 }])
  // The year is dropped although none is stored, because a known birthday day makes every field
  // starting with `birth` count as known. The patch ends up empty and nothing is written.
  await createRoom('household', { ...typed, birthday_day: 13, birth_year: 1955 }, people as Room[])
  expect(people).toMatchObject([{ birthday_day: 12, birth_year: null }])
})

test('a secret who was taken off the list comes back to it', async () => {
  window.addEventListener(DUPLICATE_PREVENTION_EVENT, (event) => {
    event.preventDefault()
    if (event instanceof CustomEvent) setTimeout(() => event.detail.respond('use_existing'))
  })
  // Being archived is what adds the return to the list to the patch, even though the typed name
  // brings no news.
  const off = { archived: true, deletion_pending: true, delete_after: '2030-01-01', updated_at: 'first' }
  people = [person({ id: 'ben', name: 'Ben', is_kept_secret: true, ...off })]
  const back = await createRoom('household', { name: 'Ben' }, people as Room[])
  expect(back).toMatchObject({ id: 'ben', archived: false, deletion_pending: false, delete_after: null })
  expect(people).toHaveLength(1)
})

test('a change whose answer got lost is done, and one that came too late says why it is not', async () => {
  people = [{ id: 'anna', name: 'Anna', likes: null, updated_at: 'first' }]
  // Each try sends revision `first`, also once the row has moved on to `after first`.
  const likes = (likes: string) => updateRoomChecked('anna', { likes }, 'first')
  answers = 'none'
  await expect(likes('Tea')).rejects.toThrow('network')
  answers = 'reads'
  // The earlier try did write Tea, so this one matches no row, yet the row read afterwards is as
  // wanted and counts as done.
  expect(await likes('Tea')).toMatchObject({ likes: 'Tea', updated_at: 'after first' })
  answers = 'all'
  await expect(likes('Coffee')).rejects.toThrow('changed somewhere else')
  expect(people).toMatchObject([{ likes: 'Tea' }])
  people = []
  await expect(likes('Coffee')).rejects.toThrow("isn't here anymore")
})

test('somebody who is gone already counts as deleted, and nobody else does', async () => {
  people = [{ id: 'anna', updated_at: 'first' }]
  // The deletion gets no answer, but the read after it does: Ben is not found and counts as
  // deleted, while Anna is still there and the first error is passed on.
  answers = 'reads'
  await permanentlyDeleteRoom('household', 'ben', 'first')
  await expect(permanentlyDeleteRoom('household', 'anna', 'first')).rejects.toThrow('network')
})
