/*
 * Checks the search from lists to ranked titles: entries are built, indexed and searched by the
 * real code, and mostly titles or contexts are compared. Small helpers fill in whatever a case
 * doesn't care about, so each case states only what matters to it. The active year is 2026 and
 * today is 1 June 2026 unless a case says otherwise, which fixes what counts as past.
 */
import { expect, test } from 'vitest'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { gift, person } from '~/tests/examples'
import { buildSearchEntries } from './build-search-entries'
import { isWithinOneEdit, rankSearchEntries } from './rank-search-entries'
import type { SearchEntry } from './search-entry'
import { indexSearchEntries } from './search-index'
import { formatSearchDate } from './search-text'
import type { SearchedLists } from './searched-lists'
import type { Steps } from './steps'
import { sharedOccasionEntry, sharedWishlistEntry, wishEntry } from './wishlist-entries'

/**
 * The title doubles as the id, so cases in which entries with alike titles are ordered by id give
 * their own.
 */
const entry = (title: string, about: Partial<SearchEntry> = {}): SearchEntry => ({
  id: title,
  category: 'gifts',
  label: 'Gift',
  title,
  context: '',
  searchText: '',
  historical: false,
  destination: { kind: 'christmas' },
  ...about,
})

/**
 * Runs the indexing to its end without a pause. What is yielded on the way is ignored; the index
 * is the generator's return value, which comes with done.
 */
function finish<Result>(steps: Steps<Result>) {
  for (;;) {
    const step = steps.next()
    if (step.done) return step.value
  }
}

/**
 * Builds a new index for each search, so matches remembered from an earlier query can't affect the
 * result. An undefined limit lets the default of 60 apply.
 */
const search = (entries: Iterable<SearchEntry>, query: string, limit?: number) =>
  rankSearchEntries(finish(indexSearchEntries(entries)), query, limit).map(({ title }) => title)

// "lmap" and "lamp" first differ at place 1, where two letters are swapped and the rest, "p", is
// equal: one slip. In "abcd" and "badc" the rest after the first swap is "cd" against "dc", so it
// takes two. "teddie" without its first differing letter still ends in "e" and not "y".
test.each([
  ['scarff', 'scarf', true],
  ['carf', 'scarf', true],
  ['scurf', 'scarf', true],
  ['lmap', 'lamp', true],
  ['lamp', 'lamp', true],
  ['teddie', 'teddy', false],
  ['palm', 'lamp', false],
  ['lampen', 'lamp', false],
  ['abcd', 'badc', false],
])('%s for %s is one slip: %s', (typed, meant, expected) => {
  // Asked both ways, since words of unequal length take another branch depending on which is the
  // longer.
  expect(isWithinOneEdit(typed, meant)).toBe(expected)
  expect(isWithinOneEdit(meant, typed)).toBe(expected)
})

// For "lamp", six ranks times two counts of slips make 12 classes: Lamp falls into 0, Lampshade 2,
// Desk lamp 4, Context 6, Rest 8 and the misspelt Lmap 11. "mun" has fewer than four letters, so
// no slip is allowed. "Theo’s" stays one word in the query but is split in the index, so it is
// found through the whole text.
test.each<[string, string, SearchEntry[], string[]]>([
  ['part of a word', 'car', [entry('Scarf'), entry('Gloves')], ['Scarf']],
  ['a slip in a longer word', 'scarff', [entry('Scarf')], ['Scarf']],
  ['no slip in a short word', 'mun', [entry('Mum')], []],
  ['only spaces', '  ', [entry('Mum')], []],
  [
    'all words in any order',
    ' SANTA  secret',
    [entry('Secret Santa gifts'), entry('Santa')],
    ['Secret Santa gifts'],
  ],
  ['words without their accents', 'zoe', [entry('Zoë')], ['Zoë']],
  ["a phone's apostrophe", 'Theo’s', [entry("Theo's party"), entry('Theo')], ["Theo's party"]],
  [
    'the title first: whole, its start, inside; then the context, then the rest',
    'lamp',
    [
      entry('Rest', { searchText: 'a lamp' }),
      entry('Context', { context: 'Lamp shop' }),
      entry('Desk lamp'),
      entry('Lampshade'),
      entry('Lamp'),
      entry('Lmap'),
    ],
    ['Lamp', 'Lampshade', 'Desk lamp', 'Context', 'Rest', 'Lmap'],
  ],
  [
    'fewer slips, then what is current, then the alphabet without case and accents, then the id',
    'gift book',
    [
      entry('éclair', { searchText: 'book gift', id: 'b' }),
      entry('Eclair', { searchText: 'book gift', id: 'a' }),
      entry('Anna', { searchText: 'book gift', historical: true }),
      entry('Zebra', { searchText: 'book gift' }),
      entry('Ant', { searchText: 'bok gift' }),
    ],
    ['Eclair', 'éclair', 'Zebra', 'Anna', 'Ant'],
  ],
])('finds %s', (_what, query, entries, found) => expect(search(entries, query)).toEqual(found))

test('shows the sixty best of many, in order', () => {
  // The zeros in front make the order of the alphabet that of the numbers.
  const many = Array.from({ length: 1500 }, (_, number) => entry(`Gift ${String(number).padStart(4, '0')}`))
  // Sorted by last digit, the first sixty handed in all end in 0, so the right answer depends on
  // the index being sorted.
  const mixed = many.toSorted((one, other) => one.title.slice(-1).localeCompare(other.title.slice(-1)))
  expect(search(mixed, 'gift')).toEqual(many.slice(0, 60).map(({ title }) => title))
  // A limit of 0 is raised to 1.
  expect(search(mixed, 'gift', 0)).toHaveLength(1)
})

const occasion = (about: Partial<UpcomingOccasion>): UpcomingOccasion => ({
  id: 'wedding',
  household_id: 'household',
  name: 'Wedding',
  occasion_date: null,
  occasion_type: 'wedding',
  recurrence_rule: 'none',
  archived_at: null,
  created_at: '',
  updated_at: '',
  ...about,
})

/**
 * Spreading runs the generator to its end. The three lasting plans are in every result, so a query
 * that matches their words would find them too.
 */
const entriesOf = (lists: Partial<SearchedLists>) => [
  ...buildSearchEntries({
    rooms: [],
    items: [],
    occasions: [],
    more: [],
    activeChristmasYear: 2026,
    today: '2026-06-01',
    ...lists,
  }),
]

/**
 * Her birthday is over by 1 June, which makes a birthday gift of 2026 historical.
 */
const anna = person({ id: 'anna', name: 'Anna', birthday_month: 3, birthday_day: 14 })
/**
 * The spaces around Loft show that the place is trimmed.
 */
const bought = { status: 'bought', storage_location: ' Loft ', occasion_year: 2026 } as const

// The id gone belongs to no room and to no occasion: as a recipient it is left out of the context,
// as an occasion it costs the gift its entry.
test.each([
  ['an idea', { occasion_year: 2026, room_ids: ['anna', 'gone'] }, 'Idea · Anna · Christmas 2026'],
  ['a hidden gift', bought, 'Gift · Christmas 2026 · Stored: Loft'],
  ['a given gift', { ...bought, tags: ['given'] }, 'Gift · Christmas 2026'],
  ['a stashed gift', { ...bought, is_stash: true }, 'Gift · Gift Stash · Stored: Loft'],
  [
    'a stashed gift that is given',
    { ...bought, is_stash: true, tags: ['given'] },
    'Gift · Gift Stash · Given',
  ],
  ['an unsorted idea', { is_stash: true }, 'Idea · Gift Inbox'],
  [
    'a gift on its way back',
    { ...bought, return_by: '2026-07-01', tags: ['return_stage:refund_pending'] },
    'Gift · Christmas 2026 · Refund pending',
  ],
  [
    'a birthday gone by',
    { occasion: 'birthday' as const, occasion_year: 2026, room_ids: ['anna'] },
    'Idea · Anna · Birthday 2026 · Historical',
  ],
  ['a wedding gift', { occasion: 'custom' as const, upcoming_occasion_id: 'wedding' }, 'Idea · Wedding'],
  ['a gift of an unknown occasion', { upcoming_occasion_id: 'gone' }, undefined],
  ['wrapping paper', { is_extra_expense: true }, undefined],
])('says of %s what it is for', (_what, about, context) => {
  // People and plans are in the list as well, so the gift is picked by category; one without an
  // entry gives undefined.
  const entries = entriesOf({ rooms: [anna], items: [gift(about)], occasions: [occasion({})] })
  expect(entries.find(({ category }) => category === 'gifts')?.context).toBe(context)
})

test('lists the plans, with those that are over marked so', () => {
  const entries = entriesOf({
    items: [gift({ occasion_year: 2024 }), gift({ occasion_year: 2026 })],
    occasions: [
      occasion({}),
      occasion({ id: 'a', name: 'Today', occasion_date: '2026-06-01' }),
      occasion({ id: 'b', name: 'Yesterday', occasion_date: '2026-05-31' }),
      occasion({ id: 'c', name: 'Finished', archived_at: '2026-05-01' }),
    ],
  })
  // The gifts that bring in the years have entries of their own, which are left out here. An
  // occasion dated today isn't past yet, one of the day before is, and an archived one is past
  // even without a date.
  const plans = entries.filter(({ category }) => category === 'plans')
  expect(plans.map(({ title, context, historical }) => [title, context, historical])).toEqual([
    ['Christmas', 'Your plan', false],
    ['Birthdays', 'Your plan', false],
    ['My Wishlist', 'Your plan', false],
    ['2024 gift history', 'Historical plan · Christmas & Birthdays', true],
    ['Wedding', 'Undated occasion · No date yet', false],
    ['Today', 'Upcoming occasion · 1 Jun 2026', false],
    ['Yesterday', 'Past occasion · Historical · 31 May 2026', true],
    ['Finished', 'Past occasion · Historical · No date yet', true],
  ])
})

test('finds people by what is known of them, the archived after the others, but nobody who was deleted', () => {
  const rooms = [
    person({ id: 'b', name: 'Ben', interests: 'Gardening', archived: true }),
    person({ id: 'c', name: 'Cleo', notes: 'loves her garden' }),
    person({ id: 'd', name: 'Dan', likes: 'gardens', deletion_pending: true }),
  ]
  // Both hold "garden" only in their search text and so fall into the same class. By the alphabet
  // Ben would come first; being archived puts him behind Cleo.
  expect(search(entriesOf({ rooms }), 'garden')).toEqual(['Cleo', 'Ben'])
})

test('finds hiding places and returns', () => {
  const items = [gift({ ...bought, id: 'a' }), gift({ id: 'b', name: 'Lamp', return_by: '2026-07-01' })]
  expect(search(entriesOf({ items }), 'loft')).toEqual(['Scarf'])
  // The lamp has only a deadline, yet "refund" finds it through the words added for every return.
  expect(search(entriesOf({ items }), 'refund')).toEqual(['Lamp'])
})

test('says of wishes and of what others share where it comes from', () => {
  const shared = { ownerUserId: 'ella', ownerLabel: 'Ella', itemCount: 1 }
  const party = { occasionId: 'party', occasionName: 'Party', occasionDate: '2026-05-31' }
  const more = [
    wishEntry({ id: 'wish', name: 'Mug', selected_options: { colour: 'Blue' } }),
    sharedWishlistEntry(shared),
    sharedWishlistEntry({ ...shared, ownerLabel: 'Shared wishlist', itemCount: 2 }),
    sharedOccasionEntry(party, '2026-06-01'),
  ]
  // One item and two items check the singular and the plural. The party was the day before the
  // date passed in, so it is past.
  expect(more.map(({ title, context }) => [title, context])).toEqual([
    ['Mug', 'My Wishlist'],
    ['Ella’s Wishlist', 'Shared with you · Read only · 1 item'],
    ['Personal Wishlist', 'Shared with you · Read only · 2 items'],
    ['Party', 'Shared with you · Read only · Past occasion · Historical'],
  ])
  // The colour isn't in the title or the context, so it is found through the hidden text.
  expect(search(entriesOf({ more }), 'blue')).toEqual(['Mug'])
})

// A day that doesn't exist, such as 30 February, is shown as it was stored.
test.each([
  [null, 'No date yet'],
  ['2026-02-30', '2026-02-30'],
  ['2026-03-05', '5 Mar 2026'],
])('writes the date %s as %s', (date, text) => expect(formatSearchDate(date)).toBe(text))
