import { updateRows } from '~/app/core/backend/data'
import { isValidEventDate } from '../calendar/event-date'
import type { EventPriority, MyEventOccurrence, MyEventView } from '../records'
import { onlyChangedRow, requirePermanentUserId } from './one-row'

const changedElsewhere = 'The event was changed elsewhere. Refresh before saving.'

/** A yearly event has one name for all its years. */
export async function renameMyEventSeries(event: MyEventView, nameText: string) {
  const name = nameText.trim()
  if (name.length > 180) throw new Error('Use 180 characters or fewer.')
  const owner_user_id = await requirePermanentUserId()
  await onlyChangedRow(
    updateRows(
      'my_event_series',
      { title: name || null },
      { id: event.seriesId, owner_user_id, updated_at: event.seriesUpdatedAt },
      { returning: ['id'] },
    ),
    "Couldn't save the event name.",
    changedElsewhere,
  )
}

export async function updateOccurrenceDates(
  event: MyEventView,
  eventDate: string,
  bookingDeadline: string,
  ticketsReleaseDate: string,
) {
  const [date, deadline, release] = [eventDate, bookingDeadline, ticketsReleaseDate].map(
    parseOptionalEventDate,
  )
  if (date && deadline && deadline > date)
    throw new Error('The booking deadline must not be after the event.')
  if (date && release && release > date) throw new Error('Ticket release date must precede the event.')
  await updateOccurrence(
    event,
    {
      event_local_date: date,
      booking_deadline_date: deadline,
      tickets_release_date: release,
      occurrence_year: date ? Number(date.slice(0, 4)) : event.occurrenceYear,
      details_confirmed_for_year: !!date,
    },
    "Couldn't save these dates; check for an existing annual occurrence.",
  )
}

export async function updateOccurrencePriority(event: MyEventView, priority: EventPriority) {
  if (!['must_go', 'would_love', 'interested'].includes(priority)) throw new Error('Invalid event priority.')
  await updateOccurrence(event, { priority }, "Couldn't save event priority.")
}

export function parseOptionalEventDate(text: string) {
  if (!text) return null
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text)) throw new Error('Use a valid calendar date.')
  if (!isValidEventDate(text)) throw new Error('The event date is invalid.')
  return text
}

async function updateOccurrence(event: MyEventView, values: Partial<MyEventOccurrence>, failed: string) {
  const owner_user_id = await requirePermanentUserId()
  await onlyChangedRow(
    updateRows(
      'my_event_occurrences',
      values,
      { id: event.id, owner_user_id, updated_at: event.updatedAt },
      { returning: ['id'] },
    ),
    failed,
    changedElsewhere,
  )
}
