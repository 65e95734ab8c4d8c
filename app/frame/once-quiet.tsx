import { useIsFetching } from '@tanstack/react-query'
import { useRouterState } from '@tanstack/react-router'
import { type ReactNode, useEffect, useState } from 'react'

/**
 * For what can wait until the page has all that it shows first. On a bad line something is always on its way: then it
 * waits a few seconds, since nobody learns of a failure before there are toasts.
 */
export function OnceQuiet({ children }: { children: ReactNode }) {
  const isOpening = useRouterState({ select: ({ status }) => status === 'pending' })
  const isBusy = useIsFetching() > 0 || isOpening
  const [isQuiet, setQuiet] = useState(false)
  useEffect(() => {
    if (isQuiet) return
    const soon = setTimeout(setQuiet, isBusy ? 5_000 : 500, true)
    return () => clearTimeout(soon)
  }, [isBusy, isQuiet])
  return isQuiet && children
}
