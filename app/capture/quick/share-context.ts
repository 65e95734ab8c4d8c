import { isShareCaptureSource } from '~/app/planning/gifts/capture-source'
import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import { getPlanningMode, type PlanningMode } from '~/app/planning/plans/planning-mode'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { cleanShareDescription, cleanShareTitle } from '~/app/products/names/share-title'
import { withoutShop } from '~/app/products/names/without-shop'
import { firstSharedUrl, type NativeSharePayload } from '../shared-in/native-share'
import { pickSharedLink } from '../shared-in/shared-link'

/** What the address of the page says. */
export interface QuickCaptureParams {
  title?: string
  text?: string
  url?: string
  nativeShareKey?: string
  shareChoice?: 'gift'
  source?: CaptureSource
  flow?: 'shop'
  occasion?: PlanningMode
  recipient?: string
}

export type ShareContext = ReturnType<typeof shareContextOf>

/** What came along with the visit: from another app, from a shop, or nothing at all. */
export function shareContextOf(params: QuickCaptureParams, phoneShare: NativeSharePayload | null) {
  const rawTitle = params.title || phoneShare?.title || phoneShare?.subject || phoneShare?.intentTitle || ''
  const rawText = params.text || phoneShare?.text || phoneShare?.share || ''
  const link = pickSharedLink(params.url || firstSharedUrl(phoneShare ?? undefined), rawText)
  const shared = withoutShop(cleanShareTitle(rawTitle, rawText), retailerNameFromUrl(link ?? ''))
  const title = shared || guessProductNameFromUrl(link ?? '')
  const source = params.source ?? sourceOf(params, link)
  return {
    phoneShare,
    nativeShareKey: params.nativeShareKey,
    rawTitle,
    rawText,
    link,
    title,
    description: cleanShareDescription(rawText, title),
    source,
    /** The short form, for those who are in a shop and want to go back there. */
    isShare: isShareCaptureSource(source),
    /** Whoever shared from a browser is asked where to go on; the phone apps lead back by themselves. */
    showsSaved: !params.nativeShareKey && (source === 'web_share' || source === 'shared_link'),
    isShopFlow: params.flow === 'shop',
    occasion: params.occasion ?? getPlanningMode(),
    recipient: params.recipient,
  }
}

function sourceOf({ nativeShareKey }: QuickCaptureParams, link: string | null): CaptureSource {
  if (nativeShareKey) return 'android_share'
  return link ? 'shared_link' : 'quick_capture'
}
