/*
 * Keeps a date in state with one timer that sets itself again at each renewal, while listeners
 * renew it early.
 */
import { useEffect, useState } from 'react'

/** The current moment, renewed just after midnight and whenever people come back to the page. */
export function useCurrentLocalDate() {
  const [now, setNow] = useState(() => new Date())
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const renew = () => {
      const moment = new Date()
      setNow(moment)
      // Events renew too, so without this each would start another chain of timers.
      clearTimeout(timer)
      timer = setTimeout(renew, msUntilNextLocalMidnight(moment))
    }
    const renewWhenVisible = () => {
      if (!document.hidden) renew()
    }
    renew()
    window.addEventListener('focus', renew)
    window.addEventListener('pageshow', renew)
    document.addEventListener('visibilitychange', renewWhenVisible)
    return () => {
      clearTimeout(timer)
      window.removeEventListener('focus', renew)
      window.removeEventListener('pageshow', renew)
      document.removeEventListener('visibilitychange', renewWhenVisible)
    }
  }, [])
  return now
}

export function msUntilNextLocalMidnight(now: Date) {
  // Day 32 of December rolls over to 1 January.
  const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)
  // The 50 ms land it past midnight; the minimum of a second prevents rapid repeats.
  return Math.max(1000, midnight.getTime() - now.getTime() + 50)
}
