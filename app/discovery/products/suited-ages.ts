import type { ShoppingCategory } from '../categories/subcategories'
import type { Audience } from '../gift-finder/age-groups'
import { ageBandFromAge } from '../gift-finder/audience'
import { wordList } from '../words/word-list'

const NAMED_AGES: [RegExp, Audience[]][] = [
  [wordList('baby, babies, newborn(s), nursery, rattle(s), teether(s)'), ['baby']],
  [wordList('toddler(s), my·first'), ['toddler']],
  [wordList("child, children, children's, kid(s), kid's"), ['toddler', 'child']],
  [wordList('teen(s), teenager(s), teenage'), ['teen']],
  [
    wordList('adult(s), grown-up(s), grandparent(s), grandad, grandma, [500|750|1000|1500|2000] pieces'),
    ['adult'],
  ],
]
const ageInNumbers = /\bages?\s*(\d{1,2})(?:\s*[-–]\s*(\d{1,2}))?/i

// The first that fits counts, by shelf or by category.
const AGES_OF_SHELVES = Object.entries({
  'toys/board-games': 'child teen adult',
  'toys/lego-building': 'child teen',
  'toys/soft-toys': 'baby toddler child',
  'toys/arts-crafts toys/remote-control toys/educational-toys': 'child',
  'books/under-5': 'baby toddler',
  'books/childrens-books books/under-10': 'toddler child',
  'books/young-teens books/young-adult': 'teen',
  'books/dark-romance': 'adult',
  'books/fantasy books/science-fiction': 'teen adult',
  'games_tech/gaming games_tech/headphones hobbies/sports hobbies/music': 'child teen adult',
  'food_hampers/chocolate food_hampers/sweets experiences/family-days-out': 'child teen adult',
  'hobbies/crafts hobbies/baking hobbies/outdoors hobbies/models': 'teen adult',
  'beauty/makeup beauty/skincare beauty/bath-body': 'teen adult',
  toys: 'toddler child',
  'games_tech jewellery experiences': 'teen adult',
}).map(([shelves, ages]) => ({ shelves: shelves.split(' '), ages: ages.split(' ') as Audience[] }))

/** Whom a gift suits: by what its title says, else by where it stands. */
export function suitedAges(title: string, categories: ShoppingCategory[], shelves: string[]): Audience[] {
  const numbers = ageInNumbers.exec(title)?.slice(1).map(ageBandFromAge) ?? []
  const text = title.replace(/young adult/gi, 'teen')
  const named = NAMED_AGES.flatMap(([words, ages]) => (words.test(text) ? ages : []))
  const said = [...numbers.filter((age) => age !== null), ...named]
  if (said.length > 0) return [...new Set(said)]
  const places = [...shelves, ...categories]
  return (
    AGES_OF_SHELVES.find(({ shelves }) => shelves.some((shelf) => places.includes(shelf)))?.ages ?? ['adult']
  )
}
