/*
 * Wraps the guest card in a dialog of its own, for use outside the onboarding steps. The parent
 * holds `open`, and closing the dialog or continuing from the card both call `onClose`.
 */
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { Dialog, DialogContent, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { GuestSaveListCard } from './guest-save-list-card'

interface SaveListDialogProps {
  open: boolean
  onClose: () => void
}

/** Tells a guest whose first person is there how to keep them. */
export function SaveListDialog({ open, onClose }: SaveListDialogProps) {
  // Called on closed renders too, with false, so the suppression follows the dialog's state.
  usePromptSuppression(open)
  return (
    <Dialog open={open} onOpenChange={onClose}>
      <DialogContent aria-describedby={undefined}>
        <DialogHeader>
          <DialogTitle>Your first person is on your list! 🎁</DialogTitle>
        </DialogHeader>
        <GuestSaveListCard onContinue={onClose} />
      </DialogContent>
    </Dialog>
  )
}
