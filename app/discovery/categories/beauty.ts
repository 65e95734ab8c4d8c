/*
 * Decides from a product's title, helped by its category and retailer, whether a beauty item is a
 * gift, of which kind and with what priority. classifyBeauty runs the exclusions first, then
 * gathers evidence of fragrance, brand and kind, and then goes down a ladder of checks where the
 * first that holds returns. The order of those checks is therefore part of the result. The word
 * lists are built once, as the module loads, so a list that another one uses must be declared
 * above it.
 */
import { wordList } from '../words/word-list'
import { anyOf, firstRuleFor, type GiftClassification, type WordRule } from './word-rules'

type BeautyKind =
  | 'fragrance'
  | 'hair-styling'
  | 'grooming'
  | 'beauty-tools'
  | 'makeup'
  | 'skincare'
  | 'bath-body'
  | 'gift-set'
  | 'unknown'

/**
 * giftSet is independent of kind: a brush kit has kind 'beauty-tools' and giftSet true, whereas a
 * recognised gift format has kind 'gift-set' as well.
 */
interface BeautyClassification extends GiftClassification {
  kind: BeautyKind
  giftSet: boolean
}

/**
 * Any field may be absent or null; without a title the product is refused, while the other fields
 * merely add evidence.
 */
interface BeautyProduct {
  title?: string | null
  sourceCategory?: string | null
  sourceCategoryPath?: string | null
  retailer?: string | null
}

/**
 * Serves two ends: in the exclusions it lets a kit through that comes with storage, such as
 * 'Make-up brush set with travel bag', and later it makes that kit a gift at 78.
 */
const brushKits = wordList('[make-up|cosmetic] brush(es) [set|kit](s)')
/**
 * These hint that storage holds something without saying what, which is why 'Make-up bag
 * collection' goes to review instead of being ruled out.
 */
const contentsWords = wordList('collection, filled, includes, containing')

// Up to five words or signs may stand before what is inside.
const statedContents =
  /\b(?:includes?|containing|filled\s+with|complete\s+with)\s+(?:(?:\w+|[&,+])\s+){0,5}(?:(?:lipstick|mascara|perfume|fragrance|serum|eyeshadow|shower\s+gel|bath\s+bomb)s?|brush(?:es)?)\b/i

const storage = wordList(`
  storage, organi[s|z]er(s), rack(s), holder(s), shelves, cabinet(s), make-up bag(s), cosmetic [bag|case](s)
  cosmetic pouch(es), wash bag(s), toiletry [bag|case](s), train case(s), travel bag(s)
  empty [box(es)|case(s)|bottle(s)]
`)

/**
 * Order matters: the storage rule that also asks for a contents word stands before the plain one,
 * which matches the same titles and would answer 'unrelated' for them. Both give way to
 * statedContents or brushKits. In 'Make-up bag filled with two red lipsticks and a gift box', two
 * words stand between 'filled with' and 'lipsticks', within the limit of five, so the title passes
 * and ends as a gift set.
 */
const exclusions: (WordRule & { status: GiftClassification['status'] })[] = [
  {
    status: 'unrelated',
    reason: 'not-beauty',
    words: wordList(`
      laundry, fabric [conditioner|softener], washing [powder|liquid|capsule(s)], air·freshener(s)
      reed diffuser(s), room [diffuser|spray|fragrance](s), home fragrance(s), scented candle(s), wax melt(s)
      car [fragrance|diffuser](s), jewellery, bracelet(s), necklace(s), earring(s), gift·card(s), voucher(s)
      mystery [deal|box|gift], vibrator(s), sex toy(s), t(-)shirt(s), hoodie(s), pillowcase(s), duvet cover(s)
      [makeup|beauty] [book|journal](s), perfume [poster|print](s)
    `),
  },
  {
    status: 'unrelated',
    reason: 'false-fragrance-evidence',
    words: wordList(`
      fragrance-free, perfume [accessory|accessories], perfume [bottle|atomiser|atomizer|vial|dispenser](s)
      [travel|spray|sample|refillable|empty] bottle(s), perfume decant(s), dental floss, [baby|wet|face] wipe(s)
      sunscreen(s), toothpaste, deodorant(s), anti-perspirant(s), [fisherman|knitted] hat(s)
      fashion [top(s)|hat(s)|clothing], pheromone [spray|fragrance|perfume](s)
    `),
  },
  {
    status: 'ordinary',
    reason: 'not-a-gift-ready-product',
    words: wordList('tester(s), [perfume|fragrance] refill(s), refill [pouch(es)|pack(s)|bottle(s)]'),
  },
  {
    status: 'review',
    reason: 'storage-contents-unclear',
    words: { test: (title) => storage.test(title) && contentsWords.test(title) },
    unless: anyOf(statedContents, brushKits),
  },
  {
    status: 'unrelated',
    reason: 'standalone-storage',
    words: storage,
    unless: anyOf(statedContents, brushKits),
  },
  {
    status: 'ordinary',
    reason: 'replacement-or-accessory',
    words: wordList(`
      replacement, spare part(s), attachment(s), storage holder, wall-mount, charger only, charger cable
      refill cartridge(s)
    `),
  },
]

/**
 * A name here makes a fragrance recognisable but doesn't count as premium, so it lifts no makeup,
 * skincare or styling tool. A name that should do both has to stand in both lists, as Tom Ford and
 * Jimmy Choo do.
 */
const fragranceHouses = wordList(`
  Hugo Boss, Lattafa, Armaf, Maison Alhambra, Calvin Klein, Versace, Dolce·[&|and]·Gabbana, Lacoste, Joop
  Burberry, Cacharel, Elizabeth Arden, Frederic Malle, Swiss Arabian, Tom Ford, Police, (Paco )Rabanne
  Issey Miyake, Montblanc, Davidoff, Jimmy Choo, Carolina Herrera
`)
const premiumBrands = wordList(`
  Tom Ford, La Perla, Charlotte Tilbury, Dior, Chanel, Gucci, YSL, Yves Saint Laurent, Guerlain, Herm[e|è]s
  Clarins, Clinique, NARS, M(.)A(.)C(.), Fenty Beauty, Bobbi Brown, Benefit, Urban Decay, Est[e|é]e Lauder
  Lanc[o|ô]me, Perricone·MD, Avant Skincare, Elemis, Dermalogica, Kiehl(')s, La Mer, Augustinus Bader, Olaplex
  Dyson, ghd, Shark Beauty, Jimmy Choo
`)
const premiumRetailers = wordList('perriconemd, avant skincare, christophe robin')
const unverifiedRetailer = wordList('voghion')

const fragranceCategories = wordList('perfume·[&|and]·cologne, perfume(s), fragrance(s), aftershave(s)')
/**
 * Too short to prove a fragrance alone: a mark counts only beside a known brand or a fragrance
 * category, and never beside a device word. 'EDP laptop display panel' has neither support and
 * names devices too.
 */
const concentrationMarks = wordList('edp, edt')
const deviceWords = wordList(`
  laptop, notebook, computer, display(s), screen(s), cable(s), panel(s), touch, fru, replace(s), replacement
`)
/**
 * Kept apart from the wider list below because one of these makes a fragrance recognisable by
 * itself, while a bare 'perfume' or 'fragrance' still needs a brand or a category.
 */
const fragranceTypes = wordList(`
  eau de [parfum|toilette|cologne], eau fra[i|î]che, parfum, aftershave(s), cologne(s)
`)
const fragrances = anyOf(
  fragranceTypes,
  wordList('perfume(s), fragrance(s), the scent, pour homme, pour femme'),
)
/**
 * Cancels the category's evidence alone; a brand or a fragrance type in the title still counts.
 */
const bulkSellers = wordList('factory direct, wholesale, bulk, dating perfume')

// After fragrance, the first that a title names is its kind.
const kinds: { kind: BeautyKind; words: RegExp }[] = [
  {
    kind: 'hair-styling',
    words: wordList(`
      hair·[dryer|straightener|curler|styler](s), curling [iron|wand|tongs], hot air brush, multi-styler, airwrap
      ghd [gold|platinum|chronos|helios], shark flexstyle
    `),
  },
  {
    kind: 'grooming',
    words: wordList(`
      beard [care|kit|oil|grooming], grooming [kit|set], shaving [kit|set], electric [shaver|razor](s)
    `),
  },
  {
    kind: 'beauty-tools',
    words: wordList(`
      make-up brush(es) [set|kit](s), [manicure|pedicure] [set|kit](s), nail (care )set(s)
      beauty [device|tool](s), facial (cleansing )device(s)
    `),
  },
  {
    kind: 'makeup',
    words: wordList(`
      make-up, cosmetic(s), lipstick(s), mascara(s), lip [gloss|perfector|colour|color|balm], eyeshadow(s)
      eye·palette(s), foundation(s), blusher(s), highlighter(s), concealer(s), nail [polish|varnish]
    `),
  },
  {
    kind: 'skincare',
    words: wordList(`
      skin-care, serum(s), moisturi[s|z]er(s), face [cream|mask|oil](s), facial [cream|oil|treatment](s), retinol
      hyaluronic, anti-ag(e)ing
    `),
  },
  {
    kind: 'bath-body',
    words: wordList(`
      bath [bomb|salt|oil|set](s), shower [gel|oil|set](s), body [wash|lotion|scrub|butter|oil], pamper
      aromatherapy
    `),
  },
  {
    kind: 'unknown',
    words: wordList('shampoo, conditioner, hair·[care|mask|treatment|oil|serum|styling]'),
  },
]

const giftSets = wordList(`
  gift·[set(s)|box(es)|collection(s)|kit(s)], discovery [set|kit|collection](s), pamper [set(s)|box(es)|kit(s)]
  [beauty|make-up] advent calendar(s), festive [bath|beauty] cracker(s)
  [bath|beauty|fragrance|skincare|make-up|grooming] [set|bundle|collection](s)
  [miniature(s)|mini(s)] (gift·)set(s), collection [duo|trio], [two|three|four|2|3|4]~piece (gift·)set(s)
`)
/**
 * Stands in for a premium brand on hair tools: 'Salon hair dryer' reaches 75 without one.
 */
const professionalStyling = wordList('professional, salon, multi-styler')
const makeupPresents = wordList(`
  make-up palette(s), eyeshadow palette(s), lip [kit|set](s), nail [care|polish] set(s)
  professional make-up brush set(s)
`)
const everydayToiletries = wordList(`
  shampoo, conditioner, toothpaste, toothbrush(es), deodorant(s), antiperspirant(s), cotton [pad|bud](s)
  [face|wet] wipe(s), soap refill(s), refill [pouch(es)|pack(s)], razor blade(s), sanitary [pad|towel](s)
  shaving foam, basic cleanser(s)
`)
const bathGiftWords = wordList('luxury, handmade, artisan, festive, christmas, pampering')

/** Whether something filed under beauty is a present, and of which kind. */
export function classifyBeauty(product: BeautyProduct): BeautyClassification {
  const title = product.title?.trim() ?? ''
  if (!title) return noGift('unrelated', 'missing-title')
  // Exclusions come before any evidence is weighed, so a brand can't rescue a title: 'Chanel
  // perfume tester' ends here.
  const exclusion = firstRuleFor(title, exclusions)
  if (exclusion) return noGift(exclusion.status, exclusion.reason)

  const category = [product.sourceCategory, product.sourceCategoryPath].filter(Boolean).join(' ')
  const isFiledAsFragrance = fragranceCategories.test(category)
  const isPremium = premiumBrands.test(title)
  const isKnownBrand = isPremium || fragranceHouses.test(title)
  const namesConcentration =
    concentrationMarks.test(title) && (isKnownBrand || isFiledAsFragrance) && !deviceWords.test(title)
  const isFragrance = namesConcentration || fragrances.test(title)
  // Keeps each kind that matches, in the order of the kinds list. Later checks search them all,
  // while the result carries the first: 'Make-up brush set' gives beauty-tools, then makeup.
  const named = kinds.filter(({ words }) => words.test(title)).map(({ kind }) => kind)
  // The catch-all 'unknown' counts as a match, so 'Olaplex shampoo' gets past this line and is
  // judged as a toiletry instead of going to review.
  if (!isFragrance && named.length === 0) return noGift('review', 'insufficient-product-evidence')

  const kind = isFragrance ? 'fragrance' : (named[0] ?? 'unknown')
  const retailer = product.retailer ?? ''
  // Must stand before the gift-set check, or 'Fragrance gift set' from this retailer would get 100
  // without a known brand.
  if (isFragrance && unverifiedRetailer.test(retailer) && !isKnownBrand) {
    return noGift('review', 'fragrance-manufacturer-unverified', kind)
  }
  if (giftSets.test(title)) return gift('gift-set', 100, 'verified-beauty-gift-format', true)
  // Both outcomes return, so below this block the title is no fragrance and kind is the first
  // entry of named.
  if (isFragrance) {
    const isRecognisable =
      namesConcentration ||
      isKnownBrand ||
      fragranceTypes.test(title) ||
      (isFiledAsFragrance && !bulkSellers.test(title))
    return isRecognisable
      ? gift(kind, 85, 'recognisable-standalone-fragrance')
      : noGift('review', 'fragrance-identity-unclear', kind)
  }
  // hair-styling leads the kinds list, so whenever named includes it here, kind is hair-styling
  // too.
  if (named.includes('hair-styling') && (isPremium || professionalStyling.test(title))) {
    return gift(kind, 75, 'complete-premium-styling-tool')
  }
  if (makeupPresents.test(title)) return gift('makeup', 78, 'complete-makeup-present')
  if (brushKits.test(title)) return gift('beauty-tools', 78, 'complete-cosmetic-brush-kit', true)
  // Placed ahead of the premium check, so a brand doesn't lift a toiletry: 'Dior shampoo and face
  // cream' stops here, though its cream would earn 68 below.
  if (everydayToiletries.test(title)) return noGift('ordinary', 'everyday-toiletry', kind)
  const isSelected = named.some((each) => ['makeup', 'skincare', 'grooming', 'beauty-tools'].includes(each))
  // The shop can stand in for the brand: 'Face cream' gets 68 from Avant Skincare and otherwise
  // falls through to 'ordinary'.
  if (isSelected && (isPremium || premiumRetailers.test(retailer))) {
    return gift(kind, 68, 'selected-premium-beauty-product')
  }
  // kind may differ from bath-body here: 'Luxury lipstick and bath bomb' gets this rule's 60 but
  // keeps makeup, which comes earlier in the list.
  if (named.includes('bath-body') && bathGiftWords.test(title)) {
    return gift(kind, 60, 'gift-worthy-bath-product')
  }
  return noGift('ordinary', 'no-clear-gift-evidence', kind)
}

/**
 * giftSet defaults to false; the gift-format and brush-kit checks are the two that pass true.
 * Standing below classifyBeauty does no harm, since the constant is read when that function runs,
 * not when it is declared.
 */
const gift = (kind: BeautyKind, priority: number, reason: string, giftSet = false): BeautyClassification => ({
  status: 'gift',
  kind,
  priority,
  giftSet,
  reason,
})

/**
 * Fixes priority at 0 and giftSet at false for each refusal; kind stays 'unknown' where the
 * refusal comes before a kind is worked out.
 */
const noGift = (
  status: GiftClassification['status'],
  reason: string,
  kind: BeautyKind = 'unknown',
): BeautyClassification => ({ status, kind, priority: 0, giftSet: false, reason })
