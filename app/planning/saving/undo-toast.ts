import { UNDO_TOAST_DURATION_MS } from '~/app/core/recovery/recovery-advice'
import { toast } from '~/app/ui/notices/toast'

/** Says what was done, and offers for a while to take it back. */
export const toastWithUndo = (done: string, undo: () => unknown, description?: string) =>
  toast.success(done, {
    description,
    duration: UNDO_TOAST_DURATION_MS,
    action: { label: 'Undo', onClick: () => void undo() },
  })
