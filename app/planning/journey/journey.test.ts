/*
 * Checks the stages and labels of buildGiftJourney with example gifts, first before their day and
 * then with the past and return cases, and after that the functions that write the given and
 * reaction tags it shares the gift with.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { setGivenTag } from '../gifts/tags'
import type { Item } from '../records'
import { buildGiftJourney } from './gift-journey'
import { readGiftReaction, setGiftReactionTag } from './gift-reaction'

const bought = (about: Partial<Item> = {}) => gift({ status: 'bought', ...about })
/**
 * With this tag a gift needs no wrapping, so its 'wrapped' step is complete although the wrapped
 * flag isn't set.
 */
const noPaper = 'wrapping:not_required'

// Each row holds a name, the gift, the expected label and the keys of all complete steps. 'idea'
// is in every row because that step is complete from the start.
test.each([
  ['an idea', gift(), 'Idea', 'idea'],
  ['something to buy', gift({ status: 'need_to_get' }), 'To buy', 'idea'],
  ['bought in a shop', bought(), 'Arrived', 'idea buy arrived'],
  ['in the post', bought({ ordered: true }), 'Ordered', 'idea buy ordered'],
  [
    'wrapped by the shop, in the post',
    bought({ ordered: true, wrapped: true }),
    'Wrapped',
    'idea buy ordered wrapped',
  ],
  ['in the loft', bought({ storage_location: 'Loft' }), 'Hidden', 'idea buy arrived hidden'],
  ['a voucher', bought({ tags: [noPaper] }), 'Ready', 'idea buy arrived wrapped ready'],
  [
    'given, so no longer hidden',
    bought({ wrapped: true, storage_location: 'Loft', tags: [' GIVEN '] }),
    'Given',
    'idea buy arrived wrapped ready given',
  ],
  [
    'said to be given, but still in the post',
    bought({ ordered: true, tags: ['gift:given', noPaper] }),
    'Ordered',
    'idea buy ordered wrapped',
  ],
])('the journey of %s', (_gift, item, label, complete) => {
  const journey = buildGiftJourney(item)
  expect(journey.label).toBe(label)
  const done = journey.steps.filter((step) => step.complete).map(({ key }) => key)
  expect(done.join(' ')).toBe(complete)
})

// The columns after the gift are isPast, isReady and the label. The returned gift is ready, as it
// was bought and its day is over, but it wasn't kept and so isn't 'Handed over'.
test.each([
  ['bought by somebody else', bought({ purchased_by_other: true }), false, true, 'Ready'],
  ['never wrapped, of last Christmas', bought({ storage_location: 'Loft' }), true, true, 'Handed over'],
  ['on its way back to the shop', bought({ tags: ['return_stage:returned'] }), true, true, 'Ready'],
  ['never bought', gift({ status: 'need_to_get' }), true, false, 'To buy'],
])('a gift %s ends its journey rightly', (_gift, item, isPast, isReady, label) => {
  expect(buildGiftJourney(item, isPast)).toMatchObject({ isReady, label, isGiven: false })
})

test('a gift is given once, and taken back wholly', () => {
  // The other spelling 'Given' is replaced, not kept beside the new tag.
  expect(setGivenTag(['Given', 'mine'], true)).toEqual(['mine', 'gift:given'])
  expect(setGivenTag(['Given', 'mine', 'gift:given'], false)).toEqual(['mine'])
})

test('a gift has one reaction at most', () => {
  const tags = ['reaction:loved', ' Reaction:good', 'mine']
  expect(readGiftReaction({ tags })).toBe('loved')
  expect(readGiftReaction({ tags: ['reaction:bored'] })).toBeNull()
  // Both spellings of the old reaction go, and the new one is added after the tags that stay.
  expect(setGiftReactionTag(tags, 'neutral')).toEqual(['mine', 'reaction:neutral'])
  expect(setGiftReactionTag(tags, null)).toEqual(['mine'])
})
