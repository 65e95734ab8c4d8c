/*
 * Draws one event as a card, with its name, date, price and links above and its controls below.
 * The controls change nothing themselves: they call back to the page through MyEventChanges, and
 * the card is drawn again from the event it is then given. The booking toggle and the yearly
 * actions are keyed by the status they depend on, so an open question is dropped when that status
 * changes. The edit panel has no such key and keeps what was typed.
 */
import { ExternalLink, Repeat2, Ticket, TicketCheck } from 'lucide-react'
import { formatDay } from '~/app/core/calendar/format-date'
import { Badge } from '~/app/ui/badge'
import { getLondonToday } from '../calendar/london-time'
import { MyEventFinancesPanel } from '../costs/my-event-finances-panel'
import { formatPence } from '../costs/pence'
import type { MyEventView } from '../records'
import { AnnualEventActions } from './annual-event-actions'
import { BookingStatusToggle } from './booking-status-toggle'
import type { EventEdit } from './event-edit'
import { describeMyEventStatus, isOver, nameIdOf } from './event-status'
import { MyEventEditPanel } from './my-event-edit-panel'
import './my-event-card.css'

/** What a card asks of its page, which then reads the events anew. */
export interface MyEventChanges {
  /**
   * The boolean is the state wanted, not the present one: true books the event.
   */
  onChangeBookingStatus: (event: MyEventView, booked: boolean) => Promise<unknown>
  onAnnualAction: (event: MyEventView, action: 'prepare' | 'skip') => Promise<void>
  /**
   * The event passed here is the one the form was typed over, which can be older than the one the
   * card now shows. Its updatedAt is what reveals a change made in between.
   */
  onEdit: (event: MyEventView, edit: EventEdit) => Promise<void>
  onFinancesChanged: (event: MyEventView) => void
}

/** A day out as a ticket: printed above the tear, handled below it. */
export function MyEventCard({ event, ...changes }: MyEventChanges & { event: MyEventView }) {
  // The heading carries this id. It names the article, and the buttons of the card point to it, so
  // that "Edit dates" can be told apart from the same button on another card.
  const nameId = nameIdOf(event)
  return (
    <article id={event.id} aria-labelledby={nameId} data-tov-event-card>
      <div className="ticket-face">
        <header>
          <div>
            <h3 id={nameId} className="font-display text-tile">
              {event.title ?? 'Event to name'}
            </h3>
            <p>{formatDay(event.date) ?? undatedWords(event)}</p>
          </div>
          <StatusBadge event={event} />
        </header>
        <p className="ticket-facts">
          <b>{formatPence(event.totalTicketPence, 'Price not confirmed')}</b>
          {event.bookingDeadline && event.bookingStatus === 'unbooked' && (
            <span>Book by {formatDay(event.bookingDeadline)}</span>
          )}
        </p>
        {event.repeatsEveryYear && (
          <p className="ticket-note">
            <Repeat2 />
            Yearly event. Check the dates and ticket details each year
          </p>
        )}
        <Links event={event} />
      </div>
      <div className="ticket-stub">
        {/* A question about how the event was before is over once it isn't so any more. */}
        <BookingStatusToggle
          key={event.bookingStatus}
          event={event}
          onConfirm={changes.onChangeBookingStatus}
        />
        <MyEventEditPanel event={event} onSave={changes.onEdit} />
        <MyEventFinancesPanel event={event} onChanged={() => changes.onFinancesChanged(event)} />
        <AnnualEventActions
          key={`${event.eventStatus} ${event.hasNextYear}`}
          event={event}
          onPrepare={(event) => changes.onAnnualAction(event, 'prepare')}
          onSkip={(event) => changes.onAnnualAction(event, 'skip')}
        />
      </div>
    </article>
  )
}

function Links({ event: { links, linksFromEarlierYear } }: { event: MyEventView }) {
  // Links carried over from an earlier year get more careful words, since they may not lead to
  // this year's event.
  const words = linksFromEarlierYear
    ? 'Previous year’s booking link (check details)'
    : 'Open saved event link'
  return links.map((link) => (
    <a key={link} href={link} target="_blank" rel="noopener noreferrer" className="ticket-link">
      <span>
        {words}
        {/* Which is which, where there are several. */}
        {links.length > 1 && (
          <small className="block text-support font-normal text-muted-foreground wrap-anywhere">
            {link.replace(/^https?:\/\/(www\.)?/i, '')}
          </small>
        )}
      </span>
      <ExternalLink />
    </a>
  ))
}

/** A yearly event has one card for each year. */
const undatedWords = ({ repeatsEveryYear, occurrenceYear }: MyEventView) =>
  repeatsEveryYear ? `Date to confirm · ${occurrenceYear}` : 'Date to confirm'

/**
 * Works on the words that describeMyEventStatus returns, so rewording 'To book' or 'Booked' there
 * would cost these badges their icon and colour.
 */
function StatusBadge({ event }: { event: MyEventView }) {
  const told = describeMyEventStatus(event)
  // Only 'To book' gives way once the event is over. An unbooked event dated yesterday reads 'Not
  // booked', one dated today still 'To book', and a booked one stays 'Booked'. An undated yearly
  // event of 2030 turns on 1 January 2031.
  const status = told === 'To book' && isOver(event, getLondonToday()) ? 'Not booked' : told
  if (status === 'To book') {
    return (
      <Badge variant="to-buy">
        <Ticket />
        {status}
      </Badge>
    )
  }
  if (status === 'Booked') {
    return (
      <Badge variant="bought">
        <TicketCheck />
        {status}
      </Badge>
    )
  }
  // The other statuses, such as 'Skipped' or 'Refunded', share one plain badge.
  return <Badge variant="outline">{status}</Badge>
}
