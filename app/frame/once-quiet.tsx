import { useIsFetching } from '@tanstack/react-query'
import { type ReactNode, useEffect, useState } from 'react'

/** For what can wait until the page has all that it shows first. */
export function OnceQuiet({ children }: { children: ReactNode }) {
  const isFetching = useIsFetching() > 0
  const [isQuiet, setQuiet] = useState(false)
  useEffect(() => {
    if (isFetching || isQuiet) return
    const soon = setTimeout(setQuiet, 500, true)
    return () => clearTimeout(soon)
  }, [isFetching, isQuiet])
  return isQuiet && children
}
