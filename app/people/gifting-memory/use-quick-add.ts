/*
 * Saves a copy of an old gift for the person and the current plan, and tells whether it was added
 * or already there. While that runs, `copied` holds the old gift's id, so its card can show it.
 */
import { useState } from 'react'
import type { Item, Room } from '~/app/planning/records'
import { tellExisting, useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { toast } from '~/app/ui/notices/toast'
import { type CurrentPlan, occasionLabel } from './previous-gifts'
import { buildQuickAddValues } from './quick-add'

/** Copies an old gift into the current list. */
export function useQuickAdd(person: Room, plan: CurrentPlan) {
  const gifts = useGiftSaving(person.household_id)
  const [copied, setCopied] = useState<string | null>(null)
  return {
    /** The gift that is just being copied. */
    copied,
    async add(gift: Item) {
      setCopied(gift.id)
      await gifts.add(
        buildQuickAddValues(gift, plan),
        [person.id],
        (added, wasThere) =>
          wasThere
            ? tellExisting(added)
            : toast.success(`Added to ${occasionLabel(plan.occasion)} ${plan.year}`, {
                description: `${gift.name} was copied to the current list. The previous gift is still in history.`,
              }),
        { failed: "Couldn't Quick Add that gift" },
      )
      // Clears the mark only if it is still this gift's. When another copy was started meanwhile,
      // its id stands here and has to stay until that one ends.
      setCopied((latest) => (latest === gift.id ? null : latest))
    },
  }
}
