import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useMemo, useState } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import type { Item } from '../records'
import {
  claimHouseholdGift,
  type HouseholdGiftClaimsState,
  householdGiftClaimsKey,
  householdGiftClaimsQuery,
  isHouseholdClaimableGift,
} from './household-gift-claims'

export type HouseholdClaims = ReturnType<typeof useHouseholdClaims>

/**
 * Who in the household is buying what, for a page that lists many gifts: asked once for all of them, and reserved one
 * at a time. What was known stays when it can't be asked again; the server has the last word on every purchase.
 */
export function useHouseholdClaims(householdId: string | undefined) {
  const queryClient = useQueryClient()
  const { data, isLoading, isLoadingError, error } = useQuery(householdGiftClaimsQuery(householdId))
  const [reservingId, setReservingId] = useState<string | null>(null)

  // The same until something changes: hundreds of buttons ask it.
  return useMemo(
    () => ({
      isLoading,
      /** Why nothing is known of who buys what. */
      error: isLoadingError ? error : null,
      reservingId,
      /** `free`: anybody may buy it without a word. */
      stateOf(gift: Item) {
        if (!data?.coordinationEnabled || !isHouseholdClaimableGift(gift)) return 'free'
        const claim = data.claims.get(gift.id)
        if (!claim) return 'unclaimed'
        return claim.isMine ? 'mine' : 'theirs'
      },
      async reserve(gift: Item, meaning: string) {
        if (reservingId) return
        setReservingId(gift.id)
        const queryKey = householdGiftClaimsKey(householdId)
        try {
          const { claimed, coordinationEnabled } = await claimHouseholdGift(gift)
          if (claimed && coordinationEnabled) {
            // Shown before the list is read again, which may take its time in a shop.
            await queryClient.cancelQueries({ queryKey })
            queryClient.setQueryData<HouseholdGiftClaimsState>(
              queryKey,
              (known) => known && withOwn(known, gift),
            )
            toast.success('Gift reserved for you', { description: meaning })
          }
        } catch (error) {
          tellFailedChange("Couldn't reserve that gift", error)
        }
        void queryClient.invalidateQueries({ queryKey })
        setReservingId(null)
      },
    }),
    [data, isLoading, isLoadingError, error, reservingId, householdId, queryClient],
  )
}

function withOwn(known: HouseholdGiftClaimsState, { id }: Item): HouseholdGiftClaimsState {
  const claim = { itemId: id, isMine: true, canRelease: true, claimedAt: new Date().toISOString() }
  return { ...known, claims: new Map(known.claims).set(id, claim) }
}
