/*
 * An icon button that opens a confirmation before a gift is deleted. The caller supplies the
 * question and what happens on consent. Its type keeps a press from submitting the form around it.
 */
import { Trash2 } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'

interface DeleteButtonProps
  extends Pick<ComponentProps<typeof ConfirmDestructiveAction>, 'title' | 'description' | 'onConfirm'> {
  /**
   * Read out by screen readers, as the button shows no words.
   */
  label: string
  disabled: boolean
}

/** Beside the buttons that end the form of a gift. It asks first. */
export function DeleteButton({ label, disabled, ...question }: DeleteButtonProps) {
  return (
    <ConfirmDestructiveAction
      trigger={
        <Button
          type="button"
          variant="ghost"
          narrow
          className="min-h-12 text-destructive"
          aria-label={label}
          disabled={disabled}
        >
          <Trash2 className="size-5" />
        </Button>
      }
      confirmLabel="Delete gift"
      {...question}
    />
  )
}
