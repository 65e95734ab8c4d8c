import { useEffect, useState } from 'react'

/** What browsers send that can install the application. */
interface InstallEvent extends Event {
  prompt: () => Promise<unknown>
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>
}

/** Keeps the browser's offer to install the application for a button of our own. */
export function useInstallPrompt() {
  const [offer, setOffer] = useState<InstallEvent | null>(null)
  const [isInstalled, setInstalled] = useState(false)
  useEffect(() => {
    const keep = (event: Event) => {
      if (!isInstallEvent(event)) return
      event.preventDefault()
      setOffer(event)
    }
    const installed = () => {
      setInstalled(true)
      setOffer(null)
    }
    window.addEventListener('beforeinstallprompt', keep)
    window.addEventListener('appinstalled', installed)
    return () => {
      window.removeEventListener('beforeinstallprompt', keep)
      window.removeEventListener('appinstalled', installed)
    }
  }, [])

  async function install() {
    if (!offer) return
    // An offer can be shown once.
    setOffer(null)
    try {
      await offer.prompt()
      if ((await offer.userChoice).outcome === 'accepted') setInstalled(true)
    } catch {
      // Not installed, and nothing lost.
    }
  }
  return { isInstalled, install: offer ? install : null }
}

export type InstallPrompt = ReturnType<typeof useInstallPrompt>

const isInstallEvent = (event: Event): event is InstallEvent => 'prompt' in event && 'userChoice' in event
