/*
 * Checks the concierge's state and evidence labels for small sets of facts, and which gifts count
 * as learned signals. `guidance` starts from a named person of whom nothing is known, so each case
 * gives only what differs, and flattens the result to the state followed by its labels.
 */
import { expect, test } from 'vitest'
import { conciergeGuidance } from './concierge-guidance'
import { learnedGiftSignals } from './learned-gift-signals'

const guidance = (changes: Partial<Parameters<typeof conciergeGuidance>[0]>) => {
  const known = { savedEvidenceCount: 0, learnedEvidenceCount: 0, budgetMax: null }
  const { state, evidence } = conciergeGuidance({
    recipientName: 'Mum',
    occasion: 'christmas',
    ...known,
    ...changes,
  })
  return [state, ...evidence.map(({ label }) => label)]
}

test('one detail is enough to start, a budget alone is not', () => {
  expect(guidance({ recipientName: null })).toEqual(['choose-person'])
  expect(guidance({ budgetMax: 25 })).toEqual(['add-clue', 'Budget · up to £25'])
  expect(guidance({ savedEvidenceCount: 1 })).toEqual(['ready', 'Saved profile · 1 detail'])
  expect(guidance({ learnedEvidenceCount: 6 })).toEqual(['ready', 'Loved/Liked history · 6 signals'])
})

test('only gifts that were bought and went down well tell something', () => {
  const gift = (name: string, brand: string | null, reaction = 'loved', status = 'bought' as const) => ({
    name,
    brand,
    status,
    tags: [`reaction:${reaction}`],
  })
  const gifts = [
    gift('Yoga mat', 'Acme'),
    gift('Camping stove', 'ACME', 'good'),
    gift('Perfume', 'Else', 'not_a_hit'),
    { ...gift('Novel', 'Press'), status: 'need_to_get' as const },
  ]
  // The perfume fails on its reaction and the novel on its status. "Acme" and "ACME" merge into
  // the first spelling.
  expect(learnedGiftSignals(gifts)).toEqual({ brands: ['Acme'], interests: ['Sport & outdoors'] })
  // Seven different brands go in, and the function keeps six at most.
  expect(learnedGiftSignals('abcdefg'.split('').map((brand) => gift('', brand))).brands).toHaveLength(6)
})
