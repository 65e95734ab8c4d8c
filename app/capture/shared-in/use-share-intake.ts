import { useNavigate, useRouter } from '@tanstack/react-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import { storeNativeSharePayload } from './kept-shares'
import { readShareIntent, type ShareIntent } from './native-share'
import { getShareReceiver } from './share-receiver'

/**
 * Hands on the share that opened the app and those that arrive while it runs, once there is somebody to save them.
 * `handle` answers whether it was a share. Whoever opened the app without one starts with their lists.
 */
export function useShareIntake(handle: (share: ShareIntent) => boolean) {
  const { user, isPermanent } = useAuth()
  const router = useRouter()
  const [startPath] = useState(() => router.state.location.pathname)
  const opening = useRef('')
  const userId = user?.id

  const take = useEffectEvent((given: unknown) => {
    const share = readShareIntent(given)
    return !!share && handle(share)
  })

  const takeInitial = useEffectEvent((given: unknown) => {
    const share = JSON.stringify(given)
    // Some apps tell of it again when somebody else signs in.
    const isKnown = opening.current === share
    opening.current = share
    if (isKnown || take(given)) return
    const isStart = startPath === '/' || (startPath === '/login' && isPermanent)
    if (isStart && router.state.location.pathname === startPath) {
      void router.navigate({ to: '/all-plans', replace: true })
    }
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: a guest who becomes a member starts anew
  useEffect(() => {
    const receiver = getShareReceiver()
    if (!userId || !receiver) return
    let isHere = true
    const initial = receiver.getInitialShare?.() ?? Promise.resolve({})
    void initial.catch(() => ({})).then((share) => isHere && takeInitial(share))
    const stop = receiver.onShare((share) => isHere && take(share))
    return () => {
      isHere = false
      stop()
    }
  }, [userId, isPermanent])
}

type SharePage = '/share-choice' | '/quick-capture'

/** A share that waits on its page to be saved. */
export interface OpenedShare {
  nativeShareKey: string
  page: string
}

/** Keeps a share and opens the page that saves it: the one given for a single link, else the import page. */
export function useOpenShare() {
  const navigate = useNavigate()
  return (share: ShareIntent, pageForLink: SharePage, source: CaptureSource): OpenedShare => {
    const { title, text, url, isOneLink, payload } = share
    const nativeShareKey = storeNativeSharePayload(payload)
    const page = isOneLink ? pageForLink : '/import-gifts'
    void navigate({ to: page, search: { title, text, url, nativeShareKey, source } })
    return { nativeShareKey, page }
  }
}
