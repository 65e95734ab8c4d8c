import { CloudOff, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { useOfflineCopy } from './use-offline-copy'
import './offline-planning-gate.css'

interface OfflinePlanningGateProps {
  userId: string
  children: ReactNode
}

/** Shows the signed-in area once the device's copy of the plans is in place, and says when there is no network. */
export function OfflinePlanningGate({ userId, children }: OfflinePlanningGateProps) {
  const state = useOfflineCopy(userId)
  if (state === 'restoring') {
    return (
      <p role="status" className="sr-only">
        Checking saved planning data…
      </p>
    )
  }
  return (
    <>
      {state === 'offline' && (
        <p role="status" className="network-bar">
          <CloudOff />
          You’re offline. Showing last-synced data where available. Changes can’t be saved until you
          reconnect.
        </p>
      )}
      {state === 'refreshing' && (
        <p role="status" className="network-bar">
          <RefreshCw className="turning" />
          Back online. Checking the latest saved data…
        </p>
      )}
      {children}
    </>
  )
}
