import { useEffect, useRef } from 'react'

/** Begins a request and tells whether its answer still counts: not after a newer one, nor for another subject. */
export function useLatestRequest(subject: string) {
  const latest = useRef(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: Answers about another subject come too late.
  useEffect(
    () => () => {
      latest.current++
    },
    [subject],
  )
  return {
    start() {
      const own = ++latest.current
      return () => own === latest.current
    },
  }
}
