import { useState } from 'react'

/**
 * State that belongs to a person, a search or the like. With another one it begins anew, and what still comes in for
 * the one before changes nothing.
 */
export function useStateFor<State>(subject: string, start: State) {
  const [kept, keep] = useState({ subject, state: start })
  if (kept.subject !== subject) keep({ subject, state: start })
  const change = (changed: (now: State) => State) =>
    keep((now) => (now.subject === subject ? { subject, state: changed(now.state) } : now))
  return [kept.subject === subject ? kept.state : start, change] as const
}
