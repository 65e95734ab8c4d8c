/*
 * Offers a button that opens and closes the finances of one event. The details are rendered while
 * the panel is open and unmounted when it closes, so nothing they keep in their own state lasts
 * until the next opening. Their code sits behind a dynamic import, with a status line as its
 * placeholder.
 */
import { ChevronDown } from 'lucide-react'
import { useId, useState } from 'react'
import { shownLater } from '~/app/ui/shown-later'
import { nameIdOf } from '../card/event-status'
import type { MyEventView } from '../records'
import './my-event-finances-panel.css'

const EventFinances = shownLater(
  async () => (await import('./event-finances')).EventFinances,
  <p role="status">Loading private event finances…</p>,
)

export interface MyEventFinancesPanelProps {
  event: MyEventView
  onChanged: () => void
}

/** What an event costs and what is paid of it, read when somebody asks. */
export function MyEventFinancesPanel({ event, onChanged }: MyEventFinancesPanelProps) {
  const [isOpen, open] = useState(false)
  // Ties the button to the panel. The button names this id only while open, since no element has
  // it otherwise.
  const panelId = useId()
  return (
    <>
      <button
        type="button"
        className="finances-toggle"
        aria-describedby={nameIdOf(event)}
        aria-expanded={isOpen}
        aria-controls={isOpen ? panelId : undefined}
        onClick={() => open(!isOpen)}
      >
        {isOpen ? 'Hide tickets and payments' : 'Tickets, payments and extra costs'}
        <ChevronDown />
      </button>
      {isOpen && (
        <div id={panelId} className="finances">
          <EventFinances event={event} onChanged={onChanged} />
        </div>
      )}
    </>
  )
}
