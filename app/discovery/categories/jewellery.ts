/*
 * Decides from a title, with some help from the shop's name, whether a product is wearable
 * jewellery to give, and ranks it. A title first has to get past the retailer check and the
 * exclusions; then the first matching entry of pieces sets group, base priority and reason. Vague
 * offers without a precious material or brand go to review, and the rest earn bonuses on their
 * base. Rejections of every kind pass through noGift, so they share one shape with group unknown
 * and priority 0.
 */
import { wordList } from '../words/word-list'
import { firstRuleFor, type GiftClassification } from './word-rules'

type JewelleryGroup =
  | 'watches'
  | 'earrings'
  | 'necklaces'
  | 'bracelets'
  | 'rings'
  | 'jewellery-sets'
  | 'other-jewellery'
  | 'unknown'

interface JewelleryClassification extends GiftClassification {
  group: JewelleryGroup
  /**
   * Set independently of group: a watch sold with a jewellery set stays under watches and still
   * has true here.
   */
  giftSet: boolean
}

/**
 * Anchored at both ends, so only the whole trimmed name counts; a shop name with one more word
 * passes.
 */
const otherRetailer = /^(?:stackers|baker\s*ross|the\s*kid\s*collective)$/i

/**
 * Serves as the exception to the empty box rule: once a title names a piece, the box is taken as
 * its packaging.
 */
const wearable = wordList(`
  necklace(s), pendant(s), locket(s), bracelet(s), bangle(s), anklet(s), ring(s), earring(s), brooch(es)
  watch(es), cufflink(s)
`)

/**
 * Checked before any piece is looked for, so a title with both a necklace and a scarf is turned
 * away. Where several rules fit, their order settles the reason: "Phone case with ring" gets the
 * phone reason, although phone cases are listed under not-wearable-jewellery too.
 */
const exclusions = [
  {
    reason: 'mobile-phone-accessory',
    words: wordList(`
      iphone, smartphone, mobile·phone(s), galaxy·s#, phone·case(s), lens·film(s), magnetic·phone·case
      phone·cord(s)
    `),
  },
  {
    reason: 'illuminated-gift-box',
    words: wordList('[lighted|illuminated|led·glowing|glowing] {90} [box(es)|case(s)]'),
  },
  {
    reason: 'childrens-jewellery',
    words: wordList(`
      kid(s), children(')s, for children, toddler(s), baby, babies, junior, preschool, schoolgirl(s)
      schoolboy(s), primary·school, elementary·school, teenager(s), young·teen(s)
      (little·)girl(s), (little·)boy(s)
    `),
  },
  {
    reason: 'costume-or-toy-jewellery',
    words: wordList(`
      [toy|pretend|play|dress-up|princess]·jewel(le|e)ry
      toy·bracelet(s), toy·necklace(s), toy·ring(s), toy·watch(es)
      plastic·(toy·)[ring(s)|bracelet(s)|jewel(le|e)ry]
      fancy·dress·[jewel(le|e)ry|accessories], party-bag·[ring(s)|bracelet(s)|jewel(le|e)ry]
      jewel(le|e)ry·party·favo(u)r(s), jewel(le|e)ry·sticker(s)
    `),
  },
  {
    reason: 'jewellery-making-materials',
    words: wordList(`
      make·your·own, [jewel(le|e)ry|bracelet|necklace|ring|earring|bead]·making
      bead·[kit|assortment|pack|set|strand](s), bead·supplies, craft·[bead|set|kit](s)
      (wooden·)bead·[bracelet|necklace|jewel(le|e)ry]·kit(s), [bracelet|necklace|jewel(le|e)ry]·kit(s)
      loom·band(s), jewel(le|e)ry·[craft|diy]·[kit|set](s), diy·bracelet(s), diy·jewel(le|e)ry
      [thread|cord|wire]·for·jewel(le|e)ry, jewel(le|e)ry·[tool|finding|component](s)
      jewel(le|e)ry·repair·kit(s)
    `),
  },
  {
    reason: 'empty-jewellery-gift-box',
    words: wordList('jewel(le|e)ry·(gift·)box(es)'),
    unless: wearable,
  },
  {
    reason: 'storage-or-accessory',
    words: wordList(`
      jewel(le|e)ry·[box(es)|case(s)|organiser(s)|organizer(s)|stand(s)|display(s)|rack(s)|tray(s)|holder(s)]
      [watch(es)|jewel(le|e)ry]·[storage|winder(s)|box(es)|case(s)|strap(s)|band(s)|link(s)|batteries]
      [watch(es)|jewel(le|e)ry]·[charger(s)|tool(s)|repair|stand(s)|display(s)|organi[s|z]er(s)|holder(s)]
      [earring|necklace|bracelet|ring](s)·[display|storage|holder(s)|organi[s|z]er(s)|stand(s)|rack(s)]
      watch·screen·protector(s), key·ring(s), key·chain(s), bag·charm(s), charm·bag(s), phone·ring(s)
      hair·ring(s), hair·clip(s), hair·pin(s), hairband(s), headband(s), shoe·charm(s), zipper·pull(s)
    `),
  },
  {
    reason: 'not-wearable-jewellery',
    words: wordList(`
      clothing, shirt, t(-)shirt, blouse, jumper, sweater, hoodie, jacket, coat, dress, skirt, trousers, jeans
      shoe, slippers, handbag, tote·bag, wallet, purse, scarf, belt, sunglasses, phone·case, sofa, cushion
      pillow, wall·art, ornament, decoration, candle, photo·frame, picture·frame, brochure, catalogue
      notebook, book·of, ring·light, curtain·ring(s), shower·ring(s), binder·ring(s), napkin·ring(s)
      key·holder, watch·tower, watch·stand
    `),
  },
  {
    reason: 'smartwatch-belongs-in-tech',
    words: wordList(`
      smart·watch(es), fitness·tracker(s), activity·tracker(s), apple·watch, garmin·watch
      samsung·(galaxy·)watch, fitbit
    `),
  },
]

const setWords = wordList(`
  jewel(le|e)ry·(gift·)set(s), matching·[necklace|bracelet|earring|ring]·set(s)
  #-[piece|pc]·[jewel(le|e)ry|necklace|bracelet|earring]·set(s)
`)
const preciousMaterials = wordList(`
  sterling·silver, s925, 925·silver, 9ct, 14ct, 18ct, solid·gold, gold·plated, silver·plated, white·gold
  rose·gold, platinum, moissanite, diamond, sapphire, ruby, emerald, gemstone, freshwater·pearl(s), titanium
  stainless·steel, precious·metal, crystal, zircon, cubic·zirconia
`)
const giftOccasions = wordList(`
  gift·box(ed), gift·set, gift·ready, personali[s|z]ed, engraved, birthstone, anniversary, wedding, engagement
  valentine, statement·piece, statement·jewel(le|e)ry
`)
const brands = wordList(`
  Aaria·London, Phoria, Newbridge·Silverware, Brass·and·Bold, Pandora, Swarovski, Thomas·Sabo
  Olivia·Burton, Vivienne·Westwood, Tiffany
`)

/**
 * The order picks the group when a title names several pieces: "Necklace and earring duo" becomes
 * earrings. The entry other-jewellery has to stay last, because its "jewellery set" would
 * otherwise claim "Jewellery set with necklace and earrings" and send it to review for want of a
 * material or brand.
 */
const pieces: { group: JewelleryGroup; base: number; reason: string; words: RegExp }[] = [
  {
    group: 'watches',
    base: 79,
    reason: 'physical-watch',
    words: wordList('wristwatch(es), timepiece(s), (analog|analogue|quartz)·watch(es)'),
  },
  {
    group: 'earrings',
    base: 80,
    reason: 'earrings',
    words: wordList('earring(s), ear·stud(s), ear·cuff(s), ear·hoop(s)'),
  },
  {
    group: 'necklaces',
    base: 80,
    reason: 'necklace',
    words: wordList(`
      necklace(s), pendant(s), locket(s), choker(s), neck·chain(s), chain·necklace(s), neck·piece(s)
    `),
  },
  {
    group: 'bracelets',
    base: 79,
    reason: 'bracelet',
    words: wordList('bracelet(s), bangle(s), anklet(s), wrist·cuff(s)'),
  },
  { group: 'rings', base: 78, reason: 'wearable-ring', words: wordList('ring(s), signet(s)') },
  {
    group: 'other-jewellery',
    base: 75,
    reason: 'wearable-jewellery',
    words: wordList('brooch(es), cufflink(s), tie·clip(s), tie·pin(s), jewel(le|e)ry·[set|gift](s)'),
  },
]
const unclearOffer = wordList('jewel(le|e)ry·[gift|assortment|collection]')

/** Whether something filed under jewellery is a piece one would give, and which. */
export function classifyJewellery(product: {
  title: string
  retailer?: string | null
}): JewelleryClassification {
  const title = product.title.trim()
  const retailer = product.retailer?.trim() ?? ''
  if (!title) return noGift('unrelated', 'missing-title')
  if (otherRetailer.test(retailer)) return noGift('unrelated', 'childrens-crafts-or-storage-retailer')
  const exclusion = firstRuleFor(title, exclusions)
  if (exclusion) return noGift('unrelated', exclusion.reason)

  const piece = firstRuleFor(title, pieces)
  if (!piece) return noGift('review', 'insufficient-wearable-evidence')
  const giftSet = setWords.test(title)
  const isPrecious = preciousMaterials.test(title)
  // The brand may stand in either text and counts once. Unlike otherRetailer this list needs no
  // whole-name match, so "Swarovski UK" qualifies.
  const isBranded = brands.test(title) || brands.test(retailer)
  // A material or brand is enough to lift a vague title over this check. "Jewellery gift set"
  // alone goes to review, but sold by Swarovski it passes with 75 + 4 + 3 = 82.
  if (piece.group === 'other-jewellery' && !isPrecious && !isBranded) {
    if (giftSet) return noGift('review', 'unclear-jewellery-set')
    if (unclearOffer.test(title)) return noGift('review', 'unclear-jewellery-offer')
  }
  // Each kind of bonus counts once, however many of its words appear. "Engraved Pandora sterling
  // silver bracelet" gets 79 + 5 + 4 + 3 = 91; with bases from 75 to 80, gifts range from 75 to
  // 92.
  const bonus = (isPrecious ? 5 : 0) + (giftOccasions.test(title) ? 4 : 0) + (isBranded ? 3 : 0)
  return {
    status: 'gift',
    group: giftSet && piece.group !== 'watches' ? 'jewellery-sets' : piece.group,
    priority: piece.base + bonus,
    giftSet,
    reason: piece.reason,
  }
}

/**
 * As a const this exists only once the module has finished loading, which is enough because
 * classifyJewellery reads it when called. Callers choose between unrelated, for a clear no, and
 * review, for a title that says too little.
 */
const noGift = (status: 'unrelated' | 'review', reason: string): JewelleryClassification => ({
  status,
  group: 'unknown',
  priority: 0,
  giftSet: false,
  reason,
})
