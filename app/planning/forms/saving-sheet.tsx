import { type ReactNode, useState } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { Sheet, SheetContent } from '~/app/ui/overlays/sheet'
import { startInField } from '~/app/ui/overlays/start-in-field'
import type { Item } from '../records'
import { HoldSheet } from './hold-sheet'
import { useWhileOpen } from './opened'

interface SavingSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** Called once it is gone, to say where the focus goes on; else it returns to where it came from. */
  onCloseAutoFocus?: () => void
  children: ReactNode
}

/** A sheet from below that can't be left while what is in it is being saved. */
export function SavingSheet({ open, onOpenChange, onCloseAutoFocus, children }: SavingSheetProps) {
  const [isHeld, hold] = useState(false)
  usePromptSuppression(open)
  return (
    <Sheet open={open} onOpenChange={(next) => isHeld || onOpenChange(next)} backDismissDisabled={isHeld}>
      <SheetContent
        side="bottom"
        closeDisabled={isHeld}
        onOpenAutoFocus={startInField()}
        onCloseAutoFocus={onCloseAutoFocus}
      >
        <HoldSheet value={hold}>{children}</HoldSheet>
      </SheetContent>
    </Sheet>
  )
}

interface GiftSheetProps {
  item: Item | null
  onOpenChange: (open: boolean) => void
  children: (item: Item) => ReactNode
}

/** A sheet about one gift, open as long as there is one. */
export function GiftSheet({ item, onOpenChange, children }: GiftSheetProps) {
  const shown = useWhileOpen(!!item, item)
  return (
    <SavingSheet open={!!item} onOpenChange={onOpenChange}>
      {shown && children(shown)}
    </SavingSheet>
  )
}
