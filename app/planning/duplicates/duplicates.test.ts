/*
 * Checks the search for duplicate gifts and namesakes, and the asking that follows. The searches
 * are plain functions over lists of examples, so most cases build a gift or person, search and
 * look at the reason or the id. The last test needs a window, which it puts in place itself and
 * which is taken away again after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { gift, person } from '~/tests/examples'
import { findRecipientDuplicate, findRecipientSetDuplicate, findStashDuplicate } from './duplicate-match'
import {
  askDuplicateDecision,
  DUPLICATE_PREVENTION_EVENT,
  type DuplicateQuestion,
} from './duplicate-question'
import { findSamePerson } from './same-person'

afterEach(() => vi.unstubAllGlobals())

/**
 * Saves one gift for Anna and tells by what a typed one matches it, or undefined when it doesn't.
 */
const reason = (saved: Parameters<typeof gift>[0], title: string, url?: string, brand?: string) =>
  findRecipientDuplicate([gift({ room_ids: ['anna'], ...saved })], 'anna', { title, url, brand })?.reason

// In the first case the fragment, both tracking parameters, the last slash and the capitals all
// go. In the second the rewritten query turns "%20" into "+", so the typed link has to be
// rewritten too, though it has nothing to remove. In the third "id" stays and keeps the products
// apart.
test.each([
  [
    'the same link',
    'https://Shop.test/Train/?utm_source=mail&FBCLID=1#top',
    'https://shop.test/train',
    'same_link',
  ],
  [
    'the same link, come by mail',
    'https://shop.test/p?q=wooden%20train&utm_source=mail',
    'https://shop.test/p?q=wooden%20train',
    'same_link',
  ],
  ['another product of the shop', 'https://shop.test/p?id=1', 'https://shop.test/p?id=2', undefined],
])('%s', (_what, saved, typed, found) =>
  expect(reason({ source_url: saved }, 'Wooden train', typed)).toBe(found),
)

// "Lego" has one word to compare, too few for similarity. The wooden trains share two of three
// words, below the three quarters needed. The Cyrillic titles both become empty, which must not
// make them equal.
test.each([
  ['LEGO: Set!', 'lego set', 'same_title'],
  ['The LEGO Set!', 'Lego', undefined],
  ['Wooden train track', 'Wooden train set deluxe', undefined],
  ['Wireless noise cancelling headphones', 'Noise cancelling wireless headphones black', 'similar_title'],
  ['Пазл', 'Шарф', undefined],
])('%s and %s are compared by their words', (saved, typed, found) => {
  expect(reason({ name: saved }, typed)).toBe(found)
})

test('a link anywhere is surer than a title further up', () => {
  const gifts = [
    gift({ id: 'title', room_ids: ['anna'] }),
    gift({ id: 'link', room_ids: ['anna'], name: 'Shawl', retailer_url: 'https://shop.test/scarf' }),
  ]
  const candidate = { title: 'Scarf', url: 'https://shop.test/scarf' }
  expect(findRecipientDuplicate(gifts, 'anna', candidate)?.item.id).toBe('link')
  // With the surer gift left out, as when it is the one being edited, the title further up is
  // found.
  expect(findRecipientDuplicate(gifts, 'anna', candidate, 'link')?.item.id).toBe('title')
})

test('a gift is compared within its occasion, for the same people; the stash with everything', () => {
  const saved = gift({ room_ids: ['anna', 'ben'], occasion_year: 2026 })
  const scarf = { title: 'Scarf', occasion: 'christmas', occasionYear: 2026 }
  // Order and repetition of the people don't matter, and the first one asked for comes back.
  expect(findRecipientSetDuplicate([saved], ['ben', 'anna', 'ben'], scarf)?.roomId).toBe('ben')
  expect(findRecipientSetDuplicate([saved], ['anna'], scarf)).toBeNull()
  expect(findRecipientSetDuplicate([saved], ['anna', 'ben'], { ...scarf, occasionYear: 2027 })).toBeNull()
  expect(findRecipientSetDuplicate([saved], ['anna', 'ben'], { ...scarf, occasion: 'birthday' })).toBeNull()
  // The birthday gift is found for a Christmas candidate, because the stash search passes no
  // occasion on.
  expect(findStashDuplicate([gift({ is_stash: true, occasion: 'birthday' })], scarf)?.reason).toBe(
    'same_title',
  )
})

test('what went back to the shop is nothing that anybody has, nor is what was given away from the stash', () => {
  // Tries the same gift twice, first as Tom's and then as stashed, and returns the two results in
  // that order.
  const finds = (saved: Parameters<typeof gift>[0]) => {
    const scarf = gift({ status: 'bought', room_ids: ['tom'], ...saved })
    const title = { title: 'Scarf' }
    const stashed = { ...scarf, is_stash: true }
    return [!!findRecipientSetDuplicate([scarf], ['tom'], title), !!findStashDuplicate([stashed], title)]
  }
  expect(finds({})).toEqual([true, true])
  expect(finds({ return_resolved: true })).toEqual([false, false])
  expect(finds({ tags: ['return_stage:returned'] })).toEqual([false, false])
  // Tom has it.
  expect(finds({ tags: ['gift:given'] })).toEqual([true, false])
})

test('a namesake is surely the same person when the birthday fits', () => {
  // The archived Sam has the right birthday too but is no secret, so he must not be found.
  const born = { birthday_day: 4, birthday_month: 5 }
  const rooms = [
    person({ id: 'gone', name: 'Sam', archived: true, ...born }),
    person({ id: 'other', name: 'Sam' }),
    person({ id: 'sam', name: 'sam ', ...born }),
  ]
  expect(findSamePerson(rooms, { name: 'Sam', ...born })).toMatchObject({
    room: { id: 'sam' },
    highConfidence: true,
  })
  // Without a birthday to compare, the first namesake in the list is taken, and not surely.
  expect(findSamePerson(rooms, { name: 'Sam' })).toMatchObject({
    room: { id: 'other' },
    highConfidence: false,
  })
  // A blank name matches nobody.
  expect(findSamePerson(rooms, { name: ' ' })).toBeNull()
  const secret = person({ id: 'secret', name: 'Ben', archived: true, is_kept_secret: true })
  expect(findSamePerson([secret], { name: 'ben' })).toMatchObject({ room: { id: 'secret' } })
  const listed = person({ id: 'listed', name: 'Ben' })
  // The secret Ben comes first although he is archived and stands later in the list.
  expect(findSamePerson([listed, secret], { name: 'ben' })).toMatchObject({ room: { id: 'secret' } })
  const back = { ...secret, id: 'back', archived: false }
  // Of two secret namesakes the one still on the list is taken.
  expect(findSamePerson([secret, back], { name: 'ben' })).toMatchObject({ room: { id: 'back' } })
  // Once he is no secret, being archived rules him out.
  expect(findSamePerson([{ ...secret, is_kept_secret: false }], { name: 'ben' })).toBeNull()
})

test('somebody answers the question, or the save goes on', async () => {
  const question: DuplicateQuestion = {
    kind: 'person',
    reason: 'same_person',
    existingId: 'sam',
    existingLabel: 'Sam',
    highConfidence: true,
    isOffList: false,
  }
  // A bare EventTarget will do, as asking needs no more of the window than dispatchEvent.
  const window = new EventTarget()
  vi.stubGlobal('window', window)
  // Nobody listens yet.
  expect(await askDuplicateDecision(question)).toBe('save_anyway')

  window.addEventListener(DUPLICATE_PREVENTION_EVENT, (event) => {
    event.preventDefault()
    // The answer comes after the dispatch is over, so this also shows that a claim alone holds
    // back "save_anyway".
    if (event instanceof CustomEvent) setTimeout(() => event.detail.respond('use_existing'))
  })
  expect(await askDuplicateDecision(question)).toBe('use_existing')
})
