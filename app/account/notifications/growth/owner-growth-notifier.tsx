import { useEffect } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { useIsServiceOwner } from '../use-is-service-owner'

/** Tells the owner how the service grows, whichever page is open. Nobody else loads what that takes. */
export function OwnerGrowthNotifier() {
  const { user, isPermanent } = useAuth()
  const isOwner = useIsServiceOwner(isPermanent ? user?.id : undefined)
  useEffect(() => {
    if (!isOwner) return
    const following = import('./follow-growth').then(({ followGrowth }) => followGrowth())
    return () => void following.then((stop) => stop())
  }, [isOwner])
  return null
}
