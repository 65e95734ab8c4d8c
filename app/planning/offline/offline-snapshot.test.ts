/*
 * Checks how a household's offline copy is written, read and removed, above all one so long that
 * it is stored in pieces. The storage is a fake on top of the plain object `kept`, so that a test
 * can count, damage or add single entries. A clock that leaps ahead makes the writer pause, which
 * lets the tests step in halfway.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { gift } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import { readOfflinePlanningSnapshot, writeOfflinePlanningSnapshot } from './offline-snapshot'
import { removeOfflineCopiesOfOthers, removeOfflinePlanningSnapshot } from './remove-snapshot'

let kept: Record<string, string>
beforeEach(() => {
  kept = {}
  vi.stubGlobal('localStorage', fakeStorage(kept))
  // So slow that it pauses after each piece.
  let time = 0
  // Each look at the clock moves it on by 20 ms, so the pauses don't depend on how fast the
  // machine is.
  vi.spyOn(performance, 'now').mockImplementation(() => {
    time += 20
    return time
  })
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const write = (names: string[], mayWrite?: () => boolean) => {
  const gifts = names.map((name, number) => gift({ id: `gift ${number}`, name }))
  const updatedAt = Date.now()
  const queries = [
    { queryKey: ['planning-space'], data: { household: { id: 'household' } }, updatedAt },
    { queryKey: ['planning', 'items', 'household'], data: gifts, updatedAt },
  ]
  return writeOfflinePlanningSnapshot('anna', queries, mayWrite)
}
/**
 * The planning space ranks before the gifts, so these are the second query of the copy.
 */
const copiedNames = () => {
  const gifts = readOfflinePlanningSnapshot('anna')?.queries[1]?.data as { name: string }[] | undefined
  return gifts?.map(({ name }) => name)
}
const manyNames = Array.from({ length: 12_000 }, (_, number) => `Book ${number}`)

test('a long copy takes the place of the one before at once, when it is whole', async () => {
  await write(['Scarf'])
  const seen = new Set<string | undefined>()
  let isWritten = false
  const writing = write(manyNames).then(() => {
    isWritten = true
  })
  let pauses = 0
  // Each round reads the copy, then gives the writer a turn. That only Scarf was seen proves that
  // no read met a missing or half-written copy.
  for (; !isWritten; pauses++) {
    seen.add(copiedNames()?.join())
    await new Promise((resolve) => setImmediate(resolve))
  }
  await writing
  expect(pauses).toBeGreaterThan(5)
  expect([...seen]).toEqual(['Scarf'])
  expect(copiedNames()).toEqual(manyNames)
  expect(Object.keys(kept).length).toBeGreaterThan(2)

  await write(['Hat'])
  expect(copiedNames()).toEqual(['Hat'])
  expect(Object.keys(kept)).toHaveLength(1)
})

test('a long copy that lost a piece counts as none, and whoever signs out leaves nothing of one', async () => {
  await write(manyNames)
  delete kept[Object.keys(kept).find((name) => name.endsWith('/1')) ?? '']
  // Reading finds the copy incomplete, counts it as none and clears the pieces that are left.
  expect(copiedNames()).toBeUndefined()
  expect(kept).toEqual({})

  let isSignedIn = true
  const writing = write(manyNames, () => isSignedIn)
  // Waits for the first stored piece, so that the sign-out meets a copy half written.
  while (Object.keys(kept).length === 0) await new Promise((resolve) => setImmediate(resolve))
  isSignedIn = false
  removeOfflinePlanningSnapshot('anna')
  expect(await writing).toBeNull()
  expect(kept).toEqual({})
})

test('who else plans on this device finds nothing of a long copy', async () => {
  await write(manyNames)
  removeOfflineCopiesOfOthers('anna')
  expect(copiedNames()).toEqual(manyNames)
  removeOfflineCopiesOfOthers('ben')
  expect(kept).toEqual({})
})

test('of two tabs that write a long copy together, the last one stays whole and nothing of the other', async () => {
  const copies = await Promise.all([write(manyNames), write([...manyNames, 'Scarf'])])
  expect(copies).not.toContain(null)
  // Either tab may finish last, so 12,000 and 12,001 names are both right.
  expect(copiedNames()?.length).toBeGreaterThanOrEqual(manyNames.length)

  // A tab was closed while it wrote.
  kept[`${Object.keys(kept)[0]}/half/0`] = 'half a copy'
  await write(['Hat'])
  expect(Object.keys(kept)).toHaveLength(1)
})

test('the copy before stays where the new one has no room, or may no longer be written by then', async () => {
  await write(['Scarf'])
  let isSignedIn = true
  const writing = write(manyNames, () => isSignedIn)
  // Permission ends while the write is under way, so it has to be asked again after the start.
  isSignedIn = false
  expect(await writing).toBeNull()
  expect(copiedNames()).toEqual(['Scarf'])

  const full = () => {
    throw new Error('No room')
  }
  // Writing throws as in a full storage, while reading still reaches what was kept before.
  vi.stubGlobal('localStorage', { getItem: (name: string) => kept[name], setItem: full })
  expect(await write(manyNames)).toBeNull()
  expect(copiedNames()).toEqual(['Scarf'])
})
