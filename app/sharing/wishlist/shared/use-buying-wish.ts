/*
 * Buys a wish from somebody else's list for a person in this account's household. The buy function
 * first checks the person and the occasion, then sends the wish to the server once at a time, and
 * turns the answer into a toast, a callback or a form error. After any request the shared wishlist
 * is invalidated, as its claims may have changed.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { newId } from '~/app/core/new-id'
import { useHoldSheet } from '~/app/planning/forms/hold-sheet'
import { findGift } from '~/app/planning/gifts/read-gifts'
import { birthdayObstacle, nextBirthdayYear } from '~/app/planning/people/birthday'
import type { MyPeople } from '~/app/planning/people/use-my-people'
import { OCCASION_BIRTHDAY, type PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { doneOrFound } from '~/app/planning/saving/done-or-found'
import { notSaved } from '~/app/planning/saving/not-saved'
import { refuse } from '~/app/ui/fields/form'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { type SharedWishlistItem, sharedWishlistQuery } from '../shared-wishlist'

interface Buying {
  ownerUserId: string
  item: SharedWishlistItem
  people: MyPeople
  /** One more copy of what this account has bought already. */
  isAnother: boolean
  onClose: () => void
  /** Somebody else was faster. */
  onClaimed: () => void
}

export function useBuyingWish({ ownerUserId, item, people, isAnother, onClose, onClaimed }: Buying) {
  const queryClient = useQueryClient()
  const [isSaving, once] = useOnce()
  // An answer may get lost: asked again from here, it is still the same copy.
  const [copyId] = useState(newId)
  useHoldSheet(isSaving)

  async function buy(person: Room | undefined, occasion: PlanningMode) {
    const { householdId, activeYear, refresh } = people
    if (!householdId || !person) return refuse('person', 'Choose who this gift is for.')
    // Stays false for any occasion but a birthday, so only birthdays can be refused here.
    const obstacle = occasion === OCCASION_BIRTHDAY && birthdayObstacle(person)
    if (obstacle) return refuse('occasion', obstacle)
    return once(async () => {
      try {
        // Loaded inside the try, so that a failed import is reported like a failed request.
        const { importSharedWishlistItem } = await import('../wishlist-sharing.functions')
        const wish = {
          ownerUserId,
          wishlistItemId: item.id,
          householdId,
          roomId: person.id,
          occasion,
          occasionYear: occasion === OCCASION_BIRTHDAY ? nextBirthdayYear(person) : activeYear,
          allowDuplicate: isAnother,
          copyId,
        }
        // The second function looks for a gift under the copyId that was sent, so that a purchase
        // can be recognised as done although its answer never arrived.
        const { ok, code, error } = await doneOrFound<Awaited<ReturnType<typeof importSharedWishlistItem>>>(
          () => importSharedWishlistItem({ data: wish }),
          async () => ((await findGift(copyId)) ? { ok: true } : null),
        )
        if (ok) {
          toast.success(isAnother ? 'Another private copy added' : 'Added privately to your Bought list', {
            description: 'Only you can see this imported gift. The wishlist owner will not be told.',
          })
          // Not awaited: the sheet closes without waiting for the fresh list.
          void refresh()
        } else if (code === 'claimed') {
          // Goes on to onClose below, as the already_yours case does; only the throw skips
          // closing, so that the form stays for another try.
          onClaimed()
        } else if (code === 'already_yours') {
          toast.success('Already in your private Bought list')
        } else {
          throw refused(error || "Couldn't add that gift")
        }
        onClose()
      } catch (error) {
        return notSaved(null, "Couldn't add that gift", { error })
      } finally {
        // Runs after success, refusal and error alike, so a wish that somebody else claimed
        // meanwhile doesn't linger as free.
        void queryClient.invalidateQueries({ queryKey: sharedWishlistQuery(ownerUserId).queryKey })
      }
    })
  }
  return { isSaving, buy }
}
