import { getRequest } from '@tanstack/react-start/server'
import { type Trade, thingOf } from '~/app/discovery/kinds-of-gift/thing-of'
import { has, mark } from '~/app/discovery/products/product-words'
import { affiliateLink } from '~/app/discovery/shops/affiliate-link'
import type { AffiliateOffer, OffersAnswer } from '~/app/discovery/shops/affiliate-offer'
import type { Query } from '~/server/database/database'
import { compress, compressedAnswer, jsonAnswer, readsCompressed } from '~/server/http/json-answer'
import { untilNextFeed } from '~/server/products/until-next-feed'
import { service } from '~/server/service'
import { asOfferLines } from './offer-lines'
import { rankBestOffers } from './rules/best-offers'

/** All offers for a browser, or those of one shop. */
export async function answerWithOffers(advertiserId?: string) {
  const request = getRequest()
  if (advertiserId || !readsCompressed(request)) {
    return jsonAnswer(asOfferLines(await currentOffers(advertiserId)), request)
  }
  return compressedAnswer(await allOffersCompressed())
}

/** What ends meanwhile, the browser leaves out, but not prices that are no longer fresh. */
const allOffersCompressed = untilNextFeed(async () => {
  const { offers } = await currentOffers()
  // In the order that most see first: sorting what is sorted takes a phone no time.
  return compress(asOfferLines({ offers: rankBestOffers(offers) }))
}, 3_600_000)

/** All current offers, or those of one shop. */
export async function currentOffers(advertiserId: string | null = null): Promise<OffersAnswer> {
  const { database } = await service()
  const rows = await database.asServer((query) => offersNow(query, advertiserId))
  const offers = rows.flatMap(({ trade, isRude, ...offer }): AffiliateOffer[] => {
    // Several offers may share a page, and each is saved as a thing of its own.
    const trackingUrl =
      offer.merchantUrl && affiliateLink(offer.advertiserId, offer.merchantUrl, `offer ${offer.id}`)
    const isForEverybody = !isRude && !thingOf({ title: offer.title, category: '', trade }).isRude
    return trackingUrl && isForEverybody ? [{ ...offer, trackingUrl }] : []
  })
  return { offers }
}

/**
 * An offer that says nothing of its own, but leads to a product, tells of the product. What that cost before counts for
 * a month after the price fell, while the shop's list is fresh, and where no code is needed.
 */
const offersNow = (query: Query, shop: string | null) =>
  query<Omit<AffiliateOffer, 'trackingUrl'> & { trade: Trade | null; isRude: boolean | null }>(
    `select offer.id::text, offer.shop_id::text as "advertiserId", shops.name as retailer, offer.title, description,
       terms, type, voucher_code as "voucherCode", discount_percent::float8 as "discountPercent", up_to as "upTo",
       to_json(ends_at)#>>'{}' as "endAt", to_json(added_at)#>>'{}' as "addedAt", offer.page as "merchantUrl",
       nullif(product.image, '') as "imageUrl", product.title as "productTitle",
       shops.trade, product.words @@ $$${has(mark.rude)}$$::tsquery as "isRude",
       product.price::float8 as "listedPrice",
       case when product.id is not null then 'merchant-feed' end as "listedPriceSource",
       case when product.id is not null then to_json(read.at)#>>'{}' end as "listedPriceCheckedAt",
       case when before.price is not null then 'merchant-feed' end as "priceSource",
       case when before.price is not null then 'previous_price' end as "referencePriceKind",
       before.price::float8 as "originalPrice",
       case when before.price is not null then product.price::float8 end as "salePrice"
     from offers offer
     join shops on shops.id = offer.shop_id
     cross join (select max(read_at) as at from feed_reads where feed = 'products' and whole) read
     left join lateral (
       select products.* from products
       where page_key = offer.page_key and shop_id = offer.shop_id and sold_until is null
         and (lower(title) = lower(offer.title) or offer.title ~* '^(up to )?\\d+(\\.\\d+)?% off\\W*$')
       order by price, id limit 1) product on true
     left join lateral (
       select past.prices[2] as price
       from (
         select array_agg(price order by since desc) as prices, max(since) as fell_at
         from product_prices where product_id = product.id) past
       where prices[2] > product.price and fell_at > now() - interval '30 days'
         and voucher_code is null and read.at > now() - interval '48 hours') before on true
     where (ends_at is null or ends_at > now()) and ($1::bigint is null or offer.shop_id = $1)
     order by added_at desc, offer.id`,
    [shop],
  )
