import { plain } from './plain-words'

/** "Lamp | Thistlewick" and "Buy Lamp online at Thistlewick" without the shop, where we know what it is called. */
export function withoutShop(title: string, shop: string) {
  const parts = title.split(/((?<!\s)\s+(?:[|:–—-]|(?:online\s+)?(?:at|from|on))\s+)/i)
  const known = plain(shop)
  const end = parts.findIndex(
    // A link knows "Paw Print" as "Pawprint".
    (part, place) => place > 0 && known && plain(part).startsWith(known),
  )
  return end > 0
    ? parts
        .slice(0, end - 1)
        .join('')
        .replace(/^buy\s+/i, '')
    : title
}
