import { useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'
import { askToSignInAgain } from '~/app/auth/sign-in/way-back'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignInName } from '~/app/core/backend/kept-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'

/**
 * Where another tab signs out, or signs in somebody else, nothing of this person stays on the screen; nor where the
 * server has ended their sign-in, or Back brings up a page from before. A guest who became a member on another device
 * is one here too, at once.
 */
export function useSamePerson({ id: userId, email }: User) {
  const router = useRouter()
  useEffect(() => {
    const follow = async () => {
      // Cleared storage is no sign-out; whose key is left may be hard to find out on the road.
      const session = await signIns.session().catch(() => undefined)
      if (session === null) leave()
      else if (session && session.user.id !== userId) location.reload()
    }
    const otherTab = ({ key }: StorageEvent) => {
      if (key === keptSignInName || key === null) void follow()
    }
    // Not every browser tells such a page what was stored meanwhile.
    const broughtBack = ({ persisted }: PageTransitionEvent) => {
      if (persisted) void follow()
    }
    window.addEventListener('storage', otherTab)
    window.addEventListener('pageshow', broughtBack)
    return () => {
      window.removeEventListener('storage', otherTab)
      window.removeEventListener('pageshow', broughtBack)
    }
  }, [userId])
  useEffect(
    () =>
      signIns.subscribe((session) => {
        if (!session && endedSignIn.read()) leave()
        else if (session?.user.id === userId && session.user.email !== email) void router.invalidate()
      }),
    [router, userId, email],
  )
}

/** A guest whose sign-in has ended can only start anew. */
const leave = () => (endedSignIn.read()?.isMember === false ? location.reload() : askToSignInAgain())
