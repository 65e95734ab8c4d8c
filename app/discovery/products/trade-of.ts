import { type Fed, isForPeople, type Thing, type Trade, thingOf } from '../kinds-of-gift/thing-of'
import { wordList } from '../words/word-list'
import { isForAdults, suitedAges } from './suited-ages'

/** What a product says of its shop, by itself: a good part of such makes a shop for adults, for pets or for children. */
export function tradeOf(fed: Fed & { retailer: string }, sorted: Thing): Trade[] {
  const product = { ...fed, trade: null }
  const thing = fed.trade ? thingOf(product) : sorted
  if (thing.isRude) return ['rude', 'adults']
  const speaksOfPets = thing.mentions.some((subject) => PETS.has(subject)) && !isForPeople(thing)
  if (thing.filedIn?.id === 'pet' || speaksOfPets) return ['pets']
  if (thing.department?.id === 'book' || forReaders.test(fed.retailer)) return ['books']
  if (isForAdults(product, thing)) return ['adults']
  const isAmongToys = thing.shelves.includes('toys') || thing.shelves.includes('baby')
  return isAmongToys || suitedAges(product, thing).best[1] < 13 ? ['children'] : []
}

const PETS = new Set(['dogs', 'cats', 'rabbits'])
const forReaders = wordList('books, bookshop(s), bookstore(s), booksellers')
