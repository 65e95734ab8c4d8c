/*
 * Turns the chosen occasion and people into the recipients and plan fields for a stash gift, and
 * supplies the sheet's wording for each occasion.
 */
import { buildNewGiftOccasionFields } from '../plans/occasion-fields'
import type { PlanningMode } from '../plans/planning-mode'
import { getRecipientSelectionMode, normaliseRecipientSelection } from '../recipients/toggle-recipient'
import type { Room } from '../records'

interface Choice {
  occasion: PlanningMode
  /**
   * The order counts: the first one left after filtering is the person the plan fields are built
   * from.
   */
  selectedRoomIds: readonly string[]
  /** Nobody else can be given a gift. */
  rooms: readonly Room[]
  activeChristmasYear: number
  now?: Date
}

/** Whose gift it becomes, in which plan; null when none of the chosen people is there any more. */
export function stashAssignmentFor({ occasion, selectedRoomIds, rooms, activeChristmasYear, now }: Choice) {
  // The selection is first brought in line with the occasion, then ids without a current person
  // are dropped. For Christmas, mum, dad, mum becomes mum, dad.
  const roomIds = normaliseRecipientSelection(selectedRoomIds, getRecipientSelectionMode(occasion)).filter(
    (id) => rooms.some((room) => room.id === id),
  )
  if (roomIds.length === 0) return null
  const room = rooms.find(({ id }) => id === roomIds[0])
  return { roomIds, ...buildNewGiftOccasionFields({ occasion, room, activeChristmasYear, now }) }
}

export const stashAssignHint = (occasion: PlanningMode) =>
  occasion === 'birthday'
    ? 'Choose the birthday person for this gift. Birthday stash gifts are assigned to one person at a time so the correct birthday year is kept.'
    : 'Choose one or more people. If it is a joint Christmas gift, the cost is split between them.'

/**
 * Anything but 'birthday' gets the Christmas wording, as in the hint above.
 */
export const stashAssignTitle = (occasion: PlanningMode) =>
  occasion === 'birthday' ? 'Assign birthday gift' : 'Assign Christmas gift'
