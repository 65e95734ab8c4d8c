/*
 * Saves a new event and makes sure that an answer really confirms it. The entry is validated once
 * more, turned into arguments for the backend call and sent under an id supplied by createUnderId,
 * which also gets a way to look that id up. Both ways yield a series id and an occurrence id,
 * whose form is checked last. Failures are worded so that people look at their list before trying
 * again.
 */
import { call, readRows } from '~/app/core/backend/data'
import { createUnderId } from '~/app/planning/saving/create-under-id'
import { type MyEventEntry, validateMyEventEntry } from './event-entry'
import { formatPenceAsPriceText } from './price'

/** Without an answer it is looked for. Asked for once more after that, the same event is there once. */
export async function quickSaveMyEvent(entry: MyEventEntry) {
  const event = buildQuickSaveParams(entry)
  const { series_id, occurrence_id } = await createUnderId(
    event,
    (p_new_id) =>
      createQuickSaveExecutor({
        quickSave: () => call('my_events_quick_save', { ...buildQuickSaveRpcArgs(event), p_new_id }),
      }).execute(event),
    async (id) => {
      // Gives undefined when there is no row with this id, so a missing event isn't taken for a
      // saved one.
      const [found] = await readRows('my_event_occurrences', { columns: ['id', 'series_id'], where: { id } })
      return found && { series_id: found.series_id, occurrence_id: found.id }
    },
  )
  if (!UUID_PATTERN.test(series_id) || !UUID_PATTERN.test(occurrence_id)) {
    throw new Error('Event save could not be confirmed; check before retrying')
  }
  return { series_id, occurrence_id }
}

export const UUID_PATTERN = /^[0-9a-f]{8}-[0-9a-f]{4}-[1-8][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i

/** The entry after the checks of the form once more. It has to come out as it was shown. */
export function buildQuickSaveParams(entry: MyEventEntry) {
  if (!Array.isArray(entry.links)) throw new Error('Event links must be an array')
  // Goes back to form text so that the same rules apply: 1250 becomes '12.50' and then 1250 again.
  // A null count may become '1' because without a price it comes out as null anyway.
  const { event } = validateMyEventEntry({
    name: entry.name ?? '',
    linksText: entry.links.join('\n'),
    eventDate: entry.eventDate ?? '',
    bookingDeadlineDate: entry.bookingDeadlineDate ?? '',
    ticketPrice: formatPenceAsPriceText(entry.pricePerPersonPence),
    attendeeCount: String(entry.attendeeCount ?? 1),
    repeatsEveryYear: entry.repeatsEveryYear,
  })
  if (!event) throw new Error('Event entry did not pass validation before saving')
  const isAsShown =
    event.totalTicketPence === entry.totalTicketPence &&
    event.links.length === entry.links.length &&
    event.attendeeCount === entry.attendeeCount
  // Two equal links would merge into one, for example, and the differing length stops the save.
  if (!isAsShown) throw new Error('Event price or link information has changed unexpectedly')
  return event
}

/**
 * Fields that are null are left out altogether, since spreading false adds nothing. The total
 * isn't sent.
 */
export const buildQuickSaveRpcArgs = (event: MyEventEntry) => ({
  p_links: event.links,
  p_repeats_every_year: event.repeatsEveryYear,
  ...(event.name !== null && { p_name: event.name }),
  ...(event.eventDate !== null && { p_event_date: event.eventDate }),
  ...(event.bookingDeadlineDate !== null && { p_booking_deadline_date: event.bookingDeadlineDate }),
  ...(event.pricePerPersonPence !== null && { p_ticket_price_pence: event.pricePerPersonPence }),
  ...(event.attendeeCount !== null && { p_attendees: event.attendeeCount }),
})

export const createQuickSaveExecutor = (transport: {
  quickSave: (event: MyEventEntry) => Promise<unknown>
}) => ({
  async execute(event: MyEventEntry) {
    // Keeps the original failure as the cause.
    const answer = await transport.quickSave(event).catch((cause) => {
      throw new Error('Could not confirm this event was saved. Check your list before retrying.', { cause })
    })
    if (!Array.isArray(answer) || answer.length !== 1) {
      throw new Error('Event save confirmation was incomplete. Check your list before retrying.')
    }
    // Object() turns null or undefined into an empty object, so such a row reaches the error below
    // instead of failing here.
    const { series_id, occurrence_id } = Object(answer[0])
    if (typeof series_id === 'string' && typeof occurrence_id === 'string')
      return { series_id, occurrence_id }
    throw new Error('Event save confirmation was invalid. Check your list before retrying.')
  },
})
