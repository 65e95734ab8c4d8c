import { useEffect, useRef } from 'react'
import { setGuestPromptSuppression } from '~/app/auth/guest-progress/prompt-suppression'
import { noteOnboarding } from './note-first-steps'

/** While somebody is helped to their first person, nothing else asks for their attention. */
export function useFirstRun(isVisible: boolean, householdId: string | undefined) {
  const isNoted = useRef(false)
  useEffect(() => {
    if (!isVisible || !householdId || isNoted.current) return
    isNoted.current = true
    noteOnboarding(householdId, 'started')
  }, [isVisible, householdId])

  useEffect(() => {
    setGuestPromptSuppression('first-run-tutorial', isVisible)
    return () => setGuestPromptSuppression('first-run-tutorial', false)
  }, [isVisible])
}
