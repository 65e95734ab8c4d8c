import { useLocation } from '@tanstack/react-router'
import { useEffect, useRef } from 'react'
import { endNativeShare } from './kept-shares'
import { type OpenedShare, useOpenShare, useShareIntake } from './use-share-intake'

const MAX_REMEMBERED_SHARE_IDS = 20

export function IosShareIntake() {
  const handled = useRef<string[]>([])
  const pending = useRef<OpenedShare>(null)
  const openShare = useOpenShare()
  useShareIntake((share) => {
    const { shareId } = share.payload
    if (!shareId) return false
    if (handled.current.includes(shareId)) return true
    handled.current = [...handled.current, shareId].slice(-MAX_REMEMBERED_SHARE_IDS)
    void endNativeShare(pending.current?.nativeShareKey)
    pending.current = openShare(share, '/quick-capture', 'ios_share')
    return true
  })

  // The phone holds a share as long as somebody is on the page that can save it.
  const path = useLocation({ select: ({ pathname }) => pathname })
  useEffect(() => {
    if (!pending.current || pending.current.page === path) return
    void endNativeShare(pending.current.nativeShareKey)
    pending.current = null
  }, [path])
  return null
}
