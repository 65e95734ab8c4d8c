import { useEffect, useEffectEvent } from 'react'

/** Does something whenever somebody comes back to the page: a phone opens mailed links in another browser. */
export function useWhenBack(act: () => unknown) {
  const actIfSeen = useEffectEvent(() => {
    if (document.visibilityState === 'visible') void act()
  })
  useEffect(() => {
    const comesBack = () => actIfSeen()
    document.addEventListener('visibilitychange', comesBack)
    return () => document.removeEventListener('visibilitychange', comesBack)
  }, [])
}
