/*
 * Sorts a short text into one gift family, or null when no row fits. The pattern table is built
 * once at load; detectGiftFamily runs the cleaned text through its rows and keeps the family whose
 * match lies furthest along. Two corrections bend that result: words such as "notebook" shut out
 * the book family, and a child mentioned along with an animal or dinosaur can turn the answer into
 * toys.
 */
import { cleanText, searchTokens } from '../words/search-tokens'
import { lastMatchIndex, wordList } from '../words/word-list'

const GIFT_FAMILY_PATTERNS = (
  [
    ['book', 'book(s), novel(s), fiction, paperback(s), hardback(s), hardcover(s)'],
    ['gaming', 'gaming, video·game(s), playstation, xbox, nintendo'],
    ['technology', 'technology, tech, gadget(s)'],
    ['sports_fitness', 'football, soccer, sport(s)·(&|and)·fitness, fitness, gym, running, yoga'],
    ['music', 'music'],
    ['arts_crafts', 'art(s)·(&|and)·craft(s), creative·(&|and)·craft, craft(s)'],
    ['beauty', 'beauty, skincare, makeup, perfume, fragrance'],
    ['fashion', 'fashion, clothing, jewellery'],
    ['food_cooking', 'food·(&|and)·cooking, cooking, kitchen, baking, bakeware'],
    ['gardening', 'gardening, garden gift'],
    ['diy', 'diy'],
    ['motoring', 'car(s)·(&|and)·motoring, motoring, automotive'],
    ['travel', 'travel, luggage'],
    ['toys', 'outdoor play'],
    ['outdoors', 'outdoor(s), camping, hiking'],
    ['pets', 'animal(s)·(&|and)·pet(s), pet(s)'],
    ['photography', 'photography'],
    ['home', 'home·(&|and)·interiors, home gift, interior(s)'],
    ['wellness', 'wellness, relaxation, self·care'],
    ['experience', 'an experience, experience gift'],
    [
      'collectibles',
      `film(s)·(&|and)·tv, movie(s)·(&|and)·tv, character(s)·(&|and)·fandom(s), fandom(s)
       collecting, collectible(s)`,
    ],
    [
      'toys',
      `toy(s), lego, building, doll(s), role·play, vehicles, science·(&|and)·experiment(s)
       game(s)·(&|and)·puzzle(s), educational, sensory play, sensory`,
    ],
  ] as const
).map(([family, words]) => ({ family, words: wordList(words) }))

export type GiftFamily = (typeof GIFT_FAMILY_PATTERNS)[number]['family']

const BOOK_LOOKALIKE_WORDS = new Set(
  ['bookmark', 'bookend', 'calendar', 'costume', 'journal', 'light', 'notebook', 'pen', 'sleeve'].flatMap(
    (word) => [word, `${word}s`],
  ),
)
const childWords = wordList('baby, toddler, child, children, teen, age·#')
const dinosaurs = wordList('dino, dinosaur(s)')
const animals = wordList('animal(s)')
const animalsAndPets = wordList('animal(s)·(&|and)·pet(s)')

/** The kind of gift a short text speaks of: the one it names last, as in "yoga mat in Nintendo colours". */
export function detectGiftFamily(text: unknown, experiencesAllowed = false): GiftFamily | null {
  const cleaned = cleanText(text, 300)
  // One lookalike anywhere shuts out the whole book family, so "novel and pen" ends as null:
  // neither word belongs to another row.
  const noBook = searchTokens(cleaned).some((token) => BOOK_LOOKALIKE_WORDS.has(token))
  let best: { family: GiftFamily | null; at: number } = { family: null, at: -1 }
  for (const { family, words } of GIFT_FAMILY_PATTERNS) {
    if ((family === 'book' && noBook) || (family === 'experience' && !experiencesAllowed)) continue
    const at = lastMatchIndex(cleaned, words)
    // Only a later position replaces the best, so on a tie the earlier row stands and the order of
    // the rows matters.
    if (at > best.at) best = { family, at }
  }
  if (childWords.test(cleaned)) {
    // "Animals and pets" is wording of the pets row, so an animal in it must not count towards
    // toys.
    const animalAt = animalsAndPets.test(cleaned) ? -1 : lastMatchIndex(cleaned, animals)
    // In "Book of dinosaurs for a toddler" the book is at 0 and the dinosaurs at 8, so toys wins;
    // in "Dinosaur book for a toddler" the book at 9 stays. Where no family was found best.at is
    // still -1, and an animal or dinosaur at any position is enough.
    if (Math.max(animalAt, lastMatchIndex(cleaned, dinosaurs)) > best.at) return 'toys'
  }
  return best.family
}
