/*
 * Builds a question with a way out and a confirming button from the parts of the alert dialog. It
 * keeps no state: whether it is open, and who hears of changes, passes from the caller straight to
 * `AlertDialog`. Both buttons close it, and only the confirming one calls `onConfirm`.
 */
import type { ReactNode } from 'react'
import {
  AlertDialog,
  AlertDialogAction,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from './alert-dialog'
import type { OpenState } from './opened-by'

export interface ConfirmDialogProps extends OpenState {
  title: ReactNode
  description: ReactNode
  confirmLabel?: string
  /**
   * Called just before the dialog closes, which doesn't wait for anything it starts.
   */
  onConfirm: () => void
}

/** Asks once more before something is gone for good. */
export function ConfirmDialog({
  title,
  description,
  confirmLabel = 'Delete',
  onConfirm,
  ...state
}: ConfirmDialogProps) {
  return (
    <AlertDialog {...state}>
      <AlertDialogContent>
        <AlertDialogHeader>
          <AlertDialogTitle>{title}</AlertDialogTitle>
          <AlertDialogDescription>{description}</AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <AlertDialogCancel>Cancel</AlertDialogCancel>
          <AlertDialogAction variant="destructive" onClick={onConfirm}>
            {confirmLabel}
          </AlertDialogAction>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
