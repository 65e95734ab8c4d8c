import { oneOf } from '~/app/core/one-of'
import { cutText } from '~/app/core/text/cut-text'
import { CAPTURE_SOURCES } from '~/app/planning/gifts/capture-sources'
import { cleanShareTitle } from '~/app/products/names/share-title'
import { getSafeSharedUrl } from '../shared-in/shared-link'

/** What another app said, as it stands in the address. */
export interface SharedIn {
  title?: string
  text?: string
  url?: string
  nativeShareKey?: string
  source?: string
}

const knownSource = oneOf(...CAPTURE_SOURCES)

/** What quick capture is told of a share that is a gift. */
export const sharedGiftOf = ({ title, text, url, nativeShareKey, source }: SharedIn) => ({
  title: cutText(cleanShareTitle(title, text), 180),
  text: cutText(text ?? '', 2000),
  url: getSafeSharedUrl(url, text) ?? undefined,
  nativeShareKey,
  // Quick capture refuses sources that it doesn't know.
  source: knownSource(source) ?? 'shared_link',
  shareChoice: 'gift' as const,
})
