import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { SheetFooter } from '~/app/ui/overlays/sheet'
import { showNews } from '~/app/ui/overlays/show-news'

interface SaveFooterProps {
  /** What the main button says. */
  label: ReactNode
  busy?: string | false
  disabled?: boolean
  /** The id of what says where the main button leads. */
  describedBy?: string
  /** Left out, the main button sends the form it stands in. */
  onSave?: () => void
  onCancel: () => void
  cancelDisabled?: boolean
  /** One more button, beside the way out. */
  more?: ReactNode
  /** What there is to say about saving, above the buttons. */
  children?: ReactNode
}

/**
 * The buttons that end a sheet, in reach while the rest of it scrolls. What is said above them scrolls too: in large
 * text or above a keyboard it would leave no room for the fields.
 */
export function SaveFooter({
  label,
  busy,
  disabled,
  describedBy,
  onSave,
  onCancel,
  cancelDisabled,
  more,
  children,
}: SaveFooterProps) {
  return (
    <>
      <div ref={showNews} className="grid gap-2 empty:hidden">
        {children}
      </div>
      <SheetFooter className="flex-row-reverse flex-wrap-reverse">
        <Button
          type={onSave ? 'button' : 'submit'}
          size="lg"
          className="grow px-4"
          busy={busy}
          disabled={disabled}
          aria-describedby={describedBy}
          onClick={onSave}
        >
          {label}
        </Button>
        <Button
          type="button"
          size="lg"
          variant="outline"
          className="px-4"
          disabled={cancelDisabled}
          onClick={onCancel}
        >
          Cancel
        </Button>
        {more}
      </SheetFooter>
    </>
  )
}
