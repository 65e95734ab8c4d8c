import { useEffect } from 'react'
import { askToSignInAgain } from '~/app/auth/sign-in/way-back'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignInName } from '~/app/core/backend/kept-sign-in'
import { signIns } from '~/app/core/backend/sign-in'

/**
 * Where another tab signs out, or signs in somebody else, nothing of this person stays on the screen; nor where the
 * server has ended their sign-in.
 */
export function useSamePerson(userId: string) {
  useEffect(() => {
    const follow = async ({ key }: StorageEvent) => {
      if (key !== keptSignInName && key !== null) return
      // Cleared storage is no sign-out; whose key is left may be hard to find out on the road.
      const session = await signIns.session().catch(() => undefined)
      if (session === null) leave()
      else if (session && session.user.id !== userId) location.reload()
    }
    window.addEventListener('storage', follow)
    return () => window.removeEventListener('storage', follow)
  }, [userId])
  useEffect(
    () =>
      signIns.subscribe((session) => {
        if (!session && endedSignIn.read()) leave()
      }),
    [],
  )
}

/** A guest whose sign-in has ended can only start anew. */
const leave = () => (endedSignIn.read()?.isMember === false ? location.reload() : askToSignInAgain())
