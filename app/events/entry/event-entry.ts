/*
 * Turns the typed form into an entry that can be saved, or into messages keyed by field. The
 * validator trims the text, checks the fields and collects problems in one errors object, which
 * the readers for price and attendees fill too. An entry comes out only if that object is still
 * empty at the end, so callers get either a complete event or null.
 */
import { safeHttpUrl } from '~/app/core/navigation/safe-http-url'
import { isValidEventDate } from '../calendar/event-date'
import { parsePricePence } from './price'

/** The form as it was typed. */
export interface EventForm {
  name: string
  /** One on each line. */
  linksText: string
  eventDate: string
  bookingDeadlineDate: string
  /** In pounds, for each person. */
  ticketPrice: string
  attendeeCount: string
  repeatsEveryYear: boolean
}

export const EMPTY_EVENT_FORM: EventForm = {
  name: '',
  linksText: '',
  eventDate: '',
  bookingDeadlineDate: '',
  ticketPrice: '',
  attendeeCount: '1',
  repeatsEveryYear: false,
}

/** A new event that can be saved. */
export interface MyEventEntry {
  name: string | null
  links: string[]
  eventDate: string | null
  bookingDeadlineDate: string | null
  pricePerPersonPence: number | null
  /** Known with a price only, like the total. */
  attendeeCount: number | null
  totalTicketPence: number | null
  repeatsEveryYear: boolean
}

type EventFormErrors = Partial<Record<keyof EventForm, string>>
type EventEntryResult =
  | { ok: true; event: MyEventEntry; errors: EventFormErrors }
  | { ok: false; event: null; errors: EventFormErrors }

export function validateMyEventEntry(form: EventForm): EventEntryResult {
  const errors: EventFormErrors = {}
  const name = form.name.trim()
  if (name.length > 180) errors.name = 'Use 180 characters or fewer.'

  const lines = form.linksText
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean)
  // Lines past the tenth aren't checked, however many are pasted.
  const links = lines
    .slice(0, 10)
    .map(safeHttpUrl)
    .filter((link) => link !== null)
  if (lines.length > 10) errors.linksText = 'Save up to 10 links per event.'
  // Compares with the lines that were checked, not with all of them. It runs after the limit so
  // that a broken link among the first ten replaces that message.
  if (links.length < Math.min(lines.length, 10)) {
    errors.linksText = 'Use complete https:// or http:// links without spaces or sign-in details.'
  }
  if (!name && lines.length === 0) errors.name = 'Add an event name or a link.'

  const eventDate = form.eventDate.trim() || null
  const bookingDeadlineDate = form.bookingDeadlineDate.trim() || null
  if (eventDate && !isValidEventDate(eventDate)) errors.eventDate = 'Enter a valid event date.'
  // Dates written as year-month-day sort as text, so > is enough: '2026-05-02' is after
  // '2026-05-01'. The same day is allowed, and an invalid event date isn't compared.
  if (bookingDeadlineDate && !isValidEventDate(bookingDeadlineDate)) {
    errors.bookingDeadlineDate = 'Enter a valid booking deadline.'
  } else if (eventDate && !errors.eventDate && bookingDeadlineDate && bookingDeadlineDate > eventDate) {
    errors.bookingDeadlineDate = 'Booking deadline cannot be after the event date.'
  }

  const pricePerPersonPence = readPrice(form.ticketPrice, errors)
  // The count matters only with a price. Blank or invalid price text gives null, and then whatever
  // stands in the count is ignored.
  const attendeeCount = pricePerPersonPence === null ? null : readAttendees(form.attendeeCount, errors)
  if (Object.keys(errors).length > 0) return { ok: false, event: null, errors }
  return {
    ok: true,
    event: {
      name: name || null,
      links: [...new Set(links)],
      eventDate,
      bookingDeadlineDate,
      pricePerPersonPence,
      attendeeCount,
      totalTicketPence:
        attendeeCount && pricePerPersonPence !== null ? pricePerPersonPence * attendeeCount : null,
      repeatsEveryYear: form.repeatsEveryYear,
    },
    errors,
  }
}

function readPrice(text: string, errors: EventFormErrors) {
  try {
    return parsePricePence(text)
  } catch (error) {
    // Null also means a blank price; the message recorded here is what keeps the entry from
    // passing.
    errors.ticketPrice = error instanceof Error ? error.message : String(error)
    return null
  }
}

function readAttendees(text: string, errors: EventFormErrors) {
  const typed = text.trim()
  // Refuses 0 and leading zeros such as '03'. Five digits could reach 99999, hence the second
  // test. At most 9,999,999,999 pence × 10,000 stays far below the limit of exact integers.
  if (/^[1-9]\d{0,4}$/.test(typed) && Number(typed) <= 10_000) return Number(typed)
  errors.attendeeCount = 'Enter 1 to 10,000 people.'
  return null
}
