import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import type { NativeSharePayload } from '../shared-in/native-share'

export interface ImportGiftsParams {
  title?: string
  text?: string
  url?: string
  nativeShareKey?: string
  source?: CaptureSource
}

/** All that came along with the visit, as one text. */
export function joinSharedText({ title, text, url }: ImportGiftsParams, share: NativeSharePayload | null) {
  const links = new Set([...(share?.urls ?? []), url || share?.url || share?.sharedUrl])
  const name = title || share?.title || share?.subject || share?.intentTitle
  return [share?.streamUris && isFileName(name) ? null : name, text || share?.text || share?.share, ...links]
    .filter(Boolean)
    .join('\n')
    .trim()
}

/** Phones share a picture as "Screenshot (1 Dec)" or "IMG_0412.jpg", which is no gift. */
const isFileName = (name = '') =>
  /^(screenshot|img|image|photo|pxl)[\s_(-]*\d|\.(jpe?g|png|webp|gif|heic)$/i.test(name.trim())

export function importSource(
  { source, nativeShareKey }: ImportGiftsParams,
  share: NativeSharePayload | null,
): CaptureSource {
  if (source) return source
  if (share?.streamUris?.length) return 'screenshot'
  return nativeShareKey ? 'android_share' : 'shared_link'
}
