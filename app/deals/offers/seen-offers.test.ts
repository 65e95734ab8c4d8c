import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fakeStorage } from '~/tests/fake-storage'
import { hasUnseenOffers, markOffersSeen, readSeenOfferIds, SEEN_OFFERS_EVENT } from './seen-offers'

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

test('storage that is blocked or holds nonsense reads as nothing seen', () => {
  kept[name] = '{"1":true}'
  expect(readSeenOfferIds('anna')).toEqual([])
  kept[name] = '[1,2,"3"]'
  expect(readSeenOfferIds('anna')).toEqual(['3'])
  vi.stubGlobal('localStorage', undefined)
  markOffersSeen('anna', ['1'])
  expect([hasUnseenOffers('anna', ['1']), told]).toEqual([true, 0])
})
