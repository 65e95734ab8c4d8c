import { type ReactNode, useState } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '~/app/ui/overlays/sheet'

interface RowSheetProps {
  /** The row that opens it. */
  row: ReactNode
  /** Whether something in it waits for a decision. */
  waiting?: boolean
  title: string
  description: string
  /** The entries of its list. */
  children: ReactNode
}

export function RowSheet({ row, waiting, title, description, children }: RowSheetProps) {
  const [isOpen, setOpen] = useState(false)
  usePromptSuppression(isOpen)
  return (
    <Sheet open={isOpen} onOpenChange={setOpen}>
      <SheetTrigger className="link-row" data-waiting={waiting}>
        {row}
      </SheetTrigger>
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
