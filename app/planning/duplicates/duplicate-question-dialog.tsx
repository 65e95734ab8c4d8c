/*
 * Puts a duplicate question into words and hands the pressed button's decision to the caller.
 * Escape and the back gesture are held off because whoever asked is waiting for a promise that
 * settles by an answer; a dialog closed without one would leave the save hanging.
 */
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
  type DuplicateDecision,
  type DuplicateQuestion,
  describeDuplicateRequest,
} from './duplicate-question'

interface DuplicateQuestionDialogProps {
  open: boolean
  question: DuplicateQuestion | null
  onAnswer: (decision: DuplicateDecision) => void
}

/** Only its two buttons answer it. */
export function DuplicateQuestionDialog({ open, question, onAnswer }: DuplicateQuestionDialogProps) {
  // Null until the first question. Later the question outlives its answer, and "open" alone
  // decides whether it shows.
  if (!question) return null
  return (
    <AlertDialog open={open} backDismissDisabled>
      <AlertDialogContent onEscapeKeyDown={(event) => event.preventDefault()}>
        <AlertDialogHeader>
          <AlertDialogTitle>You may already have this saved</AlertDialogTitle>
          <AlertDialogDescription>{describeDuplicateRequest(question)}</AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <AlertDialogCancel onClick={() => onAnswer('save_anyway')}>Save anyway</AlertDialogCancel>
          <AlertDialogAction onClick={() => onAnswer('use_existing')}>Use existing</AlertDialogAction>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
