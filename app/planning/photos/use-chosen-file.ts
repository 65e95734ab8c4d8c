import { useRef, useState } from 'react'
import { isWholeImage } from '~/app/core/images/redraw-image'
import { UNREADABLE_IMAGE, validateGiftPhotoFile } from './photo-file'

/**
 * A picture chosen on this device, until it is stored with its gift. `refuse` is told why one can't be kept, and
 * null when nothing is wrong any more.
 */
export function useChosenFile(refuse: (message: string | null) => void, already: File | null = null) {
  const [{ file, dropped }, setChoice] = useState({ file: already, dropped: 0 })
  const latest = useRef(already)

  function put(next: File | null, problem: string | null) {
    latest.current = next
    setChoice((before) => ({ file: next, dropped: before.dropped + (next ? 0 : 1) }))
    refuse(problem)
  }

  return {
    file,
    /** How often a choice was dropped. A field with this key no longer names the file. */
    dropped,
    choose(chosen: File | null | undefined) {
      const check = chosen ? validateGiftPhotoFile(chosen) : null
      if (!chosen || !check?.ok) return put(null, check && !check.ok ? check.message : null)
      put(chosen, null)
      void isWholeImage(chosen).then((isWhole) => {
        if (!isWhole && latest.current === chosen) put(null, UNREADABLE_IMAGE)
      })
    },
  }
}
