/*
 * Gives a single gift's claim as one state word, with functions to claim and release it. The state
 * comes from the household's shared claims query, narrowed to this gift. Both functions go through
 * the same runner, which reports a failure and then invalidates that query, so the state follows
 * from what the server says and not from the click.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import type { Item } from '../records'
import {
  claimHouseholdGift,
  householdGiftClaimsKey,
  householdGiftClaimsQuery,
  isHouseholdClaimableGift,
  releaseHouseholdGiftClaim,
} from './household-gift-claims'

export type GiftClaim = ReturnType<typeof useGiftClaim>

/** Who in the household is buying a gift, and how to say so. `free`: anybody may, without a word. */
export function useGiftClaim(item: Item, cleared = 'Previous reservation removed') {
  const queryClient = useQueryClient()
  const [isBusy, once] = useOnce()
  const isClaimable = isHouseholdClaimableGift(item)
  // A gift that can't be claimed doesn't cause a fetch.
  const claims = useQuery({
    ...householdGiftClaimsQuery(item.household_id),
    enabled: isClaimable,
    select: ({ coordinationEnabled, claims }) => ({ coordinationEnabled, claim: claims.get(item.id) }),
  })
  const claim = claims.data?.claim

  // The order matters: an error is tested before the data, so a failed refetch gives 'unavailable'
  // even while older claims are still cached. 'unknown' is left for no data without a load or an
  // error, as when a fetch is paused offline.
  function state() {
    if (!isClaimable) return 'free'
    if (claims.isLoading) return 'checking'
    if (claims.isError) return 'unavailable'
    if (!claims.data) return 'unknown'
    if (!claims.data.coordinationEnabled) return 'free'
    if (!claim) return 'unclaimed'
    return claim.isMine ? 'mine' : 'theirs'
  }

  const run = (work: () => Promise<void>, failed: string) =>
    once(async () => {
      try {
        await work()
      } catch (error) {
        tellFailedChange(failed, error)
      }
      // Reached after a failure too, since the catch above doesn't throw again.
      await queryClient.invalidateQueries({ queryKey: householdGiftClaimsKey(item.household_id) })
    })

  return {
    state: state(),
    canRelease: !!claim?.canRelease,
    isBusy,
    claim: () =>
      run(async () => {
        const { claimed, coordinationEnabled } = await claimHouseholdGift(item)
        // No success is announced when the server made no claim or the household doesn't
        // coordinate.
        if (!claimed || !coordinationEnabled) return
        toast.success('Gift reserved for you', {
          description: 'Other household members will see that someone is buying it.',
        })
      }, "Couldn't reserve that gift"),
    release: () =>
      run(async () => {
        await releaseHouseholdGiftClaim(item)
        // `claim` is the one from the render that offered the button, so the text still fits after
        // the release.
        toast.success(claim?.isMine ? 'Claim released' : cleared)
      }, "Couldn't release that claim"),
  }
}
