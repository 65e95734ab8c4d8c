/*
 * Holds the table of known shops and finds the one a host or link belongs to. Each shop is written
 * as a short positional row, and the rows are expanded once, when the module loads, into objects
 * with defaults filled in and lists split up. A lookup reduces its input to a bare host and walks
 * the objects in the order of the rows, so that order decides between shops whose domains overlap.
 * Names found here take precedence over names built from a host in deriveRetailerName.
 */
import { hostOf, isHostWithin } from './host-of'

/** A shop whose links people share, and how far its product pages can be read. */
interface RetailerInfo {
  /**
   * A plain string to the compiler, which notices neither a duplicate nor a typing error. The
   * tests look up several shops by it, such as smyths and george.
   */
  id: string
  /**
   * What deriveRetailerName answers for a link to this shop. Without an entry the name would be
   * built from the host: marksandspencer.com would give "Marksandspencer" instead of "M&S".
   */
  name: string
  /** Without "www."; their sub-domains count as well. */
  hosts: readonly string[]
  /**
   * A closed set, which the rows borrow through RetailerInfo['tier']: a value added here may be
   * used in a row at once, and a misspelt one there does not compile. Rows that leave it out
   * become link-only.
   */
  tier: 'exact-source' | 'protected-recovery' | 'exact-metadata' | 'identity-only' | 'link-only'
  /** What tells one product from the others there. */
  identity: string
  /** Why the price on the page may not be what somebody pays. */
  concerns: readonly string[]
}

/**
 * Told apart by position alone, so two strings that are swapped still compile. The last two may be
 * left out, but an identity can only be given after a tier. A shop with one domain gives it as a
 * plain string, one with several as an array. The concerns are one string, with a single space
 * between the words.
 */
type Row = [
  id: string,
  name: string,
  hosts: string | string[],
  concerns: string,
  tier?: RetailerInfo['tier'],
  identity?: string,
]

/**
 * These four are whole concern lists that many rows share, not single concerns. Changing one
 * changes every row that names it, so a shop that differs needs its own string in its row.
 */
const personalised = 'variant personalised-price delivery-price'
const bundled = 'variant bundle-price delivery-price'
/**
 * The only one of the four without delivery-price.
 */
const regional = 'variant loyalty-price regional-price'
/**
 * The shortest list: both of its concerns are also in personalised and in bundled.
 */
const plain = 'variant delivery-price'

// The first match counts: George's shop stands on a sub-domain of ASDA's.
// biome-ignore format: one shop a line
const rows: Row[] = [
  ['amazon-uk', 'Amazon', 'amazon.co.uk', 'variant marketplace-seller personalised-price delivery-price', 'exact-source', 'asin'],
  ['argos', 'Argos', 'argos.co.uk', 'variant bundle-price delivery-price', 'exact-source', 'argos-product-id'],
  ['ebay-uk', 'eBay', 'ebay.co.uk', 'variant marketplace-seller auction delivery-price', 'exact-source', 'item-id-and-variation'],
  ['boots', 'Boots', 'boots.com', 'loyalty-price bundle-price variant', 'exact-source', 'boots-product-number'],
  ['john-lewis', 'John Lewis', 'johnlewis.com', 'variant finance-price', 'protected-recovery', 'product-code-and-selected-size'],
  ['smyths', 'Smyths Toys', 'smythstoys.com', 'bundle-price preorder variant', 'protected-recovery', 'toy-product-code'],
  ['lookfantastic', 'LOOKFANTASTIC', 'lookfantastic.com', 'variant loyalty-price personalised-price', 'protected-recovery', 'numeric-product-id-and-size'],
  ['wayfair-uk', 'Wayfair', 'wayfair.co.uk', 'variant bundle-price delivery-price', 'protected-recovery', 'sku-and-piid'],
  ['etsy', 'Etsy', 'etsy.com', 'variant marketplace-seller personalised-price delivery-price regional-price', 'exact-metadata', 'listing-id-and-variation'],
  ['tesco', 'Tesco', 'tesco.com', 'loyalty-price unit-price regional-price', 'exact-metadata', 'product-id-and-pack'],
  ['george', 'George at ASDA', ['george.com', 'direct.asda.com'], 'variant bundle-price', 'identity-only', 'catalogue-product-id-and-unselected-size'],
  ['asda', 'ASDA', 'asda.com', 'loyalty-price unit-price regional-price', 'identity-only', 'product-id-and-pack'],
  ['sainsburys', "Sainsbury's", 'sainsburys.co.uk', 'loyalty-price unit-price regional-price', 'identity-only', 'product-id-and-pack'],
  ['marks-and-spencer', 'M&S', 'marksandspencer.com', 'variant loyalty-price bundle-price', 'identity-only', 'style-colour-and-size'],
  ['next', 'Next', 'next.co.uk', 'variant finance-price', 'exact-metadata', 'item-colour-and-size'],
  ['very', 'Very', 'very.co.uk', 'finance-price variant loyalty-price', 'exact-metadata', 'catalogue-id-and-variant'],
  ['currys', 'Currys', 'currys.co.uk', 'finance-price bundle-price delivery-price', 'exact-metadata', 'product-code-and-model'],
  ['ao', 'AO', 'ao.com', 'finance-price delivery-price bundle-price', 'exact-metadata', 'model-and-colour'],
  ['dunelm', 'Dunelm', 'dunelm.com', 'variant bundle-price', 'exact-metadata', 'style-dimensions-and-colour'],
  ['ikea', 'IKEA', 'ikea.com', 'variant bundle-price loyalty-price delivery-price', 'exact-metadata', 'article-number-and-combination'],
  ['the-entertainer', 'The Entertainer', 'thetoyshop.com', 'bundle-price variant', 'exact-metadata', 'toy-product-id'],
  ['lego', 'LEGO', 'lego.com', 'bundle-price preorder regional-price', 'exact-metadata', 'set-number'],
  ['game', 'GAME', 'game.co.uk', 'preorder variant bundle-price', 'exact-metadata', 'title-platform-edition-and-format'],
  ['waterstones', 'Waterstones', 'waterstones.com', 'variant bundle-price preorder', 'exact-metadata', 'isbn-and-edition'],
  ['tgjones', 'TGJones', 'tgjonesonline.co.uk', 'variant bundle-price delivery-price', 'exact-metadata', 'internal-product-id-and-gtin13'],
  ['whsmith', 'WHSmith (legacy links)', 'whsmith.co.uk', 'bundle-price variant', 'identity-only', 'legacy-book-isbn13-not-tgjones-product-id'],
  ['hm', 'H&M', 'hm.com', 'variant loyalty-price regional-price', 'exact-metadata', 'article-colour-and-size'],
  ['zara', 'Zara', 'zara.com', 'variant regional-price', 'exact-metadata', 'product-colour-and-size'],
  ['asos', 'ASOS', 'asos.com', 'variant marketplace-seller loyalty-price', 'identity-only', 'product-id-and-variant'],
  ['river-island', 'River Island', 'riverisland.com', 'variant', 'identity-only', 'style-colour-and-size'],
  ['sports-direct', 'Sports Direct', 'sportsdirect.com', 'variant loyalty-price', 'identity-only', 'style-colour-and-size'],
  ['jd-sports', 'JD Sports', 'jdsports.co.uk', 'variant loyalty-price', 'identity-only', 'style-colourway-and-shoe-size'],
  ['bm', 'B&M', 'bmstores.co.uk', 'regional-price bundle-price', 'identity-only', 'catalogue-product-reference'],
  ['home-bargains', 'Home Bargains', ['home.bargains', 'homebargains.co.uk'], 'bundle-price regional-price', 'exact-metadata', 'item-id-and-pack'],
  ['not-on-the-high-street', 'Not On The High Street', 'notonthehighstreet.com', 'personalised-price variant marketplace-seller', 'identity-only', 'listing-seller-and-personalisation'],
  ['aliexpress', 'AliExpress', 'aliexpress.com', 'variant marketplace-seller personalised-price regional-price delivery-price', 'identity-only', 'item-id-and-unselected-variant'],
  ['shein', 'SHEIN', ['shein.co.uk', 'shein.com'], 'variant personalised-price regional-price', 'identity-only', 'goods-id-and-sku'],
  ['temu', 'Temu', 'temu.com', 'variant personalised-price bundle-price', 'identity-only', 'product-id-and-selected-pack'],
  ['primark', 'Primark', 'primark.com', personalised],
  ['the-range', 'The Range', 'therange.co.uk', bundled],
  ['superdrug', 'Superdrug', 'superdrug.com', regional],
  ['the-perfume-shop', 'The Perfume Shop', 'theperfumeshop.com', regional],
  ['harrods', 'Harrods', 'harrods.com', bundled],
  ['lakeland', 'Lakeland', 'lakeland.co.uk', bundled],
  ['the-works', 'The Works', 'theworks.co.uk', personalised],
  ['card-factory', 'Card Factory', 'cardfactory.co.uk', personalised],
  ['oliver-bonas', 'Oliver Bonas', 'oliverbonas.com', bundled],
  ['matalan', 'Matalan', 'matalan.co.uk', personalised],
  ['hobbycraft', 'Hobbycraft', 'hobbycraft.co.uk', personalised],
  ['mountain-warehouse', 'Mountain Warehouse', 'mountainwarehouse.com', plain],
  ['menkind', 'Menkind', 'menkind.co.uk', personalised],
  ['firebox', 'Firebox', 'firebox.com', personalised],
  ['moonpig', 'Moonpig', 'moonpig.com', personalised],
  ['funky-pigeon', 'Funky Pigeon', 'funkypigeon.com', personalised],
  ['scribbler', 'Scribbler', 'scribbler.com', personalised],
  ['space-nk', 'Space NK', 'spacenk.com', regional],
  ['sephora-uk', 'Sephora UK', 'sephora.co.uk', regional],
  ['cult-beauty', 'Cult Beauty', 'cultbeauty.co.uk', regional],
  ['beauty-bay', 'Beauty Bay', 'beautybay.com', regional],
  ['lush', 'Lush', 'lush.com', regional],
  ['rituals', 'Rituals', 'rituals.com', regional],
  ['the-body-shop', 'The Body Shop', 'thebodyshop.com', regional],
  ['molton-brown', 'Molton Brown', 'moltonbrown.co.uk', regional],
  ['jo-malone-london', 'Jo Malone London', 'jomalone.co.uk', regional],
  ['hamleys', 'Hamleys', 'hamleys.com', personalised],
  ['forbidden-planet', 'Forbidden Planet', 'forbiddenplanet.com', personalised],
  ['hmv', 'HMV', 'hmv.com', personalised],
  ['cex', 'CeX', 'webuy.com', personalised],
  ['zavvi', 'Zavvi', 'zavvi.com', personalised],
  ['anthropologie', 'Anthropologie', 'anthropologie.com', personalised],
  ['emma-bridgewater', 'Emma Bridgewater', 'emmabridgewater.co.uk', bundled],
  ['robert-dyas', 'Robert Dyas', 'robertdyas.co.uk', bundled],
  ['cox-cox', 'Cox & Cox', 'coxandcox.co.uk', bundled],
  ['uniqlo', 'Uniqlo', 'uniqlo.com', personalised],
  ['fatface', 'FatFace', 'fatface.com', personalised],
  ['joules', 'Joules', 'joules.com', personalised],
  ['seasalt-cornwall', 'Seasalt Cornwall', 'seasaltcornwall.com', personalised],
  ['boden', 'Boden', ['boden.com', 'boden.co.uk'], personalised],
  ['new-look', 'New Look', 'newlook.com', personalised],
  ['superdry', 'Superdry', 'superdry.com', personalised],
  ['white-stuff', 'White Stuff', 'whitestuff.com', personalised],
  ['crew-clothing', 'Crew Clothing', 'crewclothing.co.uk', personalised],
  ['schuh', 'Schuh', 'schuh.co.uk', plain],
  ['office-shoes', 'Office Shoes', 'office.co.uk', plain],
  ['clarks', 'Clarks', 'clarks.com', plain],
  ['dr-martens', 'Dr. Martens', 'drmartens.com', plain],
  ['decathlon', 'Decathlon', 'decathlon.co.uk', plain],
  ['go-outdoors', 'GO Outdoors', 'gooutdoors.co.uk', plain],
  ['cotswold-outdoor', 'Cotswold Outdoor', 'cotswoldoutdoor.com', plain],
  ['blacks', 'Blacks', 'blacks.co.uk', plain],
  ['millets', 'Millets', 'millets.co.uk', plain],
  ['nike', 'Nike', 'nike.com', plain],
  ['adidas', 'Adidas', 'adidas.co.uk', plain],
  ['under-armour', 'Under Armour', 'underarmour.co.uk', plain],
  ['sweaty-betty', 'Sweaty Betty', 'sweatybetty.com', plain],
  ['baker-ross', 'Baker Ross', 'bakerross.co.uk', personalised],
  ['cass-art', 'Cass Art', 'cassart.co.uk', personalised],
  ['ryman', 'Ryman', 'ryman.co.uk', personalised],
  ['papier', 'Papier', 'papier.com', personalised],
  ['lovecrafts', 'LoveCrafts', 'lovecrafts.com', personalised],
  ['pets-at-home', 'Pets at Home', 'petsathome.com', regional],
  ['jollyes', 'Jollyes', 'jollyes.co.uk', regional],
  ['zooplus', 'Zooplus', 'zooplus.co.uk', regional],
  ['viovet', 'VioVet', 'viovet.co.uk', regional],
  ['b-q', 'B&Q', 'diy.com', bundled],
  ['wilko', 'Wilko', 'wilko.com', bundled],
  ['garden-trading', 'Garden Trading', 'gardentrading.co.uk', bundled],
  ['savers', 'Savers', 'savers.co.uk', regional],
  ['flying-tiger-copenhagen', 'Flying Tiger Copenhagen', 'flyingtiger.com', bundled],
  ['s-strene-grene', 'Søstrene Grene', 'sostrenegrene.com', bundled],
  ['accessorize', 'Accessorize', 'accessorize.com', personalised],
  ['warhammer', 'Warhammer', 'warhammer.com', personalised],
]

/**
 * Keeps the order of the rows, which findRetailer depends on. The defaults fill in for rows that
 * stop after the concerns: the row for Schuh gets the tier link-only, the identity
 * shared-link-only, and the concerns variant and delivery-price. Wrapping the hosts in an array
 * and flattening it turns 'asda.com' into a list of one and leaves a list such as George's as it
 * is. Splitting happens at each single space, so a doubled one would add an empty concern.
 */
export const UK_RETAILERS: readonly RetailerInfo[] = rows.map(
  ([id, name, hosts, concerns, tier = 'link-only', identity = 'shared-link-only']) => ({
    id,
    name,
    hosts: [hosts].flat(),
    tier,
    identity,
    concerns: concerns.split(' '),
  }),
)

/**
 * Finds the first shop that has the host or a parent domain of it, or null. For direct.asda.com
 * both George and ASDA would match, and George wins because its row comes earlier;
 * groceries.asda.com is not within George's hosts and goes on to ASDA. A new row for a shop on
 * another shop's sub-domain therefore has to stand above that shop.
 */
export function findRetailer(hostOrLink: string) {
  const host = hostOf(hostOrLink)
  // An empty host equals no entry and ends in none, so unusable input falls through to null
  // without a check of its own. Matching asks for the same host or a dot before the domain, which
  // keeps notsmythstoys.com away from Smyths.
  return UK_RETAILERS.find(({ hosts }) => hosts.some((own) => isHostWithin(host, own))) ?? null
}
