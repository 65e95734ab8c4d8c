/*
 * Shows guests a sheet about keeping their lists when their record says it is time. The record is
 * read afresh when the user changes and when a save or a change of suppression is announced on the
 * window. The result sets open, and useQuietMoment has the last word on what is shown.
 */
import { useEffect, useState } from 'react'
import type { User } from '~/app/core/backend/user'
import { openedLater } from '~/app/ui/overlays/opened-later'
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
  const [open, setOpen] = useState(false)
  const isShown = useQuietMoment(open)

  useEffect(() => {
    if (loading) return
    if (user && isPermanentUser(user)) clearGuestProgress(user.id)
    const evaluate = () => setOpen(!!user && isTimeToAsk(user, Date.now()))
    // The events tell only of later changes, so the present state is looked at once here.
    evaluate()
    window.addEventListener(GUEST_PROGRESS_EVENT, evaluate)
    window.addEventListener(GUEST_PROMPT_SUPPRESSION_EVENT, evaluate)
    return () => {
      window.removeEventListener(GUEST_PROGRESS_EVENT, evaluate)
      window.removeEventListener(GUEST_PROMPT_SUPPRESSION_EVENT, evaluate)
    }
  }, [loading, user])

  const dismiss = () => {
    // Writing the dismissal announces no event, so the sheet has to be closed by hand below.
    if (user) dismissGuestSavePrompt(user.id)
    setOpen(false)
  }
  return <SavePromptSheet open={isShown} onDismiss={dismiss} />
}

const SavePromptSheet = openedLater(async () => (await import('./save-prompt-sheet')).SavePromptSheet)

function isTimeToAsk(user: User, nowMs: number) {
  // saved holds each kind once, so a person plus at least one other entry means a gift was saved
  // or claimed too. Two saved people give one entry and aren't enough.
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
