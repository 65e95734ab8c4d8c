import { useEffect } from 'react'
import { keptSignIn, keptSignInName } from '~/app/core/backend/kept-sign-in'

/** Where another tab signs out, or signs in somebody else, nothing of this person stays on the screen. */
export function useSamePerson(userId: string) {
  useEffect(() => {
    const follow = ({ key }: StorageEvent) => {
      if (key !== keptSignInName && key !== null) return
      const now = keptSignIn()?.user.id
      if (!now) location.replace('/login')
      else if (now !== userId) location.reload()
    }
    window.addEventListener('storage', follow)
    return () => window.removeEventListener('storage', follow)
  }, [userId])
}
