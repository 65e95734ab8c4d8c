import { useEffect, useRef } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { noteOnboarding } from './note-first-steps'

/** While somebody is helped to their first person, nothing else asks for their attention. */
export function useFirstRun(isVisible: boolean, householdId: string | undefined) {
  usePromptSuppression(isVisible, 'first-run-tutorial')
  const isNoted = useRef(false)
  useEffect(() => {
    if (!isVisible || !householdId || isNoted.current) return
    isNoted.current = true
    noteOnboarding(householdId, 'started')
  }, [isVisible, householdId])
}
