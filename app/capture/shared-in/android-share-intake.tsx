import { useEffect, useRef } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { type HandledShare, isRepeatedShare } from './native-share'
import { useOpenShare, useShareIntake } from './use-share-intake'

interface AndroidShareIntakeProps {
  onAccount: (userId: string | null) => unknown
}

export function AndroidShareIntake({ onAccount }: AndroidShareIntakeProps) {
  const last = useRef<HandledShare>(null)
  const openShare = useOpenShare()
  useShareIntake((share) => {
    if (isRepeatedShare(last.current, share.fingerprint)) return true
    last.current = { fingerprint: share.fingerprint, handledAt: Date.now() }
    openShare(share, '/share-choice', 'android_share')
    return true
  })

  const { loading, user } = useAuth()
  const userId = user?.id ?? null
  useEffect(() => {
    // Whatever goes wrong there, shares still arrive.
    if (!loading) void Promise.resolve(onAccount(userId)).catch(() => {})
  }, [loading, userId, onAccount])
  return null
}
