import { PanelLeftOpen } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { useDrawerSwipe } from './drawer-swipe'

const EventsPanel = openedLater(async () => (await import('./events-panel')).EventsPanel)

/** Leads from anywhere to a planner or a saved event. Give it a key that changes with the page: that closes it. */
export function EventsDrawer() {
  const [open, setOpen] = useState(false)
  useDrawerSwipe(open, setOpen)
  return (
    <>
      <Button
        variant="ghost"
        size="icon"
        aria-label="Open events list"
        title="Events"
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={() => setOpen(true)}
      >
        <PanelLeftOpen />
      </Button>
      <EventsPanel open={open} onOpenChange={setOpen} />
    </>
  )
}
