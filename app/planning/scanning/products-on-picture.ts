import { localDateString } from '~/app/core/calendar/local-date'
import { namedPrices } from './picture-names'
import { priceTags } from './picture-prices'
import { findPurchase } from './picture-purchase'
import { findShop } from './picture-shop'
import { type PictureText, piecesOf } from './picture-text'
import type { ScanProductCandidate } from './scan-product'

const mostProducts = 20

/** The products that a picture of a shop, an order or a receipt names together with their prices. */
export function productsOnPicture(text: PictureText, today = localDateString()): ScanProductCandidate[] {
  const pieces = piecesOf(text)
  const shop = findShop(pieces, text.height)
  const purchase = findPurchase(pieces, today)
  const shared = {
    retailer: shop.name,
    purchaseConfirmed: !!purchase,
    purchaseDate: purchase?.date ?? null,
    description: null,
    catalogImageUrl: null,
    photoBounds: null,
  }
  const products = namedPrices(
    priceTags(pieces),
    pieces.filter((piece) => piece !== shop.head),
  ).map(({ name, tag: { price, originalPrice } }) => ({
    name,
    price,
    originalPrice,
    ...shared,
  }))
  return products.slice(0, mostProducts)
}
