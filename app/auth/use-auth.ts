import { useEffect, useState } from 'react'
import { signIns } from '~/app/core/backend/sign-in'
import type { Session, User } from '~/app/core/backend/user'
import { isGuestUser, isPermanentUser } from './user-kind'

interface AuthState {
  session: Session | null
  user: User | null
  /** True until it is known whether anybody is signed in. */
  loading: boolean
  isGuest: boolean
  isPermanent: boolean
}

/** Who is signed in on this device, now and after every change. */
export function useAuth(): AuthState {
  const [session, setSession] = useState<Session | null>()
  useEffect(() => signIns.subscribe(setSession), [])
  const user = session?.user ?? null
  return {
    session: session ?? null,
    user,
    loading: session === undefined,
    isGuest: isGuestUser(user),
    isPermanent: isPermanentUser(user),
  }
}
