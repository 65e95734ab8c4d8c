import { onlineManager, useQueryClient } from '@tanstack/react-query'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { isOnline } from '~/app/core/network/is-online'
import { keepOfflineCopy, refreshHousehold, restoreOfflineCopy } from './offline-copy'

type OfflineCopyState = 'restoring' | 'offline' | 'refreshing' | 'online'

/** Opens the signed-in area with what the device kept, before the first paint; the pages wait for it. */
export function useOfflineCopy(userId: string) {
  const queryClient = useQueryClient()
  const [state, setState] = useState<OfflineCopyState>('restoring')
  const isRestored = state !== 'restoring'
  const copy = useRef<ReturnType<typeof restoreOfflineCopy>>(null)

  useLayoutEffect(() => {
    copy.current = restoreOfflineCopy(queryClient, userId)
    setState(isOnline() ? 'online' : 'offline')
  }, [queryClient, userId])

  useEffect(() => {
    if (isRestored) return keepOfflineCopy(queryClient, userId, copy.current)
  }, [isRestored, queryClient, userId])

  useEffect(
    () =>
      onlineManager.subscribe(() => {
        if (!isOnline()) return setState('offline')
        setState('refreshing')
        const done = () => setState((now) => (now === 'refreshing' ? 'online' : now))
        refreshHousehold(queryClient).then(done, done)
      }),
    [queryClient],
  )
  useEffect(() => {
    window.addEventListener('focus', noticeNetwork)
    document.addEventListener('visibilitychange', noticeNetwork)
    return () => {
      window.removeEventListener('focus', noticeNetwork)
      document.removeEventListener('visibilitychange', noticeNetwork)
    }
  }, [])
  return state
}

/** A phone that slept when its network came back may never have told the page. */
function noticeNetwork() {
  if (navigator.onLine) onlineManager.setOnline(true)
}
