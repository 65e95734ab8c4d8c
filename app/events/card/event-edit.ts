/*
 * Turns an event into the texts its edit form starts from, and passes one edited section on to the
 * function that stores it.
 */
import { renameMyEventSeries, updateOccurrenceDates, updateOccurrencePriority } from '../changing/edit-event'
import { updateSingleTicketLine } from '../costs/finances'
import { formatPenceAsPriceText } from '../entry/price'
import type { EventPriority, MyEventView } from '../records'

export type EventSection = 'name' | 'dates' | 'priority' | 'tickets'

/** One part of an event as it was typed. The others travel along unused. */
export interface EventEdit {
  /**
   * Decides which fields are read on saving: with 'dates', only date, deadline and release count.
   */
  section: EventSection
  name: string
  date: string
  deadline: string
  release: string
  priority: EventPriority
  price: string
  people: string
}

/**
 * Form fields need text, so missing values become empty strings; a missing attendee count starts
 * at '1'.
 */
export const editOf = (event: MyEventView): Omit<EventEdit, 'section'> => ({
  name: event.title ?? '',
  date: event.date ?? '',
  deadline: event.bookingDeadline ?? '',
  release: event.ticketsReleaseDate ?? '',
  priority: event.priority,
  price: formatPenceAsPriceText(event.unitTicketPricePence),
  people: String(event.attendeeCount ?? 1),
})

/**
 * Returns the promise of the chosen function, so the caller sees its failure. A new section needs
 * a case here.
 */
export function saveEventEdit(event: MyEventView, edit: EventEdit) {
  switch (edit.section) {
    case 'name':
      return renameMyEventSeries(event, edit.name)
    case 'dates':
      return updateOccurrenceDates(event, edit.date, edit.deadline, edit.release)
    case 'priority':
      return updateOccurrencePriority(event, edit.priority)
    case 'tickets':
      return updateSingleTicketLine(event, edit.price, edit.people)
  }
}
