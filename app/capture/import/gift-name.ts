import { UK_RETAILERS } from '~/app/planning/shops/uk-retailers'
import { plain } from '~/app/products/names/plain-words'
import { GBP_PRICE_PATTERN } from '../shared-text/shared-price'
import { cleanSharedTitle } from '../shared-text/shared-title'

/** "Air fryer – Tollgate – £80", "Air fryer, Argos" */
export function nameAndShop(text: string) {
  const name = nameIn(text)
  const [, before = '', shop = ''] = shopPattern.exec(text) ?? []
  if (shop && !detailPattern.test(shop)) return { name: before, shop }
  const [mark = '', last = ''] = /\s*(?:,|[–—|@-])\s+([^,–—|@]+)$/.exec(name) ?? []
  return UK_RETAILERS.some((known) => plain(known.name) === plain(last))
    ? { name: name.slice(0, -mark.length), shop: last }
    : { name }
}

/** What stands between two prices, or in brackets or behind a comma beside one, is about them. */
function nameIn(text: string) {
  const price = GBP_PRICE_PATTERN.exec(text)
  const end = price ? price.index + price[0].length : 0
  const isAbout =
    /^(?:\s*,|\s[–—-]\s|\s\(|.*£)/.test(text.slice(end)) || /,\s$/.test(text.slice(0, price?.index))
  const before = cleanSharedTitle(text.slice(0, end)).replace(/\s*\([^()]*$/, '')
  return (isAbout && before) || cleanSharedTitle(text) || 'Gift idea'
}

const shopPattern = /^(\S.*?)(?:\s[–—-]|,)\s(\p{Lu}[^–—£,]{1,30}?)(?:\s[–—-]|,)\s[^£–—,]{0,12}£/u
/** "scarf, blue, size M" is one gift. */
export const detailPattern =
  /^(?:\d|size|age|small|medium|large|red|blue|green|pink|purple|yellow|orange|black|white|grey|brown|navy|gold|silver|done|got|bought|ordered|to order)\b/i
