import { onceForEach } from '~/app/core/once-for-each'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { isExcludedRetailer } from '~/app/planning/gifts/excluded-retailer'
import { isSuppressed } from './suppressed-promotions'

/** The offers that hold now and are worth showing. */
export const filterCurrentOffers = (offers: AffiliateOffer[], now = Date.now()) =>
  offers.filter((offer) => isWanted(offer) && !hasEnded(offer, now) && !isSuppressed(offer, now))

/** Without an end it never ends; with one that makes no sense it has. */
export const hasEnded = ({ endAt }: Pick<AffiliateOffer, 'endAt'>, now: number) =>
  endAt !== null && !(Date.parse(endAt) > now)

/** What no clock changes. */
export const isWanted = onceForEach(
  (offer: AffiliateOffer) =>
    !isExcludedRetailer(offer) && !isCommissionOnlyAnnouncement(offer) && !isFreeDeliveryOnlyOffer(offer),
)

type OfferText = Pick<AffiliateOffer, 'type' | 'title' | 'description' | 'terms'>

/** Tells other advertisers what they earn, and shoppers nothing. */
export function isCommissionOnlyAnnouncement({ type, title, description, terms }: OfferText) {
  const text = `${title} ${description} ${terms ?? ''}`
  return (
    type === 'promotion' &&
    /\b(publishers?|affiliates?|campaign partners?)\b/i.test(text) &&
    /\b\d{1,3}(\.\d+)?\s*%\s*commission\b/i.test(text) &&
    parsePercentOffPhrase(text) === null &&
    !/\bsave\s*£\s*\d|£\s*\d+(\.\d+)?\s+off\b|\buse\s+(promo\s+)?code\b/i.test(text)
  )
}

/** The first percentage off that a text speaks of. */
export function parsePercentOffPhrase(text: string) {
  const [, percent] = /\b(100|\d{1,2})\s*%\s*(?:off|discount|saving|sale)\b/i.exec(text) ?? []
  return Number(percent) || null
}

/** Free delivery alone is no offer. */
export const isFreeDeliveryOnlyOffer = ({ title, description }: Pick<OfferText, 'title' | 'description'>) =>
  FREE_DELIVERY_PATTERN.test(title) && !DISCOUNT_WORDING_PATTERN.test(`${title} ${description}`)

const deliveries = 'delivery|shipping|postage'
const kindsOfDelivery =
  'uk|standard|express|next(?:-|\\s+)day|same(?:-|\\s+)day|tracked|worldwide|international'
const FREE_DELIVERY_PATTERN = new RegExp(
  `\\b(?:free|complimentary)\\s+(?:(?:${kindsOfDelivery})\\s+){0,3}(?:${deliveries})\\b` +
    `|\\b(?:${deliveries})\\s+(?:(?:is|for)\\s+)?free\\b`,
  'i',
)

const amount = '£\\s*\\d[\\d,]*(?:\\.\\d+)?'
const DISCOUNT_WORDING_PATTERN = new RegExp(
  [
    '\\b(?:100|\\d{1,2})\\s*%\\s*(?:off|discount|cashback|saving)\\b',
    `\\bsav(?:e|ing)\\s*(?:an?\\s+extra\\s*)?${amount}`,
    `${amount}\\s*off\\b`,
    '\\bbuy\\s+(?:\\d+|one)\\W+get\\s+(?:\\d+|one)\\b',
    `\\b\\d+\\s*for\\s*${amount}`,
  ].join('|'),
  'i',
)
