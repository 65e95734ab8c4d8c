import { useEffect } from 'react'
import { redirectWwwVisitorIfNew } from './www-visitor'

/** Registers the worker that answers when the network doesn't. */
export function useServiceWorker() {
  useEffect(() => {
    register().catch((error) => console.warn('PWA service worker registration failed', error))
  }, [])
}

async function register() {
  const leaving = await redirectWwwVisitorIfNew()
  if (!leaving && 'serviceWorker' in navigator) await navigator.serviceWorker.register('/sw.js')
}
