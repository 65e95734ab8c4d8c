import { useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'
import { isOnline } from '~/app/core/network/is-online'
import { loadOverlays } from '~/app/ui/overlays/opened-later'

/** Loads the code of the signed-in pages and their overlays ahead: they open at once, and still do when the network is gone. */
export function PagesAhead() {
  const router = useRouter()
  useEffect(() => {
    if (!isOnline()) return
    const pages = Object.values(router.routesById).filter(({ id }) => id.startsWith('/_authenticated/'))
    void Promise.allSettled(pages.map((page) => router.loadRouteChunk(page))).then(loadOverlays)
  }, [router])
  return null
}
