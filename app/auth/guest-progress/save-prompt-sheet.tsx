/*
 * Offers a guest an account in a sheet at the bottom of the page. It keeps no open state of its
 * own: the parent passes `open` and hears through `onDismiss` that the sheet should go, whether
 * the sheet asks to close, "Not now" is pressed or the guest goes on to register.
 */
import { useNavigate } from '@tanstack/react-router'
import { LockKeyhole, RotateCcw } from 'lucide-react'
import { Button } from '~/app/ui/button'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
} from '~/app/ui/overlays/sheet'

/** Nobody asked for this sheet: a key that was meant for the page must not press anything in it. */
function startOutsideButtons(event: Event) {
  // Without this the sheet would pick its own first focus, which could be a button that the next
  // Enter or Space presses.
  event.preventDefault()
  if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus()
}

interface SavePromptSheetProps {
  open: boolean
  onDismiss: () => void
}

export function SavePromptSheet({ open, onDismiss }: SavePromptSheetProps) {
  const navigate = useNavigate()
  return (
    <Sheet open={open} onOpenChange={onDismiss}>
      <SheetContent side="bottom" onOpenAutoFocus={startOutsideButtons}>
        <SheetHeader>
          <SheetTitle>Keep your gift lists safe 🎁</SheetTitle>
          <SheetDescription>
            Create your free account with an email and password. Your existing gifts and lists stay right
            here, and you can open them again on another device.
          </SheetDescription>
        </SheetHeader>
        <ul className="grid gap-3">
          <li className="flex items-center gap-3">
            <RotateCcw />
            Keep your lists when you return
          </li>
          <li className="flex items-center gap-3">
            <LockKeyhole />
            Your gift planning stays private
          </li>
        </ul>
        <SheetFooter>
          <Button
            size="lg"
            onClick={() => {
              // The same callback as for "Not now", so the parent can't tell from it that the
              // guest went to register.
              onDismiss()
              navigate({ to: '/register' })
            }}
          >
            Create my free account
          </Button>
          <Button variant="ghost" onClick={onDismiss}>
            Not now
          </Button>
        </SheetFooter>
      </SheetContent>
    </Sheet>
  )
}
