/*
 * Listens on the window for duplicate questions, shows one at a time in a dialog and passes the
 * pressed answer back through the request's own callback.
 */
import { useEffect, useState } from 'react'
import { openedLater } from '~/app/ui/overlays/opened-later'
import {
  DUPLICATE_PREVENTION_EVENT,
  type DuplicateDecision,
  type DuplicatePreventionRequest,
} from './duplicate-question'

const DuplicateQuestionDialog = openedLater(
  async () => (await import('./duplicate-question-dialog')).DuplicateQuestionDialog,
)

/** Puts the question whether to use what is there already. */
export function DuplicateGiftNotice() {
  const [request, setRequest] = useState<DuplicatePreventionRequest | null>(null)
  const [open, setOpen] = useState(false)

  useEffect(() => {
    // The listener is set up once and would keep seeing the first state, so the latest request is
    // held here too.
    let asked: DuplicatePreventionRequest | undefined
    const ask = (event: CustomEvent<DuplicatePreventionRequest>) => {
      if (!event.detail?.existingId || !event.detail.respond) return
      // This claims the question; without it the asker goes on at once with "save_anyway".
      event.preventDefault()
      // One that is answered already doesn't hear this.
      asked?.respond('save_anyway')
      asked = event.detail
      setRequest(asked)
      setOpen(true)
    }
    window.addEventListener(DUPLICATE_PREVENTION_EVENT, ask)
    return () => window.removeEventListener(DUPLICATE_PREVENTION_EVENT, ask)
  }, [])

  const answer = (decision: DuplicateDecision) => {
    request?.respond(decision)
    // The request stays set, so the dialog keeps its words while it closes.
    setOpen(false)
  }
  return <DuplicateQuestionDialog open={open} question={request} onAnswer={answer} />
}
