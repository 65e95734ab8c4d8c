import type { CaptureSource } from '~/app/planning/gifts/capture-source'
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
  return [
    title || share?.title || share?.subject || share?.intentTitle,
    text || share?.text || share?.share,
    ...links,
  ]
    .filter(Boolean)
    .join('\n')
    .trim()
}

export function importSource(
  { source, nativeShareKey }: ImportGiftsParams,
  share: NativeSharePayload | null,
): CaptureSource {
  if (source) return source
  if (share?.streamUris?.length) return 'screenshot'
  return nativeShareKey ? 'android_share' : 'shared_link'
}
