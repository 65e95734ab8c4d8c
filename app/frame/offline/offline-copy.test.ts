/*
 * Runs the offline copy with real query clients, a fake localStorage and a fake clock. The tests
 * fill a client through keepCopy, which waits out the write delay, and then look at the stored
 * text or at what a second client gets back from it. A listener left running could write into the
 * next test, so stop is called after each one, and within a test before another client takes over.
 */
import { onlineManager, QueryClient } from '@tanstack/react-query'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import { readOfflinePlanningSnapshot } from '~/app/planning/offline/offline-snapshot'
import { gift, guest, person } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import {
  keepOfflineCopy,
  refreshHousehold,
  restoreOfflineCopy,
  SNAPSHOT_WRITE_DELAY_MS,
} from './offline-copy'

vi.mock('~/app/core/backend/kept-sign-in')

/**
 * The record under the fake localStorage, so a test can read what was written without knowing its
 * key.
 */
let kept: Record<string, string>
let stop = () => {}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-12-10T12:00') })
  kept = {}
  vi.stubGlobal('localStorage', fakeStorage(kept))
  vi.stubGlobal('navigator', { onLine: true })
  // The manager is shared by all tests here, and going offline in one would last into the next.
  onlineManager.setOnline(true)
  vi.mocked(keptSignIn).mockReturnValue({ key: 'key', user: guest('anna') })
})
afterEach(() => {
  stop()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

const space = ['planning-space']
const items = ['planning', 'items', 'household']
const photo = 'gift-photo:household/anna--file.jpg'

/** A device that showed one household, and the copy it keeps of it. */
async function keepCopy() {
  const queryClient = new QueryClient()
  // Null means that nothing was restored, so the first write has no earlier copy to be measured
  // against.
  stop = keepOfflineCopy(queryClient, 'anna', null)
  queryClient.setQueryData(space, { household: { id: 'household' } })
  queryClient.setQueryData(items, [gift({ image: 'https://signed.test/1', image_reference: photo })])
  // A room of another household under this household's key, which must not get into the copy.
  queryClient.setQueryData(['planning', 'rooms', 'household'], [{ id: 'eve', household_id: 'another' }])
  queryClient.setQueryData(['price-watch'], ['secret'])
  // The async form also lets the promises behind the write settle; moving the clock alone would
  // not.
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  return queryClient
}

test('plans open with the last synced copy, which holds nothing private or foreign', async () => {
  await keepCopy()
  const [text = ''] = Object.values(kept)
  expect(text).not.toMatch(/signed|gift-photo|another|secret/)

  vi.advanceTimersByTime(1000)
  const online = new QueryClient()
  restoreOfflineCopy(online, 'anna')
  expect(online.getQueryData(items)).toMatchObject([{ id: 'gift', image: null, not_copied: ['photo'] }])
  // With a network, restored data gets the time 0 and so counts as old.
  expect(online.getQueryState(items)?.dataUpdatedAt).toBe(0)

  const offline = new QueryClient()
  vi.stubGlobal('navigator', { onLine: false })
  restoreOfflineCopy(offline, 'anna')
  // The data was set 250 ms before the copy was written and 1000 ms more have passed, so offline
  // it is 1250 ms old.
  expect(offline.getQueryState(items)?.dataUpdatedAt).toBe(Date.now() - 1000 - SNAPSHOT_WRITE_DELAY_MS)

  const stranger = new QueryClient()
  restoreOfflineCopy(stranger, 'ben')
  expect(stranger.getQueryData(items)).toBeUndefined()
})

test('a long list of gifts is kept briefly, and comes back as it was', async () => {
  const queryClient = await keepCopy()
  const gifts = Array.from({ length: 50 }, (_, number) =>
    gift({ id: `gift ${number}`, price: number || null }),
  )
  gifts.splice(0, 1, gift({ id: 'gift 0', not_copied: ['receipt'] }))
  queryClient.setQueryData(items, gifts)
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  const [text = ''] = Object.values(kept)
  // Under half the plain JSON, so the list can't be stored simply as it stands.
  expect(text.length).toBeLessThan(JSON.stringify(gifts).length / 2)

  const later = new QueryClient()
  restoreOfflineCopy(later, 'anna')
  // Going through JSON drops undefined fields, which toStrictEqual would otherwise tell apart from
  // missing ones.
  expect(later.getQueryData(items)).toStrictEqual(JSON.parse(JSON.stringify(gifts)))
})

test('on a weak signal the first answer leaves the rest of the copy as it was', async () => {
  await keepCopy()
  stop()
  const savedAt = Date.now() - SNAPSHOT_WRITE_DELAY_MS
  // As long as maxAge. The space is answered unchanged below, which is no news, so only the age of
  // the copy gets it written.
  vi.advanceTimersByTime(3_600_000)
  const queryClient = new QueryClient({ defaultOptions: { queries: { retry: false } } })
  stop = keepOfflineCopy(queryClient, 'anna', restoreOfflineCopy(queryClient, 'anna'))
  // A failed read leaves the restored data in place with the time 0, by which withCopied knows to
  // give it back its earlier time.
  await queryClient.fetchQuery({ queryKey: items, queryFn: () => Promise.reject() }).catch(() => {})
  queryClient.setQueryData(space, { household: { id: 'household' } })
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  const copied = () =>
    readOfflinePlanningSnapshot('anna')?.queries.map(({ queryKey, updatedAt }) => [queryKey, updatedAt])
  const all = [
    [space, savedAt + 3_600_000 + SNAPSHOT_WRITE_DELAY_MS],
    [items, savedAt],
  ]
  // Only the space was really read again and gets a new time; the gifts stay as old as they were.
  expect(copied()).toEqual(all)

  // A page that was left long ago.
  queryClient.removeQueries({ queryKey: items })
  queryClient.setQueryData(space, { household: { id: 'household' } }, { updatedAt: savedAt + 60_000 })
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  // The gifts are gone from the cache, but the copy still has them.
  expect(copied()).toContainEqual([items, savedAt])
})

test('what was read before somebody came to be hidden leaves the copy', async () => {
  const copied = await keepCopy()
  const rooms = ['planning', 'rooms', 'household']
  copied.setQueryData(rooms, [person({ id: 'eve' }), person({ id: 'nan' })])
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  stop()
  vi.advanceTimersByTime(1000)
  const queryClient = new QueryClient()
  // The copy is handed over without being restored, so the gifts are in the copy alone and not in
  // this client.
  stop = keepOfflineCopy(queryClient, 'anna', readOfflinePlanningSnapshot('anna'))
  // The key of the space has one part only, so its kind is undefined.
  const kinds = () => readOfflinePlanningSnapshot('anna')?.queries.map(({ queryKey }) => queryKey[1])
  // The first round adds somebody and loses nobody, so the gifts are carried over, after what is
  // on the pages. In the second eve is missing, and everything not read again is dropped.
  for (const [people, left] of [
    [
      ['nan', 'eve', 'new'],
      [undefined, 'rooms', 'items'],
    ],
    [
      ['nan', 'new'],
      [undefined, 'rooms'],
    ],
  ] as const) {
    queryClient.setQueryData(space, { household: { id: 'household' } })
    queryClient.setQueryData(
      rooms,
      people.map((id) => person({ id })),
    )
    await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
    expect(kinds()).toEqual(left)
  }
})

test('newer data on screen stays, and a copy that is too old goes', async () => {
  await keepCopy()
  const queryClient = new QueryClient()
  vi.advanceTimersByTime(1000)
  // One second newer than the copy, so restoring passes over this key, though the list is empty.
  queryClient.setQueryData(items, [])
  restoreOfflineCopy(queryClient, 'anna')
  expect(queryClient.getQueryData(items)).toEqual([])

  stop()
  vi.advanceTimersByTime(7 * MS_PER_DAY)
  restoreOfflineCopy(new QueryClient(), 'anna')
  // A copy that is too old is deleted from the device, not just left unused.
  expect(kept).toEqual({})
})

test('nobody who has signed out leaves a copy, also when an answer still comes in', async () => {
  // Set before keepCopy, whose answers still come in but find nobody signed in when the write is
  // due.
  vi.mocked(keptSignIn).mockReturnValue(null)
  await keepCopy()
  expect(kept).toEqual({})
})

test('without a network the copy stays as it is; with one again the household is read anew', async () => {
  const queryClient = await keepCopy()
  // Spread into a new object, as kept itself changes with each write.
  const before = { ...kept }
  onlineManager.setOnline(false)
  queryClient.setQueryData(items, [])
  await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  expect(kept).toEqual(before)

  await refreshHousehold(queryClient)
  // The price watch is no household query, so it isn't marked for reading again.
  expect([space, items, ['price-watch']].map((key) => queryClient.getQueryState(key)?.isInvalidated)).toEqual(
    [true, true, false],
  )
})

test('the copy is written when something in it changed, not whenever a page asks again', async () => {
  await keepCopy()
  stop()
  vi.advanceTimersByTime(1000)
  const queryClient = new QueryClient()
  stop = keepOfflineCopy(queryClient, 'anna', restoreOfflineCopy(queryClient, 'anna'))
  const before = { ...kept }
  const answer = async (key: unknown[], data: unknown) => {
    queryClient.setQueryData(key, data)
    await vi.advanceTimersByTimeAsync(SNAPSHOT_WRITE_DELAY_MS)
  }
  // An equal answer in a new object: the client keeps the object it had, so comparing by identity
  // finds no change.
  await answer(items, structuredClone(queryClient.getQueryData(items)))
  // Neither this longer key nor the price watch belongs in the copy, so new data under them writes
  // nothing.
  await answer([...items, 'gift-detail', 'gift'], [gift()])
  await answer(['price-watch'], ['another'])
  expect(kept).toEqual(before)
  await answer(items, [gift({ name: 'Scarf' })])
  expect(Object.values(kept)[0]).toContain('Scarf')
})
