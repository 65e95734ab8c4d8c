import type { ReactElement } from 'react'
import type { ConfirmDialogProps } from './confirm-dialog'
import { OpenedBy, type OpenState } from './opened-by'
import { openedLater } from './opened-later'

/** For callers that say themselves when it is open. */
export const ConfirmDialog = openedLater(async () => (await import('./confirm-dialog')).ConfirmDialog)

interface ConfirmDestructiveActionProps extends Omit<ConfirmDialogProps, keyof OpenState> {
  /** The button that opens it. */
  trigger: ReactElement
}

export const ConfirmDestructiveAction = ({ trigger, ...question }: ConfirmDestructiveActionProps) => (
  <OpenedBy trigger={trigger}>{(state) => <ConfirmDialog {...state} {...question} />}</OpenedBy>
)
