/*
 * Puts one of four screens in place of the app, depending on the state of the lock: the app
 * itself, the PIN screen, a retry screen or a waiting notice. The children are rendered only while
 * the door is open, so locking again unmounts them and their local state is lost.
 */
import { Lock, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { LockScreen } from './lock-screen'
import { usePrivacyLock } from './use-privacy-lock'
import { WrappedScreen } from './wrapped-screen'

export function LockedApp({ children }: { children: ReactNode }) {
  const { door, status, retry, open } = usePrivacyLock()
  if (door === 'open') return children
  // Without a status there is nothing to tell the lock screen about biometrics, so that case falls
  // through to the waiting notice.
  if (door === 'locked' && status) return <LockScreen status={status} onUnlock={open} />
  if (door === 'unknown') {
    return (
      <WrappedScreen
        role="alertdialog"
        title="Privacy check needs retrying"
        detail="The privacy lock status could not be checked. Retry before continuing."
      >
        <Button variant="outline" autoFocus onClick={retry}>
          <RefreshCw />
          Retry privacy check
        </Button>
      </WrappedScreen>
    )
  }
  return (
    <div className="wrapped-screen" role="status">
      <p className="wrapped-waiting">
        <Lock />
        Checking privacy lock…
      </p>
    </div>
  )
}
