import { startTransition, useEffect, useState } from 'react'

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
  return isWhole ? length : count
}
