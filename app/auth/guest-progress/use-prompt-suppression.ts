import { useEffect, useId } from 'react'
import { setGuestPromptSuppression } from './prompt-suppression'

/** While this has the guest's attention, nobody asks them for an account. */
export function usePromptSuppression(on: boolean, givenName?: string) {
  const ownName = useId()
  const name = givenName ?? ownName
  useEffect(() => {
    setGuestPromptSuppression(name, on)
    return () => setGuestPromptSuppression(name, false)
  }, [name, on])
}
