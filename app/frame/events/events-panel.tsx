/*
 * Shows the events list and a link to all plans in a sheet from the left. It keeps no state: the
 * caller says whether it is open and hears of each wish to change that through onOpenChange.
 */
import { Link } from '@tanstack/react-router'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { EventsList } from './events-list'

interface EventsPanelProps {
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function EventsPanel({ open, onOpenChange }: EventsPanelProps) {
  // EventsDrawer closes by itself only when the path changes. A link to the page already on the
  // screen needs this.
  const close = () => onOpenChange(false)
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent
        side="left"
        aria-label="Events navigation"
        // Its title would win over the label.
        aria-labelledby={undefined}
        className="w-1/3 max-w-65"
      >
        <SheetHeader>
          <SheetTitle>Events</SheetTitle>
          <SheetDescription className="sr-only">
            Select a saved event. Swipe left or tap outside to close this panel.
          </SheetDescription>
        </SheetHeader>
        <EventsList onChoose={close} />
        <Link to="/all-plans" className="events-row mt-auto" onClick={close}>
          All plans
        </Link>
      </SheetContent>
    </Sheet>
  )
}
