/*
 * Plays through histories of one family and checks after each step that whoever is said to be Dan
 * is shown nothing meant for Dan. A history is a list of names, and family() gives the function
 * for each name along with the two checks. The steps share one family and build on each other, so
 * their order is part of the case.
 */
import { expect, test } from 'vitest'
import { family, type Happening } from '~/tests/people-come-and-go'

// The first entry only completes the title of the test; the second is the history. Happening
// limits the names to those that exist, so a misspelt step fails when types are checked.
test.each<[outlived: string, Happening[]]>([
  [
    'an invitation that was still open',
    ['invited to plan along', 'shown birthdays as Dan', 'opens his links', 'another Christmas'],
  ],
  [
    'what was shared, also when everybody is shown to him by mistake',
    [
      ...(['shown Christmas as Dan', 'Christmas ends for him', 'shown everybody at Christmas'] as const),
      ...(['gets links to both occasions', 'opens his links', 'Christmas ends for him'] as const),
      ...(['invited to plan along', 'opens his links'] as const),
    ],
  ],
  [
    'his account, his membership, and Dan on the list',
    [
      ...(['invited to plan along', 'opens his links', 'said to be Dan', 'deletes his account'] as const),
      ...(['invited to plan along', 'opens his links', 'a gift is deleted and brought back'] as const),
      ...(['taken off the list for good', 'removed', 'gets links to both occasions'] as const),
      ...(['shown Christmas', 'shown the party', 'opens his links', 'invited to plan along'] as const),
      'opens his links',
    ],
  ],
  [
    'the gifts of an occasion, and its year',
    [
      ...(['shown the surprise as Dan', 'gets links to both occasions', 'opens his links'] as const),
      ...(['the party loses the gifts he sees', 'a gift moves to the surprise'] as const),
      ...(['the surprise loses its gifts', 'the occasions are over', 'invited to plan along'] as const),
      'opens his links',
    ],
  ],
  [
    'what an older tab saves',
    [
      ...(['shown birthdays', 'opens his links', 'corrected to be Dan', 'an older tab saves'] as const),
      ...(['said to be Mum, and no longer', 'an older tab saves', 'invited to plan along'] as const),
      'opens his links',
    ],
  ],
  [
    'his name on the list, also when he was gone for good',
    [
      ...(['invited to plan along', 'opens his links', 'said to be Dan', 'deleted and added again'] as const),
      ...(['taken off the list for good', 'deleted and added again'] as const),
      ...(['added under a wrong name instead, and renamed', 'taken off the list for good'] as const),
      ...(['added under a wrong name instead, and renamed', 'an earlier entry of his returns'] as const),
      'his name is given to another entry',
    ],
  ],
  [
    'what he thought of himself',
    [
      ...(['invited to plan along', 'opens his links', 'said to be Dan'] as const),
      'a gift he thought of is for him, then for nobody',
    ],
  ],
])('whoever is said to be Dan sees nothing that is for Dan. That outlives %s', async (_outlived, order) => {
  // A new family for each history, so nothing carries over from the one before.
  const { happenings, leaks, othersSeeSecrets } = await family()
  // Checked after each step and not just at the end, because a leak may open with one step and
  // close with the next.
  for (const what of order) {
    await happenings[what]()
    // The step's name stands on both sides so that a failure says after which one it happened. No
    // leaks alone would also be true if nobody saw anything, so the others must still see the
    // secrets.
    expect([what, await leaks(), await othersSeeSecrets()]).toEqual([what, [], true])
  }
})
