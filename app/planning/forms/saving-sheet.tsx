import { createContext, type ReactNode, use, useEffect, useState } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { Sheet, SheetContent } from '~/app/ui/overlays/sheet'
import { startInField } from '~/app/ui/overlays/start-in-field'
import type { Item } from '../records'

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

const HoldSheet = createContext<(isHeld: boolean) => void>(() => {})

/** For what is in the sheet: holds it open while this is true. */
export function useHoldSheet(isSaving: boolean) {
  const hold = use(HoldSheet)
  useEffect(() => {
    hold(isSaving)
    return () => hold(false)
  }, [hold, isSaving])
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

/**
 * What an open sheet is about, as it is now. Where somebody else removes it, it stays as it last was: the sheet keeps
 * what is typed, and says what happened when that is saved.
 */
export function useOpened<Row>(openId: string | null, found: Row | undefined) {
  const [last, setLast] = useState({ openId, found })
  if (found && found !== last.found) setLast({ openId, found })
  return found ?? (openId && last.openId === openId ? last.found : null) ?? null
}

/** A sheet that closes still shows what it was about. */
export function useWhileOpen<Value>(open: boolean, value: Value) {
  const [shown, setShown] = useState(value)
  if (open && shown !== value) setShown(value)
  return open ? value : shown
}
