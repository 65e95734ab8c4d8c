import { cutText } from '~/app/core/text/cut-text'
import { service } from '~/server/service'
import type { AffiliateOffer } from '../offers/affiliate-offer'
import { currentOffers } from '../offers/offers.server'
import type { PublicGiftDealsResult } from './public-deal'

const MOST_DEALS = 24

export async function publicDeals(): Promise<PublicGiftDealsResult> {
  const { database } = await service()
  const [read] = await database.transaction((query) =>
    query<{ at: string | null }>(
      `select to_json(max(read_at))#>>'{}' as at from feed_reads where feed = 'offers' and whole`,
    ),
  )
  const { offers } = await currentOffers()
  const best = offers.sort((a, b) => certaintyOf(b) - certaintyOf(a) || percentOf(b) - percentOf(a))
  return {
    deals: best.slice(0, MOST_DEALS).map((offer) => ({
      id: offer.id,
      retailer: offer.retailer,
      title: offer.productTitle ?? offer.title,
      discountPercent: offer.discountPercent,
      upTo: offer.upTo,
      summary: cutText(offer.description, 200) || null,
      voucherCode: offer.voucherCode,
      trackingUrl: offer.trackingUrl,
    })),
    checkedAt: read?.at ?? null,
  }
}

const percentOf = ({ discountPercent }: AffiliateOffer) => discountPercent ?? 0

/** What everybody gets comes before what some may get. */
const certaintyOf = ({ discountPercent, upTo, voucherCode }: AffiliateOffer) =>
  discountPercent ? (upTo ? 2 : 3) : voucherCode ? 1 : 0
