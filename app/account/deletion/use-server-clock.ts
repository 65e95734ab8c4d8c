import { useEffect, useState } from 'react'

/** Tells the time by the server's clock, which sign-ins are measured by: a device's may be hours off. */
export function useServerClock() {
  const [ahead, setAhead] = useState(0)
  useEffect(() => {
    clockAhead().then(setAhead, () => {})
  }, [])
  return () => Date.now() - ahead
}

async function clockAhead() {
  const { serverTime } = await import('./delete-account.functions')
  return Date.now() - (await serverTime())
}
