import { useEffect, useState } from 'react'
import {
  AlertDialog,
  AlertDialogAction,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from '~/app/ui/overlays/alert-dialog'
import {
  DUPLICATE_PREVENTION_EVENT,
  type DuplicateDecision,
  type DuplicatePreventionRequest,
  describeDuplicateRequest,
} from './duplicate-question'

/** Puts the question whether to use what is there already. Only its two buttons answer it. */
export function DuplicateGiftNotice() {
  const [request, setRequest] = useState<DuplicatePreventionRequest | null>(null)
  const [open, setOpen] = useState(false)

  useEffect(() => {
    let asked: DuplicatePreventionRequest | undefined
    const ask = (event: CustomEvent<DuplicatePreventionRequest>) => {
      if (!event.detail?.existingId || !event.detail.respond) return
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
    setOpen(false)
  }
  if (!request) return null
  return (
    <AlertDialog open={open} backDismissDisabled>
      <AlertDialogContent onEscapeKeyDown={(event) => event.preventDefault()}>
        <AlertDialogHeader>
          <AlertDialogTitle>You may already have this saved</AlertDialogTitle>
          <AlertDialogDescription>{describeDuplicateRequest(request)}</AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <AlertDialogCancel onClick={() => answer('save_anyway')}>Save anyway</AlertDialogCancel>
          <AlertDialogAction onClick={() => answer('use_existing')}>Use existing</AlertDialogAction>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
