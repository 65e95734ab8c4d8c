import { useRouter } from '@tanstack/react-router'
import { PanelLeftOpen } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { useDrawerSwipe } from './drawer-swipe'

const EventsPanel = openedLater(async () => (await import('./events-panel')).EventsPanel)

interface EventsDrawerProps {
  /** Of the page on the screen. */
  path: string
}

/** Leads from anywhere to a planner or a saved event. */
export function EventsDrawer({ path }: EventsDrawerProps) {
  const router = useRouter()
  const [open, setOpen] = useState(false)
  useDrawerSwipe(open, setOpen)
  // Whoever leaves closes it. Opened while the next page is still on its way, it stays.
  useEffect(
    () => router.subscribe('onBeforeNavigate', ({ pathChanged }) => pathChanged && setOpen(false)),
    [router],
  )
  return (
    <>
      <Button
        // A new one on each page, or the keyboard would go on from here and not from the page.
        key={path}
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
