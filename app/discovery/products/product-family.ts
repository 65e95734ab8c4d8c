import { searchTokens } from '../words/search-tokens'
import type { RecommendationProduct } from './recommendation-product'

// The first family that meets a product's words wins. The keys are stored with dismissed products.
const PRODUCT_FAMILIES = Object.entries({
  ring: 'ring rings',
  necklace: 'necklace necklaces pendant pendants chain chains',
  earrings: 'earring earrings stud studs hoop hoops',
  bracelet: 'bracelet bracelets bangle bangles',
  watch: 'watch watches',
  perfume: 'perfume fragrance aftershave cologne',
  candle: 'candle candles',
  mug: 'mug mugs cup cups tumbler tumblers',
  book: 'book books novel novels journal journals',
  puzzle: 'puzzle puzzles jigsaw jigsaws',
  game: 'game games boardgame boardgames',
  bag: 'bag bags backpack backpacks handbag handbags tote totes',
  wallet: 'wallet wallets purse purses cardholder cardholders',
  shoes: 'shoe shoes trainer trainers boot boots slipper slippers',
  top: 'shirt shirts tshirt tshirts tee tees top tops',
  knitwear: 'jumper jumpers sweater sweaters hoodie hoodies cardigan cardigans',
  outerwear: 'coat coats jacket jackets',
  dress: 'dress dresses',
  plush: 'plush plushie plushies teddy teddies softtoy',
  skincare: 'skincare serum serums cream creams moisturiser moisturizers',
  makeup: 'makeup lipstick lipsticks mascara foundation palette palettes',
}).map(([key, words]) => ({ key, words: new Set(words.split(' ')) }))

/** Words that name a kind of thing, and so don't tell two of that kind apart. */
export const FAMILY_WORDS = new Set(PRODUCT_FAMILIES.flatMap(({ words }) => [...words]))

/** What kind of thing a product is: "mug", or "other:widget-deluxe" where no family knows it. */
export function productFamilyKey(product: Pick<RecommendationProduct, 'title' | 'brand' | 'searchTokens'>) {
  const tokens = searchTokens(`${product.title} ${product.searchTokens.join(' ')}`)
  const family = PRODUCT_FAMILIES.find(({ words }) => tokens.some((token) => words.has(token)))
  if (family) return family.key
  const brand = searchTokens(product.brand)
  const telling = tokens.filter((token) => !brand.includes(token)).slice(0, 2)
  return `other:${telling.join('-') || tokens[0] || 'product'}`
}
