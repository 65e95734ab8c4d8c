import { lazy, Suspense, useEffect, useState } from 'react'
import { getNativePlatform } from '~/app/core/native/app-shell'

interface NativeShareIntakeProps {
  /** Told who is signed in, and of every change; null for nobody. */
  onAccount: (userId: string | null) => unknown
}

/** Takes in what other apps share with the phone apps. Browsers load none of it. */
export function NativeShareIntake({ onAccount }: NativeShareIntakeProps) {
  const [platform, setPlatform] = useState<ReturnType<typeof getNativePlatform>>(null)
  useEffect(() => setPlatform(getNativePlatform()), [])
  return (
    <Suspense>
      {platform === 'android' && <AndroidShareIntake onAccount={onAccount} />}
      {platform === 'ios' && <IosShareIntake />}
    </Suspense>
  )
}

const AndroidShareIntake = lazy(async () => ({
  default: (await import('./android-share-intake')).AndroidShareIntake,
}))
const IosShareIntake = lazy(async () => ({ default: (await import('./ios-share-intake')).IosShareIntake }))
