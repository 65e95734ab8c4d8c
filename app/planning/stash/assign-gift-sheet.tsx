import { useState } from 'react'
import { toast } from 'sonner'
import { GIFT_INBOX_TAG } from '../gifts/tags'
import { getPlanningMode } from '../plans/planning-mode'
import { ChooseRecipientsSheet } from '../recipients/choose-recipients-sheet'
import { getRecipientSelectionMode } from '../recipients/toggle-recipient'
import type { Item } from '../records'
import { updateGift } from '../saving/save-gift'
import { tellEdited } from '../saving/tell-edited'
import { useSaving } from '../saving/use-saving'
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
  const save = useSaving(householdId)
  const [occasion, setOccasion] = useState(getPlanningMode)
  const [assigned, setAssigned] = useState(gift)
  // Each gift starts with the occasion that people plan now.
  if (gift?.id !== assigned?.id) {
    setAssigned(gift)
    if (gift) setOccasion(getPlanningMode())
  }

  async function assign(selectedRoomIds: string[]) {
    const assignment = stashAssignmentFor({
      occasion,
      selectedRoomIds,
      rooms: activeRooms,
      activeChristmasYear: activeYear,
    })
    if (!gift || !assignment) {
      toast.error('Choose a person for this gift')
      return false
    }
    const { roomIds, ...plan } = assignment
    // With its name and shop, the gift is compared with what these people get already.
    const { name, source_url, retailer_url, brand } = gift
    const tags = gift.tags.filter((tag) => tag !== GIFT_INBOX_TAG)
    const patch = { is_stash: false, ...plan, tags, name, source_url, retailer_url, brand }
    const label = occasion === 'birthday' ? 'Birthday' : 'Christmas'
    return save(
      () => updateGift(gift.id, patch, roomIds, gift.updated_at),
      (saved) => tellEdited(gift, saved, `Assigned for ${label} ${plan.occasion_year}`),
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
