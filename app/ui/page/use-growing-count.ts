import { startTransition, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'

/**
 * How many entries of a long list to show now: first what a screen holds, then more and more, so that a phone never
 * stops for it.
 */
export function useGrowingCount(length: number) {
  const [count, setCount] = useState(12)
  const isWhole = count >= length
  useEffect(() => {
    if (!isWhole) startTransition(() => setCount(count + 24))
  }, [count, isWhole])
  useEffect(() => {
    if (isWhole) return
    // Paper takes them all at once.
    const showAll = () => flushSync(() => setCount(Number.POSITIVE_INFINITY))
    addEventListener('beforeprint', showAll)
    return () => removeEventListener('beforeprint', showAll)
  }, [isWhole])
  return isWhole ? length : count
}
