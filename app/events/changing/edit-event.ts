/*
 * Stores edits to an event's name, dates or priority. Each function checks its input before it
 * asks for the user id, then hands changeRow the id and revision time of the row as it was seen.
 * Failures of that write become a readable message, with separate words for a conflict.
 */
import { changeRow } from '~/app/core/data-integrity/change-row'
import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { isValidEventDate } from '../calendar/event-date'
import type { EventPriority, MyEventOccurrence, MyEventView } from '../records'
import { requirePermanentUserId } from './one-row'

/** A yearly event has one name for all its years. */
export async function renameMyEventSeries(event: MyEventView, nameText: string) {
  // A blank name is stored as null, and the card then shows its placeholder title.
  const name = nameText.trim()
  if (name.length > 180) throw new Error('Use 180 characters or fewer.')
  await requirePermanentUserId()
  // The name belongs to the series, so its own id and revision time count here, not those of the
  // occurrence.
  const seen = { id: event.seriesId, updated_at: event.seriesUpdatedAt }
  await changeRow('my_event_series', { title: name || null }, seen, 'event').catch(
    refuse("Couldn't save the event name."),
  )
}

export async function updateOccurrenceDates(
  event: MyEventView,
  eventDate: string,
  bookingDeadline: string,
  ticketsReleaseDate: string,
) {
  // Empty fields become null, which clears the stored date.
  const [date, deadline, release] = [eventDate, bookingDeadline, ticketsReleaseDate].map(
    parseOptionalEventDate,
  )
  // Dates written YYYY-MM-DD sort as text in calendar order. A deadline on the day of the event
  // passes, and without an event date there is nothing to compare.
  if (date && deadline && deadline > date)
    throw new Error('The booking deadline must not be after the event.')
  if (date && release && release > date) throw new Error('Ticket release date must precede the event.')
  // The year follows the date: moving an event from 2031 to 2032 also moves its occurrence_year,
  // which may already be taken by another occurrence. Clearing the date keeps the year but marks
  // the details as unconfirmed.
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
  // The type isn't there at run time, so the value is checked again before it is stored.
  if (!['must_go', 'would_love', 'interested'].includes(priority)) throw new Error('Invalid event priority.')
  await updateOccurrence(event, { priority }, "Couldn't save event priority.")
}

/**
 * Empty text is a valid answer and gives null; other text is either returned unchanged or throws.
 */
export function parseOptionalEventDate(text: string) {
  if (!text) return null
  if (!/^\d{4}-\d{2}-\d{2}$/.test(text)) throw new Error('Use a valid calendar date.')
  if (!isValidEventDate(text)) throw new Error('The event date is invalid.')
  return text
}

async function updateOccurrence(event: MyEventView, values: Partial<MyEventOccurrence>, failed: string) {
  await requirePermanentUserId()
  const seen = { id: event.id, updated_at: event.updatedAt }
  await changeRow('my_event_occurrences', values, seen, 'event').catch(refuse(failed))
}

/**
 * Takes the message first and returns the handler for catch. The handler always throws, so a
 * failed write can't pass for a success, and it keeps the original error as the cause.
 */
const refuse =
  (failed: string) =>
  (cause: unknown): never => {
    const isLate = cause instanceof DataIntegrityConflictError
    throw new Error(isLate ? 'The event was changed elsewhere. Refresh before saving.' : failed, { cause })
  }
