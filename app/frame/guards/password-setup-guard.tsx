import { type ReactNode, useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { isPasswordSetupPending } from '~/app/auth/user-kind'
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'

interface PasswordSetupGuardProps {
  user: User
  children: ReactNode
}

/**
 * Somebody who signed up with an address alone opens its link elsewhere, and comes back here with an account
 * that has no password yet: they choose one first.
 */
export function PasswordSetupGuard({ user, children }: PasswordSetupGuardProps) {
  const { user: now } = useAuth()
  const current = now ?? user
  const isPending = isPasswordSetupPending(current)
  const isChecking = useAccountChecks(current.user_metadata.tov_email_first_password_pending === true)

  useEffect(() => {
    if (isPending) location.replace('/reset-password?setup=1')
  }, [isPending])

  if (isPending) {
    return (
      <FullScreenStatus>
        Please create your password to finish setting up your Tovera account…
      </FullScreenStatus>
    )
  }
  return (
    <>
      {isChecking && <FullScreenStatus>Checking your account status…</FullScreenStatus>}
      {children}
    </>
  )
}

/** Asks for the account as it is now, at once and whenever somebody comes back to the page. */
function useAccountChecks(needed: boolean) {
  const [isChecking, setChecking] = useState(false)
  useEffect(() => {
    if (!needed) return
    const ask = () => signIns.currentUser().catch(() => null)
    const check = async () => {
      if (document.visibilityState === 'hidden') return
      setChecking(true)
      await ask()
      setChecking(false)
    }
    void ask()
    window.addEventListener('focus', check)
    document.addEventListener('visibilitychange', check)
    return () => {
      window.removeEventListener('focus', check)
      document.removeEventListener('visibilitychange', check)
    }
  }, [needed])
  return isChecking
}

/** Lies over the page, which keeps what was typed. */
function FullScreenStatus({ children }: { children: ReactNode }) {
  return (
    <p role="status" className="fixed inset-0 z-200 grid place-items-center bg-background p-6 text-center">
      {children}
    </p>
  )
}
