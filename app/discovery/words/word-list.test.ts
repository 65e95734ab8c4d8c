/*
 * Checks the word-list notation by compiling each list and trying it on texts that must match and
 * texts that must not, then covers matching at the start and finding the last match.
 */
import { expect, test } from 'vitest'
import { lastMatchIndex, openingWords, wordList } from './word-list'

// 'gift_set' fails because an underscore counts as a word character. With {10}, " with " fits
// between the terms, but " that comes with " is 17 characters.
test.each([
  ['gift(s)', ['Gift', 'two GIFTS!'], ['gifted', 'regift', 'gift_set']],
  ['watch(es), ring', ['watches', 'a ring'], ['watchs', 'rings']],
  ['[toy|play] kitchen(s)', ['toy  kitchen', 'play kitchens'], ['kitchen', 'toykitchen']],
  ['gaming (rgb |wired )mouse', ['gaming mouse', 'gaming rgb mouse'], ['gaming red mouse']],
  ['video·game', ['videogame', 'video game'], ['video-game']],
  ['joy-con', ['joy-con', 'joy con', 'joycon'], ['joy - con']],
  ['t(-)shirt', ['t-shirt', 'tshirt'], ['t shirt']],
  ['wi~fi', ['wifi', 'wi - fi'], ['wi.fi']],
  ['pack of #', ['pack of 12'], ['pack of twelve', 'pack of 12cm']],
  ['laptop {10} rtx', ['laptop rtx', 'laptop with rtx'], ['laptops, rtx', 'laptop that comes with rtx']],
  ["collector(')s, b&b", ["collector's", 'collectors', 'B&B'], ['collector', 'b b']],
])('%s', (list, held, missing) => {
  const words = wordList(list)
  expect(held.filter((text) => !words.test(text))).toEqual([])
  expect(missing.filter((text) => words.test(text))).toEqual([])
})

test('opening words count only at the start, and a last match is found from the end', () => {
  expect(openingWords('brio').test('Brio train')).toBe(true)
  expect(openingWords('brio').test('A Brio train')).toBe(false)
  // Matches begin at 0 and 5, and the later one wins.
  expect(lastMatchIndex('toy, toys and tools', wordList('toy(s)'))).toBe(5)
  expect(lastMatchIndex('tools', wordList('toy(s)'))).toBe(-1)
})
