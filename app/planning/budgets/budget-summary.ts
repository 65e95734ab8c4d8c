/*
 * Adds up what gifts cost and sets that against a budget. One person's summary and the household's
 * both end in summary and differ in which gifts they pass and what share of each is counted. Gifts
 * bought by others and mere ideas stay out of the sums. The quick totals at the end share the
 * price, quantity and share rules, but report neither missing prices nor refunds.
 */
import { knownAmount } from '~/app/core/money/known-amount'
import { wholePence } from '~/app/core/money/whole-pence'
import { isRefunded } from '../gifts/return-stage'
import { distinctIds } from '../people/recipient-selection'
import type { Item, Room } from '../records'

export interface BudgetSummary {
  budget: number
  planned: number
  spent: number
  refunded: number
  netSpent: number
  committed: number
  hasBudget: boolean
  /**
   * Null without a budget, negative when it is overspent; overBudget holds the same excess as a
   * positive number.
   */
  remaining: number | null
  overBudget: number
  missingPriceCount: number
  missingPlannedPriceCount: number
  missingSpentPriceCount: number
  /** Every price is known. */
  exact: boolean
}

export type BudgetGift = Pick<Item, 'status' | 'price'> &
  Partial<
    Pick<
      Item,
      'id' | 'name' | 'actual_price' | 'quantity' | 'purchased_by_other' | 'return_resolved' | 'tags'
    >
  > & { room_ids?: readonly string[] | null; primary_room_id?: string | null }

/** What one person's gifts cost; of a joint gift, their share. */
export const summariseRecipientBudget = (
  gifts: readonly BudgetGift[],
  budget: unknown,
  personId: string | null = null,
) => summary(budget, gifts, (gift) => shareOf(gift, personId))

/** What several people's gifts cost together, each gift counted once. */
export function summariseHouseholdBudget(
  rooms: readonly Pick<Room, 'id' | 'budget'>[],
  giftsByRoom: Readonly<Record<string, readonly BudgetGift[] | undefined>>,
) {
  // One map for each status, so a gift is looked up only among those of its own status.
  const gifts = { need_to_get: new Map<string, BudgetGift>(), bought: new Map<string, BudgetGift>() }
  for (const room of rooms) {
    for (const gift of giftsByRoom[room.id] ?? []) {
      if (gift.status === 'inspiration') continue
      const known = gifts[gift.status]
      // A gift without an id is known by room and name, so two people's "Socks" remain two gifts.
      const key = gift.id || `${room.id}:${gift.name}`
      if (!known.has(key)) known.set(key, gift)
    }
  }
  const budget = rooms.reduce((total, room) => total + budgetOf(room.budget), 0)
  // Joint gifts were merged above, so the one left counts in full.
  return summary(budget, [...gifts.need_to_get.values(), ...gifts.bought.values()], () => 1)
}

function summary(
  givenBudget: unknown,
  gifts: readonly BudgetGift[],
  share: (gift: BudgetGift) => number,
): BudgetSummary {
  const sums = { planned: 0, spent: 0, refunded: 0, missingPlannedPriceCount: 0, missingSpentPriceCount: 0 }
  for (const gift of gifts) {
    if (gift.purchased_by_other || gift.status === 'inspiration') continue
    const isBought = gift.status === 'bought'
    const price = knownAmount(priceOf(gift))
    if (price === null) {
      // An unknown price is counted as missing, not as zero, and that makes the summary inexact.
      sums[isBought ? 'missingSpentPriceCount' : 'missingPlannedPriceCount'] += 1
      continue
    }
    // For a joint gift of 30 between two people this is 30 × 1 × ½ = 15 for one of them.
    const cost = price * quantityOf(gift) * share(gift)
    sums[isBought ? 'spent' : 'planned'] += cost
    if (isRefunded(gift)) sums.refunded += cost
  }
  const budget = budgetOf(givenBudget)
  // A budget of zero is treated as no budget at all.
  const hasBudget = budget > 0
  // Refunds also stay within spent: 40 spent and 40 refunded gives a net of 0, while spent still
  // says 40.
  const netSpent = Math.max(0, sums.spent - sums.refunded)
  const committed = sums.planned + netSpent
  // From what the page says is committed, or the two wouldn't add up where a penny was split.
  const remaining = wholePence(budget - wholePence(committed))
  const missingPriceCount = sums.missingPlannedPriceCount + sums.missingSpentPriceCount
  return {
    ...sums,
    budget,
    hasBudget,
    netSpent,
    committed,
    remaining: hasBudget ? remaining : null,
    overBudget: hasBudget ? Math.max(0, -remaining) : 0,
    missingPriceCount,
    exact: missingPriceCount === 0,
  }
}

/** Quick totals: nothing is missing, and refunds are not taken off. */
export function sumItemTotals(gifts: readonly BudgetGift[], personId: string | null = null) {
  const total = (status: Item['status']) =>
    gifts
      .filter((gift) => gift.status === status && !gift.purchased_by_other)
      .reduce(
        (sum, gift) => sum + (Number(priceOf(gift)) || 0) * quantityOf(gift) * shareOf(gift, personId),
        0,
      )
  const [planned, spent] = [total('need_to_get'), total('bought')]
  return { planned, spent, committed: planned + spent }
}

export const sumAllItemTotals = (gifts: readonly BudgetGift[]) => sumItemTotals(gifts)

/**
 * The paid price falls back to the list price only when it is null or undefined, so a gift that
 * was bought for 0 really costs 0.
 */
const priceOf = ({ status, price, actual_price }: BudgetGift) =>
  status === 'bought' ? (actual_price ?? price) : price

const budgetOf = (value: unknown) => knownAmount(value) ?? 0

/**
 * A missing, unreadable or zero quantity counts as one.
 */
const quantityOf = ({ quantity }: BudgetGift) => Number(quantity) || 1

function shareOf({ room_ids, primary_room_id }: BudgetGift, personId: string | null) {
  const people = distinctIds([...(room_ids ?? []), primary_room_id])
  // The share is split evenly among the distinct recipients. Without a person, or for somebody who
  // isn't among the recipients, the gift counts in full.
  return personId && people.includes(String(personId)) ? 1 / people.length : 1
}
