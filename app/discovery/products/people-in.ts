import { wordList } from '../words/word-list'
import type { Ages } from './stated-ages'

export const ADULTS: Ages = [18, 99]

/** "Kids' scooters" are for some of those who get scooters, "kids' slippers" for others than slippers are. */
export function peopleIn(text: string, [from, to]: Ages): Ages | null {
  const { words, ages } = PEOPLE.find(({ words }) => words.test(text)) ?? {}
  // Neither a nursing pillow nor a mum's hamper is for a baby.
  if (!ages || (from >= 18 && (words === boysAndGirls || ages[1] < 3))) return null
  // "My first sewing kit" is for no toddler.
  if (words === firstOnes && from > 4) return [5, 10]
  // A "womens costume" is no child's.
  if (to < 18 && ages[1] > 18) return ADULTS
  if (to > 18) return ages[1] > 18 ? [Math.max(ages[0], from), 99] : ages
  // Among children's things, a teether is still for a baby.
  if (to < ages[0]) return [from, to]
  const both: Ages = [Math.max(ages[0], from), Math.min(ages[1], to)]
  // What is made for toddlers needs no older child.
  return both[0] < both[1] && ages[1] > 4 ? both : ages
}

/** Grown-ups have "girls' nights" and "toys for boys" too. */
const boysAndGirls = wordList("boy(s), boy's, girl(s), girl's")

const firstOnes = wordList('my·first')

const PEOPLE: { words: RegExp; ages: Ages }[] = [
  { words: wordList('young adult(s)'), ages: [12, 17] },
  {
    words: wordList('for·[adults|mum(s)], adult·[party|game(s)], grown-up(s), couples, lovers'),
    ages: ADULTS,
  },
  {
    words: wordList("adult(s), (wo)men(')s, (wo)men, ladies, gents, (gran)dad, husband, wife"),
    ages: [13, 99],
  },
  { words: wordList("newborn(s), baby, baby's, babies, nursery·toy(s), teether(s)"), ages: [0, 2] },
  { words: wordList('toddler(s), pre-school, balance·bike(s)'), ages: [1, 4] },
  { words: firstOnes, ages: [1, 4] },
  { words: wordList("child, children(')s, children, child's, kid(')s, kid, junior(s)"), ages: [3, 12] },
  { words: boysAndGirls, ages: [3, 12] },
  { words: wordList('teen(s), teenager(s), teenage'), ages: [11, 17] },
]
