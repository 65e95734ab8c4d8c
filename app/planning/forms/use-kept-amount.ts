import { useState } from 'react'
import { overwriting } from './entries'

/**
 * A field for an amount that is stored, in a form that stays open: keeps what is typed until that is saved, whatever
 * others save meanwhile.
 */
export function useKeptAmount(stored: string) {
  const [typed, setTyped] = useState<{ text: string; over: string; isSaved?: boolean } | null>(null)
  // It stands there until it has been read.
  if (typed?.isSaved && typed.over !== stored) setTyped(null)
  return {
    text: typed?.text ?? stored,
    type: (text: string) => setTyped({ text, over: typed?.isSaved ? typed.text : (typed?.over ?? stored) }),
    /** What somebody else put there since. It is said once: who saves again means it. */
    warn() {
      if (!typed || isSame(typed.over, stored) || isSame(typed.text, stored)) return null
      setTyped({ ...typed, over: stored })
      return overwriting('amount', { amount: stored })
    },
    saved: () => setTyped((now) => now && { ...now, isSaved: now.text === typed?.text }),
  }
}

/** However it is written. */
const isSame = (one: string, other: string) => Number(one) === Number(other)
