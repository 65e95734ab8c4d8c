import { type Fed, type Thing, type Trade, thingOf } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'
import { isForAdults, suitedAges } from './suited-ages'

/** What a product says of its shop, by itself: a good part of such makes a shop for adults, for pets or for children. */
export function tradeOf(fed: Fed & { retailer: string }, sorted: Thing): Trade[] {
  const product = { ...fed, trade: null }
  const thing = fed.trade ? thingOf(product) : sorted
  if (thing.isRude) return ['rude', 'adults']
  const isForPets = thing.filedIn?.id === 'pet' || thing.mentions.some((subject) => PETS.has(subject))
  if (isForPets || forPets.test(fed.retailer)) return ['pets']
  if (thing.department?.id === 'book' || forReaders.test(fed.retailer)) return ['books']
  if (isForAdults(product, thing)) return ['adults']
  const isAmongToys = thing.shelves.includes('toys') || thing.shelves.includes('baby')
  return isAmongToys || suitedAges(product, thing).best[1] < 13 ? ['children'] : []
}

const PETS = new Set(['dogs', 'cats', 'rabbits'])
const forReaders = wordList('books, bookshop(s), bookstore(s), booksellers')
const forPets = wordList(
  'pet(s), paw(s), woof, whisker(s), hound(s), pooch(es), kennel(s), fur, wag(s), waggy, waggle, purr(s), meow',
)
