import { addressIn } from '~/app/core/navigation/web-address'
import { isShareCaptureSource } from '~/app/planning/gifts/capture-source'

/** The first match counts, so it remembers no place. */
const SHARED_URL_PATTERN = /https?:\/\/[^\s"'<>]+/i

type Text = string | null | undefined

/** The link that was shared, as it was written; null when there is none or it is broken. */
export function pickSharedLink(link: Text, text: Text) {
  const candidate = link?.trim() || text?.match(SHARED_URL_PATTERN)?.[0]
  const address = candidate && addressIn(candidate)
  return address && /^https?:$/.test(address.protocol) ? candidate : null
}

/** The link of a share where it can be opened safely; where the one given can't, the first one of its text. */
export const getSafeSharedUrl = (link: Text, text: Text) =>
  [pickSharedLink(link, ''), pickSharedLink('', text)].find(isSafe) ?? null

function isSafe(link: string | null) {
  if (!link || link.length > 6000 || /\s|\p{Cc}/u.test(link)) return false
  const address = addressIn(link)
  return !!address?.hostname && !address.username && !address.password
}

interface Shared {
  source: string
  flow?: 'shop'
  /** Somebody said already that it is a gift. */
  chosenGift: boolean
  hasImage: boolean
  isBatch: boolean
  explicitGiftContext: boolean
  url?: string
  text?: string
}

/** Whether a share may be an event as well as a gift, so that it is worth a question. */
export const shouldOfferShareChoice = (share: Shared) =>
  isShareCaptureSource(share.source) &&
  !(share.flow || share.chosenGift || share.hasImage || share.isBatch || share.explicitGiftContext) &&
  getSafeSharedUrl(share.url, share.text) !== null
