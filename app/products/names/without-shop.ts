import { plain, wordsOf } from './plain-words'

/** "Lamp | Thistlewick" and "Buy Lamp online at Thistlewick" without the shop, where we know what it is called. */
export function withoutShop(title: string, shop: string) {
  const parts = title.split(/((?<!\s)\s+(?:[|:–—-]|(?:online\s+)?(?:at|from|on))\s+)/i)
  const isSite = (place: number) => place === parts.length - 1 && parts[place - 1]?.trim() === '|'
  const end = parts.findIndex(
    (part, place) => place > 0 && isOnlyShop(part, plain(shop), isSite(place) ? 1 : 0),
  )
  return end > 0
    ? parts
        .slice(0, end - 1)
        .join('')
        .replace(/^buy\s+/i, '')
    : title
}

/** What shops add to their own name. Anything else may belong to the product: makers sell their own things. */
const additions = new Set(
  'official online store shop site website uk gb ie eu us co com net org ltd limited plc partners'.split(' '),
)

/** Behind the last bar stands a site's whole name, of which links may know less: "Tollgate Toys" at "tollgate". */
function isOnlyShop(text: string, shop: string, unknown: number) {
  if (!shop) return false
  const words = wordsOf(text)
  // A link knows "Paw Print" as "Pawprint".
  const end = words.findIndex((_word, place) => words.slice(0, place + 1).join('') === shop)
  const others = words.slice(end + 1).filter((word) => !additions.has(word))
  return end >= 0 && others.length <= unknown && !/\d/.test(others.join(''))
}
