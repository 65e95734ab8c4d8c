import { Link } from '@tanstack/react-router'
import { PanelLeftOpen } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '~/app/ui/overlays/sheet'
import { useDrawerSwipe } from './drawer-swipe'
import { EventsList } from './events-list'

/** Leads from anywhere to a planner or a saved event. Give it a key that changes with the page: that closes it. */
export function EventsDrawer() {
  const [open, setOpen] = useState(false)
  useDrawerSwipe(open, setOpen)
  return (
    <Sheet open={open} onOpenChange={setOpen}>
      <SheetTrigger asChild>
        <Button variant="ghost" size="icon" aria-label="Open events list" title="Events">
          <PanelLeftOpen />
        </Button>
      </SheetTrigger>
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
        <EventsList onChoose={() => setOpen(false)} />
        <Link to="/all-plans" className="events-row mt-auto" onClick={() => setOpen(false)}>
          All plans
        </Link>
      </SheetContent>
    </Sheet>
  )
}
