import { lazy, Suspense, useEffect, useState } from 'react'
import type { User } from '~/app/core/backend/user'
import { useAuth } from '../use-auth'
import { isGuestUser, isPermanentUser } from '../user-kind'
import {
  clearGuestProgress,
  dismissGuestSavePrompt,
  GUEST_PROGRESS_EVENT,
  guestProgress,
} from './guest-progress'
import { GUEST_PROMPT_SUPPRESSION_EVENT, isGuestPromptSuppressed } from './prompt-suppression'
import { GUEST_RETURNING_AFTER_MS, shouldShowGuestSavePrompt } from './time-to-ask'
import { useQuietMoment } from './use-quiet-moment'

/** Asks guests to keep their lists, once there is something worth keeping. */
export function GuestSavePrompt() {
  const { user, loading } = useAuth()
  // Loaded when it is first shown, and left in place so that it can close gently.
  const [{ loaded, open }, setState] = useState({ loaded: false, open: false })
  const isShown = useQuietMoment(open)

  useEffect(() => {
    if (loading) return
    if (user && isPermanentUser(user)) clearGuestProgress(user.id)
    const evaluate = () => {
      const open = !!user && isTimeToAsk(user, Date.now())
      setState((before) => ({ loaded: before.loaded || open, open }))
    }
    evaluate()
    window.addEventListener(GUEST_PROGRESS_EVENT, evaluate)
    window.addEventListener(GUEST_PROMPT_SUPPRESSION_EVENT, evaluate)
    return () => {
      window.removeEventListener(GUEST_PROGRESS_EVENT, evaluate)
      window.removeEventListener(GUEST_PROMPT_SUPPRESSION_EVENT, evaluate)
    }
  }, [loading, user])

  if (!loaded) return null
  const dismiss = () => {
    if (user) dismissGuestSavePrompt(user.id)
    setState({ loaded, open: false })
  }
  return (
    <Suspense>
      <SavePromptSheet open={isShown} onDismiss={dismiss} />
    </Suspense>
  )
}

const SavePromptSheet = lazy(() => import('./save-prompt-sheet'))

function isTimeToAsk(user: User, nowMs: number) {
  const { saved, ...progress } = guestProgress(user.id)
  return shouldShowGuestSavePrompt({
    ...progress,
    isGuest: isGuestUser(user),
    hasValueToSave: saved.includes('person_saved') && saved.length > 1,
    suppressed: isGuestPromptSuppressed(),
    returningGuest: nowMs - Date.parse(user.created_at) >= GUEST_RETURNING_AFTER_MS,
    nowMs,
  })
}
