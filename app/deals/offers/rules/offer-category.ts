import { NON_GIFT_TECH_PATTERN } from '~/app/discovery/categories/gaming'
import { matchesSubcategory } from '~/app/discovery/categories/matches-subcategory'
import { PARTY_FAVOUR_PATTERN } from '~/app/discovery/categories/party-favours'
import { HOME_KEEPSAKE_PATTERN, PUZZLE_GAME_PATTERN } from '~/app/discovery/categories/shared-words'
import { type ShoppingCategory, SUBCATEGORIES_BY_CATEGORY } from '~/app/discovery/categories/subcategories'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { wordList } from '~/app/discovery/words/word-list'

/** A shelf of offers. The last two serve "Games & Tech" and the links that name them. */
export type OfferCategory = 'all' | 'codes' | ShoppingCategory | 'tech' | 'gaming'

export function offerMatchesCategory(offer: AffiliateOffer, category: OfferCategory): boolean {
  const { title, retailer, description } = offer
  switch (category) {
    case 'all':
      return true
    case 'codes':
      return !!offer.voucherCode
    case 'games_tech':
      return (
        ![NON_GIFT_TECH_PATTERN, HOME_KEEPSAKE_PATTERN, PUZZLE_GAME_PATTERN].some((no) => no.test(title)) &&
        (offerMatchesCategory(offer, 'tech') || offerMatchesCategory(offer, 'gaming'))
      )
    case 'books':
      return bookWords.test(`${title} ${retailer}`)
    case 'tech':
      return retailer.toLowerCase().startsWith('earfun') || holdsAny(`${title} ${retailer}`, keywords.tech)
    case 'hobbies':
      return SUBCATEGORIES_BY_CATEGORY.hobbies.some(({ id }) =>
        matchesSubcategory({ title, retailer, description }, 'hobbies', id),
      )
    case 'beauty':
    case 'toys':
    case 'gaming':
      if (category === 'beauty' && HOME_KEEPSAKE_PATTERN.test(title)) return false
      if (category === 'toys' && PARTY_FAVOUR_PATTERN.test(title)) return false
      if (category === 'toys' && PUZZLE_GAME_PATTERN.test(title)) return true
      return holdsAny(`${title} ${retailer} ${description}`, keywords[category])
    default:
      return OFFER_CATEGORY_PATTERNS[category].test(`${title} ${description}`)
  }
}

const holdsAny = (text: string, words: string[]) => {
  const lower = text.toLowerCase()
  return words.some((word) => lower.includes(word))
}

const bookWords = wordList(`
  book(s), novel(s), paperback(s), hardback(s), ebook(s), waterstones, lovereading, bookshop(s), bookstore(s)
`)

const OFFER_CATEGORY_PATTERNS = {
  jewellery: wordList('jewel[le|e]ry, necklace(s), bracelet(s), earring(s), pendant(s), ring(s), watch(es)'),
  home: wordList(`
    home·d[e|é]cor, candle(s), diffuser(s), cushion(s), throw(s), vase(s), picture·frame(s), kitchen·gift(s)
    garden·gift(s), plant·pot(s), planter(s), artificial·plant(s), wall·art, art·print(s), framed·art, painting(s)
    canvas·print(s), cookware, crockery, cutlery, glassware, tableware, air-fryer(s), microwave(s)
    vacuum·cleaner(s), steam·mop(s), ice·maker(s), ice·cream·maker(s), coffee·machine(s), kettle(s), blender(s)
    diy·tool(s), hand·tool(s), power·tool(s), toolkit(s), tool·kit(s), tool·set(s), tool·box(es), screwdriver(s)
    hammer(s), cordless·drill(s)
  `),
  flowers: wordList(`
    flower·bouquet(s), flower·gift(s), flower·arrangement(s), bouquet(s), florist(s), houseplant(s)
    plant·gift·set(s), plant·pot(s), planter(s), vase(s), dried·flower(s)
  `),
  personalised: wordList(`
    personali[s|z]ed, engraved, engraving, monogram(med), custom-made, photo·gift(s)
  `),
  experiences: wordList(`
    experience(s), day(s)·out, escape·room(s), theme·park(s), activity·voucher(s), afternoon·tea
    dining·experience
  `),
  food_hampers: wordList(`
    food·gift(s), hamper(s), chocolate(s), sweet(s), confectionery, fudge, gourmet, snack·box(es), hot·chocolate
    biscuit(s)
  `),
}

/** Found anywhere, also inside a word. */
const keywords = {
  tech: 'tech electronic headphone earbud laptop tablet phone camera speaker smartwatch television'.split(
    ' ',
  ),
  beauty: 'beauty fragrance perfume skincare makeup cosmetic haircare'.split(' '),
  gaming: 'gaming gamer playstation xbox nintendo console controller'.split(' '),
  toys: ['toy', 'lego', 'building blocks', 'doll', 'puzzle', 'board game', 'children'],
}
