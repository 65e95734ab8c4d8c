import { isWithinOneEdit } from '~/app/core/text/is-within-one-edit'
import type { AffiliateOffer } from '../affiliate-offer'
import { normaliseOfferText, type OfferSearchTerm, parseOfferQuery } from './offer-words'

/** Among offers, these say nothing. */
const SAID_OF_OFFERS = new Set(
  'voucher vouchers discount discounts code codes deal deals offer offers sale gift gifts present presents'.split(
    ' ',
  ),
)

/** What somebody looks for who found nothing: without what goes without saying, and without typing errors. */
export function meantTerms(terms: readonly OfferSearchTerm[], offers: readonly AffiliateOffer[]) {
  const names = new Set(
    offers.flatMap(({ title, retailer }) => normaliseOfferText(`${title} ${retailer}`).split(' ')),
  )
  return terms.flatMap((term) => {
    if (SAID_OF_OFFERS.has(term.exact)) return []
    // A short word is close to too many others.
    if (term.exact.length < 5 || names.has(term.exact) || term.related.length > 0) return term
    const meant = [...names].find((name) => isWithinOneEdit(name, term.exact))
    return meant ? parseOfferQuery(meant) : term
  })
}
