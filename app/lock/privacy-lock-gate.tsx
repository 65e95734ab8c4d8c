import { lazy, type ReactNode, Suspense, useState } from 'react'
import { isPrivacyLockAvailable } from '~/app/core/native/app-security'

/** Only the Android app has a lock, so only it fetches the code. It can't go on without. */
const LockedApp = lazy(async () => {
  for (;;) {
    try {
      return { default: (await import('./locked-app')).LockedApp }
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 1000))
    }
  }
})

/** Keeps what is inside out of the document until the phone's own lock is open. */
export function PrivacyLockGate({ children }: { children: ReactNode }) {
  const [hasLock] = useState(isPrivacyLockAvailable)
  if (!hasLock) return children
  return (
    <Suspense fallback={<div className="fixed inset-0 bg-hero" />}>
      <LockedApp>{children}</LockedApp>
    </Suspense>
  )
}
