/*
 * Lets somebody choose the occasion and the people for one stash gift, then saves both in a single
 * change. The occasion is kept here because it steers the sheet's wording, its selection mode and
 * the plan that assign works out. Confirming runs assign, which answers with a refusal or with the
 * result of the save.
 */
import { useState } from 'react'
import { GIFT_INBOX_TAG } from '../gifts/tags'
import { birthdayObstacle } from '../people/birthday'
import { getPlanningMode } from '../plans/planning-mode'
import { ChooseRecipientsSheet } from '../recipients/choose-recipients-sheet'
import { getRecipientSelectionMode } from '../recipients/toggle-recipient'
import type { Item } from '../records'
import type { SaveResult } from '../saving/save-result'
import { useGiftSaving } from '../saving/use-gift-saving'
import type { PlanningView } from '../use-planning'
import { stashAssignHint, stashAssignmentFor, stashAssignTitle } from './stash-assignment'

interface AssignGiftSheetProps {
  planning: PlanningView
  /** The sheet is open as long as there is one. */
  gift: Item | null
  onClose: () => void
}

/** Gives a gift from the stash to people, for their Christmas or birthday. */
export function AssignGiftSheet({ planning, gift, onClose }: AssignGiftSheetProps) {
  const { householdId, activeRooms, activeYear } = planning
  const gifts = useGiftSaving(householdId)
  const [occasion, setOccasion] = useState(getPlanningMode)
  // Remembers the gift of the last render, so that a switch can be noticed while rendering.
  // Closing sets it to null, so opening gift A, closing and opening A again counts as a new start.
  const [assigned, setAssigned] = useState(gift)
  // Each gift starts with the occasion that people plan now.
  if (gift?.id !== assigned?.id) {
    setAssigned(gift)
    // Skipped when the gift goes away, so the wording doesn't change as the sheet closes.
    if (gift) setOccasion(getPlanningMode())
  }

  async function assign(selectedRoomIds: string[], gift: Item): Promise<SaveResult<unknown>> {
    const assignment = stashAssignmentFor({
      occasion,
      selectedRoomIds,
      rooms: activeRooms,
      activeChristmasYear: activeYear,
    })
    // None of the chosen ids is among the active people, so there is nobody to save the gift for.
    if (!assignment) return { ok: false, why: 'failed', message: 'Choose a person for this gift' }
    // The ids are split off because they go to gifts.change as people, while the rest are fields
    // of the gift itself.
    const { roomIds: people, ...plan } = assignment
    const person = activeRooms.find(({ id }) => id === people[0])
    // Only a birthday can be held up here. The first person is enough, as a birthday gift goes to
    // one person.
    const obstacle = occasion === 'birthday' && person && birthdayObstacle(person)
    if (obstacle) return { ok: false, why: 'failed', message: obstacle }
    const tags = gift.tags.filter((tag) => tag !== GIFT_INBOX_TAG)
    const label = occasion === 'birthday' ? 'Birthday' : 'Christmas'
    return gifts.change(
      gift,
      // With its name, the gift is compared with what these people get already.
      { is_stash: false, ...plan, tags, name: gift.name },
      `Assigned for ${label} ${plan.occasion_year}`,
      { people, inForm: true },
    )
  }

  return (
    <ChooseRecipientsSheet
      item={gift}
      rooms={activeRooms}
      title="Assign this stash gift"
      description={stashAssignHint(occasion)}
      confirmLabel={stashAssignTitle(occasion)}
      selectionMode={getRecipientSelectionMode(occasion)}
      showOccasion
      occasion={occasion}
      onOccasionChange={setOccasion}
      onOpenChange={onClose}
      onConfirm={assign}
    />
  )
}
