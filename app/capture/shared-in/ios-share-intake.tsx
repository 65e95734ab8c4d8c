import { useLocation } from '@tanstack/react-router'
import { useEffect, useRef } from 'react'
import { releaseNativeShare } from './kept-shares'
import { finishNativeShareSession } from './share-receiver'
import { useOpenShare, useShareIntake } from './use-share-intake'

const MAX_REMEMBERED_SHARE_IDS = 20

interface PendingShare {
  shareId: string
  nativeShareKey: string
  page: string
}

export function IosShareIntake() {
  const handled = useRef<string[]>([])
  const pending = useRef<PendingShare>(null)
  const openShare = useOpenShare()
  useShareIntake((share) => {
    const { shareId } = share.payload
    if (!shareId) return false
    if (handled.current.includes(shareId)) return true
    handled.current = [...handled.current, shareId].slice(-MAX_REMEMBERED_SHARE_IDS)
    drop(pending.current)
    pending.current = { shareId, ...openShare(share, '/quick-capture', 'ios_share') }
    return true
  })

  // The phone holds a share as long as somebody is on the page that can save it.
  const path = useLocation({ select: ({ pathname }) => pathname })
  useEffect(() => {
    if (!pending.current || pending.current.page === path) return
    drop(pending.current)
    pending.current = null
  }, [path])
  return null
}

function drop(share: PendingShare | null) {
  if (!share) return
  releaseNativeShare(share.nativeShareKey)
  void finishNativeShareSession(share.shareId)
}
