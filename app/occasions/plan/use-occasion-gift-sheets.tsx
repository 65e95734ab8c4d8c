/*
 * Keeps track of which gift sheet of an occasion is open and hands back the sheets with the
 * functions that open them. One state holds the kind of sheet and its gift, so moving from details
 * to editing replaces the one with the other. The sheets' code is imported on demand. Adding and
 * editing share one form and one save function, which tells them apart by whether it gets a gift.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { showGift } from '~/app/planning/gifts/gift-lists'
import { type UpcomingOccasion, upcomingOccasionKeys } from '~/app/planning/plans/upcoming-occasions'
import type { Item, Room } from '~/app/planning/records'
import { createUpcomingOccasionGifts } from '~/app/planning/saving/create-occasion-gifts'
import { unlessAnother } from '~/app/planning/saving/save-result'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { useSaving } from '~/app/planning/saving/use-saving'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { SaveOccasionGift } from '../gift-form/use-occasion-gift-form'

const OccasionGiftDetails = openedLater(
  async () => (await import('./occasion-gift-details')).OccasionGiftDetails,
  ({ gift }) => gift,
)

const OccasionGiftFormSheet = openedLater(
  async () => (await import('../gift-form/occasion-gift-form-sheet')).OccasionGiftFormSheet,
)
const MoveGiftPlanSheet = openedLater(
  async () => (await import('~/app/planning/moving/move-gift-plan-sheet')).MoveGiftPlanSheet,
  ({ item }) => item,
)

/**
 * Adding has no gift, so the type makes the code check the kind before it reads one.
 */
type OpenSheet = { kind: 'add' } | { kind: 'details' | 'edit' | 'move'; gift: Item }

/** What can be done with the gifts of an occasion, each in its sheet. */
export function useOccasionGiftSheets(occasion: UpcomingOccasion, rooms: Room[], gifts: Item[] = []) {
  const [open, setOpen] = useState<OpenSheet | null>(null)
  const save = useSaveOccasionGift(occasion)
  const { remove } = useGiftSaving(occasion.household_id)
  const close = () => setOpen(null)

  /** The gift as it is now, and as it was when somebody deletes it while it is edited. */
  function giftOf(kind: 'details' | 'edit' | 'move') {
    if (open?.kind !== kind) return null
    // Looked up by id, so a reloaded list brings its new values into an open sheet. Details of a
    // gift that has left the list get null, while editing and moving fall back to the gift they
    // were opened with.
    return gifts.find(({ id }) => id === open.gift.id) ?? (kind === 'details' ? null : open.gift)
  }

  return {
    add: () => setOpen({ kind: 'add' }),
    showDetails: (gift: Item) => setOpen({ kind: 'details', gift }),
    // A function, because only the caller knows whether the occasion can still be changed.
    details: ({ readOnly }: { readOnly: boolean }) => (
      <OccasionGiftDetails
        gift={giftOf('details')}
        rooms={rooms}
        readOnly={readOnly}
        onClose={close}
        onEdit={(gift) => setOpen({ kind: 'edit', gift })}
        onMove={(gift) => setOpen({ kind: 'move', gift })}
        onDelete={(gift) => {
          // Closes at once and doesn't wait for the removal, whose outcome is told by the messages
          // passed along.
          close()
          void remove(gift, 'Gift deleted', { failed: "Couldn't delete that gift" })
        }}
      />
    ),
    /** They stay open with what is typed when somebody finishes the occasion. */
    forms: (
      <>
        <OccasionGiftFormSheet
          open={open?.kind === 'add' || open?.kind === 'edit'}
          onOpenChange={close}
          occasion={occasion}
          rooms={rooms}
          item={giftOf('edit')}
          onSubmit={save}
        />
        <MoveGiftPlanSheet item={giftOf('move')} onOpenChange={close} />
      </>
    ),
  }
}

/**
 * Gives the form one function for both cases. Both return their result, so the form can learn
 * whether the save went through.
 */
function useSaveOccasionGift({ id, household_id }: UpcomingOccasion): SaveOccasionGift {
  const queryClient = useQueryClient()
  const saving = useGiftSaving(household_id)
  const save = useSaving(household_id)
  return async (input, gift) => {
    if (gift) {
      // The chosen people travel beside the values, as they aren't part of them.
      const about = { people: input.roomIds, inForm: true }
      return unlessAnother(await saving.change(gift, input.values, 'Gift updated', about), gift)
    }
    const add = async () => {
      const added = await createUpcomingOccasionGifts(household_id, id, input)
      // One input can create several gifts, so each of them is shown. A failed creation throws
      // before this and shows none.
      for (const gift of added) showGift(queryClient, gift)
    }
    const result = await save(add, 'Gift added', { inForm: true })
    // Somebody may have finished the occasion meanwhile.
    if (!result.ok)
      void queryClient.invalidateQueries({ queryKey: upcomingOccasionKeys.household(household_id) })
    // Returned after a failure too; the reload above is started but not waited for.
    return result
  }
}
