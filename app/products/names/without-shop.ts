/** "Lamp | Thistlewick" without the shop, where we know what it is called. */
export function withoutShop(title: string, shop: string) {
  const parts = title.split(/(\s+[|:–—-]\s+)/)
  const end = parts.findIndex(
    (part, place) => place > 0 && shop && part.toLowerCase().startsWith(shop.toLowerCase()),
  )
  return end > 0 ? parts.slice(0, end - 1).join('') : title
}
