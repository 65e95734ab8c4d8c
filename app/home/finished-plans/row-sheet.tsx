/*
 * Gives the finished-plan sheets their common frame: a bottom sheet with title, description and a
 * divided list. Whoever uses it controls whether it is open.
 */
import type { ReactNode } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'

/**
 * The children go straight into a `ul`, so each has to render an `li`.
 */
interface RowSheetProps extends OpenState {
  title: string
  description: string
  /** The entries of its list. */
  children: ReactNode
}

/** What a row of the page opens. */
export function RowSheet({ open, onOpenChange, title, description, children }: RowSheetProps) {
  // Called on closed renders too, so the hook hears of closing as well as opening.
  usePromptSuppression(open)
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>{title}</SheetTitle>
          <SheetDescription>{description}</SheetDescription>
        </SheetHeader>
        <ul className="divide-y divide-border border-t border-border">{children}</ul>
      </SheetContent>
    </Sheet>
  )
}
