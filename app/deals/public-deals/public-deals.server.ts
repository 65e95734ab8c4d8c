import { cutText } from '~/app/core/text/cut-text'
import { untilNextFeed } from '~/server/products/until-next-feed'
import { service } from '~/server/service'
import { currentOffers } from '../offers/offers.server'
import { rankBestOffers } from '../offers/rules/best-offers'
import { filterCurrentOffers } from '../offers/rules/current-offers'
import type { PublicGiftDealsResult } from './public-deal'

const MOST_DEALS = 24

/** Ranking thousands of offers takes long, and some end before a feed is read anew. */
export const publicDeals = untilNextFeed(bestDeals, 60_000)

async function bestDeals(): Promise<PublicGiftDealsResult> {
  const { database } = await service()
  const [read] = await database.asServer((query) =>
    query<{ at: string | null }>(
      `select to_json(max(read_at))#>>'{}' as at from feed_reads where feed = 'offers' and whole`,
    ),
  )
  const { offers } = await currentOffers()
  return {
    deals: rankBestOffers(filterCurrentOffers(offers))
      .slice(0, MOST_DEALS)
      .map((offer) => ({
        id: offer.id,
        retailer: offer.retailer,
        title: offer.productTitle ?? offer.title,
        // What only its prices tell, no shop advertises.
        discountPercent: offer.discountPercent || null,
        upTo: offer.upTo,
        summary: cutText(offer.description, 200) || null,
        voucherCode: offer.voucherCode,
        trackingUrl: offer.trackingUrl,
      })),
    checkedAt: read?.at ?? null,
  }
}
