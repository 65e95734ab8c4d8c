import { useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'
import { isOnline } from '~/app/core/network/is-online'

/** Loads the code of the signed-in pages ahead: they open at once, and still do when the network is gone. */
export function PagesAhead() {
  const router = useRouter()
  useEffect(() => {
    if (!isOnline()) return
    for (const route of Object.values(router.routesById)) {
      if (route.id.startsWith('/_authenticated/')) void router.loadRouteChunk(route)
    }
  }, [router])
  return null
}
