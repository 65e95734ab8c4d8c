import { useEffect, useState } from 'react'
import { getNativePlatform } from '~/app/core/native/app-shell'
import { shownLater } from '~/app/ui/shown-later'

interface NativeShareIntakeProps {
  /** Told who is signed in, and of every change; null for nobody. */
  onAccount: (userId: string | null) => unknown
}

/** Takes in what other apps share with the phone apps. Browsers load none of it. */
export function NativeShareIntake({ onAccount }: NativeShareIntakeProps) {
  const [platform, setPlatform] = useState<ReturnType<typeof getNativePlatform>>(null)
  useEffect(() => setPlatform(getNativePlatform()), [])
  return (
    <>
      {platform === 'android' && <AndroidShareIntake onAccount={onAccount} />}
      {platform === 'ios' && <IosShareIntake />}
    </>
  )
}

const AndroidShareIntake = shownLater(async () => (await import('./android-share-intake')).AndroidShareIntake)
const IosShareIntake = shownLater(async () => (await import('./ios-share-intake')).IosShareIntake)
