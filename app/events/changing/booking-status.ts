/*
 * Switches the stored booking status of one event between unbooked and booked. The input is
 * checked first, then the row is updated only if it still looks as the caller last saw it, and
 * finally the returned row is compared with what was asked. The caller gets back the new revision
 * time.
 */
import { updateRows } from '~/app/core/backend/data'
import { UUID_PATTERN } from '../entry/quick-save'
import { onlyChangedRow } from './one-row'

interface BookingStatusChange {
  occurrenceId: string
  ownerId: string
  previousStatus: 'unbooked' | 'booked'
  nextStatus: 'unbooked' | 'booked'
  /**
   * The updated_at of the row as the caller last read it.
   */
  expectedUpdatedAt: string
}

/** Books an event or takes that back, unless another tab was quicker. */
export async function setMyEventBookingStatus(change: BookingStatusChange) {
  validateBookingStatusChange(change)
  const { occurrenceId, nextStatus } = change
  const unconfirmed = 'Change not confirmed. Refresh your events before trying again.'
  // The conditions include the previous status and revision time, so a row changed in the meantime
  // matches nothing and is left as it is.
  const row = await onlyChangedRow(
    updateRows(
      'my_event_occurrences',
      { booking_status: nextStatus },
      {
        id: occurrenceId,
        owner_user_id: change.ownerId,
        booking_status: change.previousStatus,
        updated_at: change.expectedUpdatedAt,
      },
      { returning: ['id', 'booking_status', 'updated_at'] },
    ),
    "Couldn't update this booking. Your list has not been refreshed.",
    unconfirmed,
  )
  const isConfirmed = row.id === occurrenceId && row.booking_status === nextStatus
  // The new time must be there, because the next change of this event has to send it as its
  // expected one.
  if (!isConfirmed || typeof row.updated_at !== 'string') throw new Error(unconfirmed)
  return { occurrenceId, status: nextStatus, updatedAt: row.updated_at }
}

function validateBookingStatusChange(change: BookingStatusChange) {
  const { occurrenceId, ownerId, previousStatus, nextStatus, expectedUpdatedAt } = change
  if (!UUID_PATTERN.test(occurrenceId) || !UUID_PATTERN.test(ownerId)) {
    throw new Error('A valid event and account are required.')
  }
  // Sorting makes both directions read 'booked,unbooked'. The same status twice gives
  // 'booked,booked' and is refused.
  const isToggle = [previousStatus, nextStatus].sort().join() === 'booked,unbooked'
  if (!isToggle) throw new Error('This booking status cannot be changed using this action.')
  // Both checks are needed: the pattern refuses looser texts that Date.parse might take, and
  // Date.parse refuses a month 13 that fits the pattern. Fractions and a zone may follow the
  // seconds.
  const isRevision = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}/.test(expectedUpdatedAt)
  if (!isRevision || Number.isNaN(Date.parse(expectedUpdatedAt))) {
    throw new Error('Please refresh the event before changing its booking status.')
  }
}
