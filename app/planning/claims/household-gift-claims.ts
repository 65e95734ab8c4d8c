/*
 * Reads, makes and releases the claims by which a household's members tell each other who is
 * buying a gift. The query turns the server's rows into a map keyed by item id, and hooks look up
 * single gifts in it. Claiming and releasing each hand `doneOrFound` two functions: the change
 * itself, and a fresh look at the claims that can show the change took effect.
 */
import { queryOptions, skipToken } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { isHandmadeItem } from '../gifts/gift-type'
import type { Item } from '../records'
import { doneOrFound } from '../saving/done-or-found'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_household_gift_claims: {
      coordination_enabled: boolean
      claims: { item_id: string; claimed_at: string; is_mine: boolean; can_release: boolean }[]
    } | null
    claim_household_gift: { claimed: boolean; coordination_enabled: boolean }
    release_household_gift_claim: { released: boolean }
  }
}

/** "I'm buying this", said by somebody in the household. */
interface HouseholdGiftClaim {
  itemId: string
  isMine: boolean
  canRelease: boolean
  claimedAt: string
}

export interface HouseholdGiftClaimsState {
  /** Off where somebody plans alone: claims are neither shown nor needed. */
  coordinationEnabled: boolean
  claims: Map<string, HouseholdGiftClaim>
}

/**
 * Each condition has to hold: a gift that is in the stash, private, handmade, or for nobody yet
 * (`room_ids` empty) can't be claimed.
 */
export const isHouseholdClaimableGift = (item: Item | null | undefined) =>
  !!item &&
  item.status === 'need_to_get' &&
  !item.purchased_by_other &&
  !item.is_stash &&
  !item.is_extra_expense &&
  !item.private_owner_user_id &&
  !isHandmadeItem(item) &&
  item.room_ids.length > 0

/**
 * Reading, invalidating and writing the cache must all use this key; without a household it ends
 * in 'none', and the query fetches nothing.
 */
export const householdGiftClaimsKey = (householdId: string | null | undefined) => [
  'household-gift-claims',
  householdId ?? 'none',
]

export const householdGiftClaimsQuery = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: householdGiftClaimsKey(householdId),
    queryFn: householdId ? () => fetchHouseholdGiftClaims(householdId) : skipToken,
    staleTime: 15_000,
    refetchInterval: 30_000,
    refetchOnWindowFocus: true,
    refetchOnReconnect: true,
  })

async function fetchHouseholdGiftClaims(householdId: string): Promise<HouseholdGiftClaimsState> {
  // A null answer counts as coordination switched off with no claims, not as an error.
  const answer = await call('get_household_gift_claims', { _household_id: householdId })
  const claims = (answer?.claims ?? []).map((claim) => ({
    itemId: claim.item_id,
    isMine: claim.is_mine,
    canRelease: claim.can_release,
    claimedAt: claim.claimed_at,
  }))
  return {
    coordinationEnabled: answer?.coordination_enabled ?? false,
    claims: new Map(claims.map((claim) => [claim.itemId, claim])),
  }
}

type ClaimedGift = Pick<Item, 'id' | 'household_id'>

/**
 * The look afterwards counts only a claim of one's own as success; somebody else's claim, or none,
 * gives null.
 */
export const claimHouseholdGift = (gift: ClaimedGift) =>
  doneOrFound(
    async () => {
      const answer = await call('claim_household_gift', { _item_id: gift.id })
      return { claimed: answer.claimed, coordinationEnabled: answer.coordination_enabled }
    },
    async () => ((await claimOf(gift))?.isMine ? { claimed: true, coordinationEnabled: true } : null),
  )

/**
 * Here the look succeeds when the gift has no claim left, whoever held it.
 */
export const releaseHouseholdGiftClaim = (gift: ClaimedGift) =>
  doneOrFound(
    () => call('release_household_gift_claim', { _item_id: gift.id }),
    async () => ((await claimOf(gift)) ? null : { released: true }),
  )

/**
 * Goes to the server directly, past the query cache, since a cached list could predate the change.
 */
const claimOf = async ({ id, household_id }: ClaimedGift) =>
  (await fetchHouseholdGiftClaims(household_id)).claims.get(id)
