import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { sampleOffer } from './sample-offer'
import {
  hasUnseenOffers,
  idsNewestLast,
  markOffersSeen,
  readSeenOfferIds,
  SEEN_OFFERS_EVENT,
} from './seen-offers'

const name = 'tovera:awin-offers-seen:v1:anna'
let kept: Record<string, string>
let told: number

beforeEach(() => {
  kept = {}
  told = 0
  const page = new EventTarget()
  page.addEventListener(SEEN_OFFERS_EVENT, () => told++)
  vi.stubGlobal('window', page)
  vi.stubGlobal('localStorage', fakeStorage(kept))
})
afterEach(() => vi.unstubAllGlobals())

test('the latest 1,200 offers count as seen, each where it first stood', () => {
  markOffersSeen('anna', ['1', '2'])
  markOffersSeen('anna', ['2', '1', '3'])
  expect([readSeenOfferIds('anna'), told]).toEqual([['1', '2', '3'], 2])
  expect(hasUnseenOffers('anna', ['3', '4'])).toBe(true)
  expect(hasUnseenOffers('anna', ['3', '1'])).toBe(false)
  expect(hasUnseenOffers('anna', [])).toBe(false)
  expect(hasUnseenOffers('ben', ['1'])).toBe(true)
  expect(hasUnseenOffers(undefined, ['1'])).toBe(false)

  const many = Array.from({ length: 1_300 }, (_, at) => `new ${at}`)
  markOffersSeen('anna', many)
  expect(readSeenOfferIds('anna')).toEqual(many.slice(100))
})

test('of more offers than are remembered only a new one is news, however often they were seen', () => {
  let offers = Array.from({ length: 2_000 }, (_, at) =>
    sampleOffer({ id: `${5_000 - at}`, addedAt: `2026-11-0${1 + (at % 2)}T00:00:00Z` }),
  )
  const isNews = () => hasUnseenOffers('anna', idsNewestLast(offers))
  const look = () => markOffersSeen('anna', idsNewestLast(offers))
  look()
  for (const day of ['03', '04', '05']) {
    offers = [...offers, sampleOffer({ id: day, addedAt: `2026-11-${day}T00:00:00Z` })]
    expect(isNews()).toBe(true)
    look()
    expect(isNews()).toBe(false)
    // Some end, and older ones count in their place.
    offers = offers.slice(50)
    look()
    expect(isNews()).toBe(false)
  }
})

test('storage that is blocked or holds nonsense reads as nothing seen', () => {
  kept[name] = '{"1":true}'
  expect(readSeenOfferIds('anna')).toEqual([])
  kept[name] = '[1,2,"3"]'
  expect(readSeenOfferIds('anna')).toEqual(['3'])
  vi.stubGlobal('localStorage', undefined)
  markOffersSeen('anna', ['1'])
  expect([hasUnseenOffers('anna', ['1']), told]).toEqual([true, 0])
})
