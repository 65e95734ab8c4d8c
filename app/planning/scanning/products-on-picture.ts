/*
 * Turns the words read on a picture into products with names, prices and photo bounds. The words
 * are first joined into pieces, which give the shop, the purchase and the price tags; names are
 * then matched to the tags, and photos to the result. Shop and purchase are found once and copied
 * into each product.
 */
import { localDateString } from '~/app/core/calendar/local-date'
import { photosBeside } from './photos-beside'
import { namedPrices } from './picture-names'
import { photosOn } from './picture-photos'
import { priceTags } from './picture-prices'
import { findPurchase } from './picture-purchase'
import { findShop } from './picture-shop'
import { type PictureText, piecesOf, splitAtPrices } from './picture-text'
import type { ScanProductCandidate } from './scan-product'

const mostProducts = 20
/** A full page on a laptop has three hundred, with two thousand words. */
const mostPieces = 600
const mostWords = 3_000

/** The products that a picture of a shop, an order or a receipt names together with their prices. */
export function productsOnPicture(text: PictureText, today = localDateString()): ScanProductCandidate[] {
  let words = 0
  const pieces = piecesOf(text)
    .slice(0, mostPieces)
    .filter((piece) => {
      // The sum only grows, so once a piece passes the limit, it and all after it are dropped,
      // even short ones.
      words += piece.words.length
      return words <= mostWords
    })
  const shop = findShop(pieces, text.height)
  const purchase = findPurchase(pieces, today)
  const shared = {
    retailer: shop.name,
    purchaseConfirmed: !!purchase,
    purchaseDate: purchase?.date ?? null,
    description: null,
    catalogImageUrl: null,
  }
  const photos = photosOn(text)
  // The shop's head is compared by identity, so it has to go before splitAtPrices, which may build
  // new pieces.
  const named = namedPrices({
    tags: priceTags(pieces).slice(0, 3 * mostProducts),
    pieces: splitAtPrices(pieces.filter((piece) => piece !== shop.head)),
    photos,
  })
  const bounds = photosBeside(named, photos, text)
  const products = named.map(({ name, tag: { price, originalPrice } }, place) => ({
    name,
    price,
    originalPrice,
    ...shared,
    photoBounds: bounds[place] ?? null,
  }))
  return products.slice(0, mostProducts)
}
