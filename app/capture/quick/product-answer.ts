/*
 * Brings two things into the quick capture form: what a lookup found behind a link, and which size
 * or version somebody picked. Both return a new form and leave the given one as it was. Picked
 * options narrow the offers until one is left, whose details and link then go into the form. If
 * that link is a new one, variantPending marks that its page is still to be read, and
 * fillInProduct goes by that mark to keep the options and choices already there.
 */
import { publicConfig } from '~/app/core/configuration/public-config'
import { hostOfUrl } from '~/app/planning/shops/host-of'
import { normaliseRetailerName, retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import type { VariantOffer } from '~/app/products/links/product-extraction'
import type { ProductExtractionResult } from '~/app/products/lookup/lookup-result'
import { pickSharedLink } from '../shared-in/shared-link'
import type { QuickCaptureForm } from './capture-form'
import { carryTrackingParamsToVariant } from './marketplace-link'

export const NOT_CHECKED = "You can still save this link, but we couldn't check the product details."

/** The search engine's own links to products, which can lose the size or colour. */
export const isSearchShareLink = (link: string | null) =>
  !!link && hostOfUrl(link) === publicConfig().searchShareHost

/** The form with what the page behind a link told, wherever nobody entered something themselves. */
export function fillInProduct(
  form: QuickCaptureForm,
  answer: ProductExtractionResult,
  link: string,
): QuickCaptureForm {
  // A touched field stays as it is, even when somebody emptied it. What the page said about name
  // and description still goes into told.
  const { touched } = form
  const isVersionLost = hasLostVersion(answer, link)
  // A price of 0 counts, while NaN or another currency doesn't. Without a usable price the form
  // keeps both its price and its priceCheckedAt.
  const hasPrice = answer.currency === 'GBP' && answer.price !== null && Number.isFinite(answer.price)
  const [image] = answer.images ?? []
  // The page of a chosen version often knows no other, and doesn't say which it is.
  const known = form.variantPending ? form : null
  // Options and offers are taken from the same source so that they fit together: from the answer
  // if it lists options, else from a form that waits for its version.
  const { availableOptions, variantOffers } = answer.availableOptions?.length ? answer : (known ?? answer)
  return {
    ...form,
    availableOptions: availableOptions ?? [],
    variantOffers: variantOffers ?? [],
    selectedOptions: isVersionLost ? {} : { ...known?.selectedOptions, ...answer.selectedOptions },
    told: { name: answer.name, description: answer.description },
    ...(!touched.name && answer.name && { name: answer.name }),
    ...(!touched.description && answer.description && { description: answer.description }),
    ...(!touched.price &&
      hasPrice && {
        price: String(answer.price),
        priceCheckedAt: answer.priceConfidence === 'high' ? answer.checkedAt : null,
      }),
    ...(!touched.retailer && { retailer: normaliseRetailerName(answer.retailerName, link) }),
    ...(!touched.photo && image && { productImages: answer.images, productImage: image }),
    statusMessage: isVersionLost
      ? 'This shared link did not preserve the exact product version. Choose the size or version below before saving.'
      : messageFor(answer),
  }
}

/**
 * Sizes of 50 ml and 100 ml with an offer for each leave open which one was shared; a single offer
 * doesn't, whatever link led to it.
 */
const hasLostVersion = ({ variantOffers, availableOptions }: ProductExtractionResult, link: string) =>
  isSearchShareLink(link) &&
  variantOffers?.length > 1 &&
  availableOptions?.some(({ values }) => values.length > 1)

/**
 * The order matters: a choice still to be made comes first, and a lookup without details is told
 * before any hint about the currency.
 */
function messageFor(answer: ProductExtractionResult) {
  const { status, message, currency } = answer
  if (status === 'selection_required') {
    return message || 'Choose the exact size, colour or version before saving.'
  }
  if (status === 'failed' || (status !== 'success' && !hasDetails(answer))) return NOT_CHECKED
  if (currency && currency !== 'GBP') {
    return 'Product found. Add the GBP price if you want to keep a price here.'
  }
  return status === 'success'
    ? 'Product details found. Check anything you want to change before saving.'
    : 'Some product details were found. Check anything you want to change.'
}

/**
 * A price of 0 is a detail too, hence the comparison with null.
 */
const hasDetails = ({ name, description, price, images }: ProductExtractionResult) =>
  !!(name || description || images?.length) || price !== null

/** The form with a size, colour or version chosen; once that leaves a single offer, with its price, photo and link. */
export function selectProductOption(form: QuickCaptureForm, option: string, value: string): QuickCaptureForm {
  const chosen = {
    ...form,
    priceCheckedAt: null,
    selectedOptions: { ...form.selectedOptions, [option]: value },
  }
  // Two matches are enough to know that the choice is still open. Earlier choices count as well:
  // after Size 100 ml, Fig and Rose both remain until a Scent is picked.
  const [offer, another] = form.variantOffers.filter((offer) => matches(offer, chosen.selectedOptions))
  if (!offer || another) {
    const statusMessage = 'Choose the remaining product option so Tovera can match it exactly.'
    return { ...chosen, statusMessage }
  }
  return takeLinkOf(offer, value, takeDetailsOf(offer, chosen))
}

const matches = ({ options }: VariantOffer, selected: Record<string, string>) =>
  Object.entries(selected).every(([name, value]) => {
    // An offer that doesn't name an option isn't ruled out by it.
    const offered = options[name]
    return offered === undefined || plain(offered) === plain(value)
  })

/**
 * '100 ML ' equals '100 ml', but '100ml' doesn't, as spaces inside stay.
 */
const plain = (text: string) => text.trim().toLowerCase()

/**
 * An untouched price is emptied when the offer has none in GBP, or the price of the version chosen
 * before would stay.
 */
function takeDetailsOf(offer: VariantOffer, form: QuickCaptureForm) {
  const { touched, name, selectedOptions } = form
  const [, size] = Object.entries(selectedOptions).find(([option]) => option.toLowerCase() === 'size') ?? []
  const images = offer.images?.length ? offer.images : [offer.image].filter((image) => image !== null)
  return {
    ...form,
    name: size && !touched.name ? name.replace(millilitres, () => size) : name,
    ...(!touched.price && {
      price: offer.currency === 'GBP' && offer.price !== null ? String(offer.price) : '',
    }),
    ...(!touched.photo && { productImages: images, productImage: images[0] ?? null }),
  }
}

/**
 * Without a g flag only the first amount in a name is replaced: 'Scent 50ml' becomes 'Scent 100
 * ml'.
 */
const millilitres = /\d+(\.\d+)? ?ml\b/i

function takeLinkOf(offer: VariantOffer, value: string, form: QuickCaptureForm): QuickCaptureForm {
  const link = pickSharedLink(offer.url, '')
  const productUrl = link && carryTrackingParamsToVariant(form.productUrl, link)
  // Without another page to read, nothing is left to wait for.
  if (!productUrl || productUrl === form.productUrl) {
    return {
      ...form,
      variantPending: false,
      statusMessage: 'Exact product version selected. Check anything you want to change before saving.',
    }
  }
  return {
    ...form,
    productUrl,
    variantPending: true,
    ...(!form.touched.retailer && { retailer: retailerNameFromUrl(productUrl) }),
    statusMessage: `Checking the selected ${value} version…`,
  }
}
