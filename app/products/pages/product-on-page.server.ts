/*
 * Merges what a page says in its data, social tags, title and heading into one record. The shop is
 * settled first, as titles can only be cleared of it once it is known. Then the product is picked
 * among the described things, its offers are read, and the links single out one offer if they can.
 * Price, images, options and both confidences depend on what these steps found; without a product,
 * tags and titles fill what they can.
 */
import { cutText } from '~/app/core/text/cut-text'
import { findRetailer } from '~/app/planning/shops/uk-retailers'
import type { ProductExtraction } from '../links/product-extraction'
import { withoutShop } from '../names/without-shop'
import { commonPrice, imageLinks, imagesOf, offerBehind, offersOf } from './offers.server'
import { priceOf } from './price'
import { type PageFacts, plainText } from './read-page.server'
import { isOfType, type Thing, type Things, thingsOf } from './schema-org'

/** What a page says of its product, in the fields of a lookup. */
type PageProduct = Omit<
  ProductExtraction,
  'url' | 'sourceUrl' | 'productId' | 'dealType' | 'warnings' | 'checkedAt'
>

/**
 * The product's own data comes first, then what the page tells social networks, then its title. A price that isn't
 * marked as one, or that depends on the version, is none. The links are all that led here.
 */
export function productOnPage(facts: PageFacts, address: string, links: string[]): PageProduct {
  const tag = (...names: string[]) => plainText(names.map((name) => facts.meta.get(name)).find(Boolean) ?? '')
  const shop = findRetailer(address)?.name ?? cutText(tag('og:site_name'), 100)
  const social = tag('og:title', 'twitter:title')
  const title = withoutShop(plainText(facts.title), shop)
  const heading = plainText(facts.heading)

  const things = thingsOf(facts.data)
  const product = mainProduct(things, `${social} ${title}`, links)
  const text = (property: string) => plainText(things.readText(product, property))
  const offers = product ? offersOf(things, product, address) : []
  // Offers that nothing sets apart still count for the price and images, but give people no choice
  // to make.
  const versions = offers.filter(({ options }) => Object.keys(options).length > 0)
  const chosen = offerBehind(links, offers)

  const marked = chosen ? chosen.price : commonPrice(offers)
  // Tags are asked only where no offer has a price, or where there are no offers. With versions at
  // 10 and 11 pounds the price stays null, even if a tag says 10.
  const told = offers.every(({ price }) => !price)
    ? priceOf(
        tag('product:sale_price:amount', 'product:price:amount', 'og:price:amount'),
        tag('product:sale_price:currency', 'product:price:currency', 'og:price:currency'),
      )
    : null
  const price = marked ?? told
  // Order matters, as imageLinks keeps the first eight: the chosen version, then the product, then
  // all offers if none is chosen. The social image is added last.
  const images = [
    ...(chosen?.images ?? []),
    ...(product ? imagesOf(things, product, address) : []),
    ...offers.flatMap((offer) => (chosen ? [] : offer.images)),
  ]
  const availableOptions = choicesOf(versions.map(({ options }) => options))
  const needsUserSelection = versions.length > 1 && !chosen
  const called = withoutShop(social, shop) || title
  // Titles say more, such as "Buy … – Free delivery", or have nothing to do with it.
  const isHeaded = /\p{L}{2}/u.test(heading) && called.toLowerCase().includes(heading.toLowerCase())
  // Every title includes an empty heading, hence the demand for two letters in a row. With “Buy
  // Lamp – Free delivery” as title and “Lamp” as heading, a product without a name in its data is
  // called “Lamp”.
  const name = text('name') || (isHeaded ? heading : called)

  return {
    retailerName: shop || null,
    sku: text('sku') || null,
    name: cutText(name, 240) || null,
    brand: cutText(text('brand') || tag('product:brand', 'og:brand'), 200) || null,
    description: cutText(text('description') || tag('og:description', 'description'), 2_000) || null,
    price: price?.amount ?? null,
    currency: price?.currency ?? null,
    priceExVat: (chosen ?? offers[0])?.isExVat ?? false,
    images: imageLinks([...images, tag('og:image:secure_url', 'og:image', 'twitter:image')], address),
    availableOptions,
    selectedOptions: chosen?.options ?? {},
    variantOffers: versions.map((offer) => ({
      options: offer.options,
      url: offer.url,
      price: offer.price?.amount ?? null,
      currency: offer.price?.currency ?? null,
      images: offer.images,
      image: offer.images[0] ?? null,
    })),
    needsUserSelection,
    missingRequiredOptions: needsUserSelection ? availableOptions.map(({ name }) => name) : [],
    availability: (chosen ?? (offers.length === 1 ? offers[0] : undefined))?.availability ?? null,
    priceConfidence: price && (marked ? 'high' : 'medium'),
    extractionConfidence: name
      ? product
        ? 'high'
        : isHeaded || tag('og:type') === 'product'
          ? 'medium'
          : 'low'
      : null,
    source: name ? (product ? 'structured-data' : social ? 'social-tags' : 'title') : null,
  }
}

/** The product a page is for. Where it describes several, its title or link must say which. */
function mainProduct(things: Things, title: string, links: string[]): Thing | undefined {
  const named = things.things
    .filter((thing) => isOfType(thing, products) || (isOfType(thing, works) && thing.offers))
    .map((thing) => ({ thing, name: plainText(things.readText(thing, 'name')) }))
    .filter(({ name }) => name)
    // Some pages describe their product twice, and only once with its price.
    .sort((a, b) => wealthOf(b.thing) - wealthOf(a.thing))
  // One name throughout means one product described repeatedly, and its richest description comes
  // first. Where nothing has a name the set is empty, and no product is found.
  const isOne = new Set(named.map(({ name }) => name)).size === 1
  // A title with “Lamp Shade” includes “Lamp” too, so the longer name wins; equal lengths keep
  // their order by wealth.
  const inTitle = named
    .filter(({ name }) => title.toLowerCase().includes(name.toLowerCase()))
    .sort((a, b) => b.name.length - a.name.length)
  // The address in the data must equal one of the links letter for letter. Such a match goes
  // before any in the title.
  const linked = named.filter(({ thing }) => links.includes(things.readText(thing, 'url')))
  return (isOne ? named : [...linked, ...inTitle])[0]?.thing
}

const products = /^(Product|ProductGroup|ProductModel|IndividualProduct|SomeProducts)$/
const works = /^(Book|Game|VideoGame|Movie|MusicAlbum|CreativeWork|Vehicle|Car)$/

/**
 * Variants weigh 2 and offers 1, so a description with variants alone comes before one with offers
 * alone.
 */
const wealthOf = (thing: Thing) => Number('hasVariant' in thing) * 2 + Number('offers' in thing)

/**
 * Sizes S, M and S of three versions become one choice, Size, with the values S and M in order of
 * first appearance.
 */
function choicesOf(versions: Record<string, string>[]) {
  const values = new Map<string, Set<string>>()
  for (const [name, value] of versions.flatMap(Object.entries<string>)) {
    values.set(name, (values.get(name) ?? new Set()).add(value))
  }
  return [...values].map(([name, of]) => ({ name, values: [...of] }))
}
