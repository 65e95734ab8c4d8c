import { useEffect, useState } from 'react'

/** The current time in milliseconds, right to a quarter of a minute and whenever people come back to the page. */
export function useClock() {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    const renew = () => setNow(Date.now())
    const timer = setInterval(renew, 15_000)
    window.addEventListener('focus', renew)
    document.addEventListener('visibilitychange', renew)
    return () => {
      clearInterval(timer)
      window.removeEventListener('focus', renew)
      document.removeEventListener('visibilitychange', renew)
    }
  }, [])
  return now
}
