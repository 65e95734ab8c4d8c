import { plain, wordsOf } from './plain-words'

/** "Lamp | Thistlewick" and "Buy Lamp online at Thistlewick" without the shop, where we know what it is called. */
export function withoutShop(title: string, shop: string) {
  const parts = title.split(/((?<!\s)\s+(?:[|:–—-]|(?:online\s+)?(?:at|from|on))\s+)/i)
  const end = parts.findIndex((part, place) => place > 0 && isOnlyShop(part, plain(shop)))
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

function isOnlyShop(text: string, shop: string) {
  if (!shop) return false
  const words = wordsOf(text)
  // A link knows "Paw Print" as "Pawprint".
  const end = words.findIndex((_word, place) => words.slice(0, place + 1).join('') === shop)
  return end >= 0 && words.slice(end + 1).every((word) => additions.has(word))
}
