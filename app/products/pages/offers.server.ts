import { addressIn } from '~/app/core/navigation/web-address'
import { canonicaliseProductUrl } from '../links/product-url'
import { type Price, priceOf } from './price'
import { plainText } from './read-page.server'
import { isOfType, lastWord, type Thing, type Things } from './schema-org'

/** A version of a product at its price. */
interface Offer {
  /** What sets it apart from the others, such as its size. */
  options: Record<string, string>
  url: string | null
  price: Price | null
  images: string[]
  availability: string | null
  isExVat: boolean
}

/** All that can be bought of a product. */
export function offersOf(things: Things, product: Thing, address: string): Offer[] {
  const entries = entriesOf(things, product)
  const options = optionsOf(things, product, entries)
  return entries.map(({ about, offer }, place) => {
    const link = things.readText(offer, 'url') || things.readText(about, 'url')
    return {
      options: options[place] ?? {},
      url: (link && addressIn(link, address)?.href) || null,
      price: priceIn(things, offer),
      images: imagesOf(things, about, address),
      availability: lastWord(things.readText(offer, 'availability')) || null,
      isExVat: [offer, ...things.readThings(offer, 'priceSpecification')].some(
        (price) => things.readText(price, 'valueAddedTaxIncluded').toLowerCase() === 'false',
      ),
    }
  })
}

interface Entry {
  offer: Thing
  /** What it offers: a version of the product, or no more than itself. */
  about: Thing
}

function entriesOf(things: Things, product: Thing): Entry[] {
  const variants = things.readThings(product, 'hasVariant')
  if (variants.length === 0) {
    return offersIn(things, product).map((offer) => ({
      offer,
      about: things.readThings(offer, 'itemOffered')[0] ?? offer,
    }))
  }
  return variants.flatMap((about) => {
    const offers = offersIn(things, about)
    return (offers.length > 0 ? offers : [{}]).map((offer) => ({ offer, about }))
  })
}

/** The one that a link leads to, where others of the same product have links of their own. */
export function offerBehind(links: string[], offers: Offer[]) {
  for (const link of links) {
    const fitting = offers.flatMap((offer) => {
      const inCommon = offer.url ? parametersInCommon(offer.url, link) : -1
      return inCommon < 0 ? [] : { offer, inCommon }
    })
    const most = Math.max(...fitting.map(({ inCommon }) => inCommon))
    const [best, another] = fitting.filter(({ inCommon }) => inCommon === most)
    if (best && !another) return best.offer
  }
}

/** How many of its parameters a link shares with the other, which may have more; -1 when it leads elsewhere. */
function parametersInCommon(link: string, other: string) {
  const [one, two] = [link, other].map((each) => addressIn(canonicaliseProductUrl(each) ?? 'about:blank'))
  if (!one || !two || one.host !== two.host || one.pathname !== two.pathname) return -1
  const parameters = [...one.searchParams]
  return parameters.every(([name, value]) => two.searchParams.get(name) === value) ? parameters.length : -1
}

/** The price that all of them have, in pounds where they have one in pounds. */
export function commonPrice(offers: Offer[]) {
  const prices = offers.flatMap(({ price }) => price ?? [])
  const inPounds = prices.filter(({ currency }) => currency === 'GBP')
  const [first, ...others] = inPounds.length > 0 ? inPounds : prices
  const isCommon = others.every(
    (price) => price.amount === first?.amount && price.currency === first.currency,
  )
  return first && isCommon ? first : null
}

export function imagesOf(things: Things, about: Thing, address: string) {
  const links = things.read(about, 'image').map((image) => {
    if (typeof image === 'string') return image
    const picture = image as Thing
    return things.readText(picture, 'contentUrl') || things.readText(picture, 'url')
  })
  return imageLinks(links, address)
}

/** Whole addresses that a browser can show, each once. */
export function imageLinks(links: string[], address: string) {
  const whole = links.flatMap((link) => {
    const url = link.trim() && link.length < 2_000 && addressIn(link, address)
    return url && /^https?:$/.test(url.protocol) ? url.href : []
  })
  return [...new Set(whole)].slice(0, 8)
}

/** Prices for members only are left out. */
function offersIn({ readThings, read }: Things, about: Thing) {
  const offers = readThings(about, 'offers').flatMap((offer) => {
    const inner = readThings(offer, 'offers')
    return inner.length > 0 ? inner : [offer]
  })
  return offers.filter((offer) => read(offer, 'validForMemberTier').length === 0)
}

function priceIn({ readText, readThings, read }: Things, offer: Thing) {
  const currency = readText(offer, 'priceCurrency')
  const lowest = readText(offer, 'lowPrice')
  const isOnePrice =
    Number(lowest) === Number(readText(offer, 'highPrice')) || readText(offer, 'offerCount') === '1'
  const own = priceOf(readText(offer, 'price') || (isOnePrice && lowest), currency)
  if (own) return own
  for (const price of readThings(offer, 'priceSpecification')) {
    const isAnother =
      /ListPrice|Strikethrough|SRP|RegularPrice|MinimumAdvertised/.test(readText(price, 'priceType')) ||
      isOfType(price, /^(Delivery|Payment)ChargeSpecification$/) ||
      read(price, 'validForMemberTier').length > 0 ||
      // For 100 ml, say.
      read(price, 'referenceQuantity').length > 0
    const found =
      !isAnother && priceOf(readText(price, 'price'), readText(price, 'priceCurrency') || currency)
    if (found) return found
  }
  return null
}

const properties = { size: 'Size', color: 'Colour', material: 'Material', pattern: 'Pattern' }

/** By what people choose between the entries: the properties that differ, else what their names add. */
function optionsOf({ readText }: Things, product: Thing, entries: Entry[]): Record<string, string>[] {
  const described = entries.map(({ about }) =>
    Object.entries(properties).map(
      ([property, name]) => [name, plainText(readText(about, property))] as const,
    ),
  )
  const differing = described.map((pairs) =>
    pairs.filter(([, value], place) => value && described.some((other) => other[place]?.[1] !== value)),
  )
  if (differing.some((pairs) => pairs.length > 0)) return differing.map((pairs) => Object.fromEntries(pairs))
  const name = plainText(readText(product, 'name'))
  const versions = entries.map(({ about }) =>
    plainText(readText(about, 'name'))
      .replace(name, '')
      .replace(/^[\s,:;|/–—-]+|[\s,:;|/–—-]+$/g, ''),
  )
  const isTold = new Set(versions).size === versions.length && versions.length > 1 && versions.every(Boolean)
  return isTold ? versions.map((version) => ({ Version: version })) : []
}
