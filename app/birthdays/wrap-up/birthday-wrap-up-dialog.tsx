/*
 * Shows the wrap-up form for one person and year in a dialog, and keeps that dialog open while the
 * form is saving. The form reports through its callbacks when saving starts or ends and when it
 * has succeeded, which closes the dialog.
 */
import { useState } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { WrapUpForm, type WrapUpFormProps } from './wrap-up-form'

interface BirthdayWrapUpDialogProps extends Pick<WrapUpFormProps, 'onConfirm'> {
  open: boolean
  onOpenChange: (open: boolean) => void
  room: { id: string; name: string } | undefined
  year: number | undefined
}

/** Records what somebody received for a birthday. Each time it opens it starts empty. */
export function BirthdayWrapUpDialog({
  open,
  onOpenChange,
  room,
  year,
  onConfirm,
}: BirthdayWrapUpDialogProps) {
  // While this is true, requests to close are dropped. The form's own success calls onOpenChange
  // directly, so it closes the dialog whatever this says.
  const [isSaving, setSaving] = useState(false)
  usePromptSuppression(open)
  // The form is keyed by room and year, so another person or year gets a fresh one.
  return (
    <Dialog
      open={open}
      onOpenChange={(next) => isSaving || onOpenChange(next)}
      backDismissDisabled={isSaving}
    >
      <DialogContent closeDisabled={isSaving}>
        <DialogHeader>
          <DialogTitle>{room?.name ? `${room.name}'s birthday wrap-up` : 'Birthday wrap-up'}</DialogTitle>
          <DialogDescription>
            Add what they received so next year's gift planning can avoid accidental repeats.
          </DialogDescription>
        </DialogHeader>
        {room && year && (
          <WrapUpForm
            key={`${room.id} ${year}`}
            room={room}
            year={year}
            onConfirm={onConfirm}
            onSaving={setSaving}
            onSaved={() => onOpenChange(false)}
          />
        )}
      </DialogContent>
    </Dialog>
  )
}
