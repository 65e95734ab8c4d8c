/*
 * Invites a reader in a web browser to install the application. It shows a button when the install
 * prompt can be triggered from here, and otherwise points to the browser's own menu.
 */
import { Download } from 'lucide-react'
import { useState } from 'react'
import { clientPlatform } from '~/app/core/telemetry/client-platform'
import { Button } from '~/app/ui/button'
import type { InstallPrompt } from './use-install-prompt'

/** Offers the way back to the wishlist from the phone's own screen, unless the application is there already. */
export function InstallAppCard({ install: { isInstalled, install } }: { install: InstallPrompt }) {
  // Asked once, when the card mounts, since the platform does not change while it is shown.
  // `isInstalled` comes from the props instead, so the card can disappear after an installation.
  const [isBrowser] = useState(() => clientPlatform() === 'web')
  if (!isBrowser || isInstalled) return null
  return (
    <section className="install-app">
      <h2 className="font-display text-section">Keep this wishlist handy</h2>
      <p>
        This shared wishlist is already saved to your account. Install Tovera for quicker access from your
        phone.
      </p>
      {install ? (
        <Button variant="secondary" onClick={install}>
          <Download />
          Install Tovera
        </Button>
      ) : (
        <p>If your browser supports installation, use its “Install app” or “Add to Home Screen” option.</p>
      )}
    </section>
  )
}
