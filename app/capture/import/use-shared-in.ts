import { useEffect, useEffectEvent, useState } from 'react'
import { endNativeShare, readNativeShare } from '../shared-in/kept-shares'
import { parseSharedTextToGifts } from '../shared-text/gift-draft'
import { type ImportQueueRow, toQueueRows } from './import-queue'
import { type ImportGiftsParams, importSource, joinSharedText } from './shared-in-text'

/** Takes in what the page was opened with, and what the phone app shares while it is open. */
export function useSharedIn(params: ImportGiftsParams, add: (rows: ImportQueueRow[], text: string) => void) {
  const [pictureKey, setPictureKey] = useState<string>()
  const [keys, setKeys] = useState<string[]>([])
  const take = useEffectEvent(add)
  const { title, text, url, nativeShareKey, source } = params
  useEffect(() => {
    const opened = { title, text, url, nativeShareKey, source }
    const share = readNativeShare(nativeShareKey)
    if (nativeShareKey) setKeys((keys) => [...keys, nativeShareKey])
    setPictureKey(share?.streamUris && nativeShareKey)
    const shared = joinSharedText(opened, share)
    take(toQueueRows(parseSharedTextToGifts(shared), importSource(opened, share)), shared)
  }, [title, text, url, nativeShareKey, source])
  return {
    /** Names the share that came with a picture. */
    pictureKey,
    /** Those that were there when this was drawn: more may have come while they were imported. */
    end: () => Promise.all(keys.map(endNativeShare)),
  }
}
