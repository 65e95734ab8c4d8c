/*
 * Turns the planner's gifts into the figures of one year. listReviewYears gives the years on
 * offer, chooseReviewYear picks from them, buildYearReview counts that year's gifts and
 * buildYearRecapText puts a few of the counts into a sentence. Stashed gifts and extra expenses
 * are left out both of the list of years and of the review, by the same isPlanned test, so a
 * listed year has something to show.
 */
import { validOccasionYear } from '~/app/core/calendar/planning-years'
import { countOf } from '~/app/core/text/count-of'
import { sumAllItemTotals } from '~/app/planning/budgets/budget-summary'
import { isKept } from '~/app/planning/gifts/return-stage'
import { hasPositiveReaction } from '~/app/planning/journey/gift-reaction'
import { itemOccasion, itemOccasionYear } from '~/app/planning/plans/item-occasion'
import type { Item, Room } from '~/app/planning/records'

/** The years that hold any gift, the newest first. */
export function listReviewYears(gifts: readonly Item[]) {
  const years = new Set(gifts.filter(isPlanned).map((gift) => validOccasionYear(itemOccasionYear(gift))))
  // chooseReviewYear relies on this order: it takes the first year that isn't in the future, so of
  // 2027 and 2024 it opens 2024 during 2026.
  return [...years].filter((year) => year !== null).sort((one, other) => other - one)
}

/** The year somebody asked for, else the last one that has begun. */
export const chooseReviewYear = (years: readonly number[], asked: number | null | undefined, now: Date) =>
  years.find((year) => year === asked) ?? years.find((year) => year <= now.getFullYear()) ?? years[0] ?? null

/**
 * Derived from the builder, so a figure added there is known to the page at once.
 */
export type YearReview = NonNullable<ReturnType<typeof buildYearReview>>

export function buildYearReview(
  allGifts: readonly Item[],
  people: readonly Pick<Room, 'id'>[],
  year: number | null,
) {
  const gifts = allGifts.filter((gift) => isPlanned(gift) && itemOccasionYear(gift) === year)
  // A review therefore has at least one gift, and callers have to handle null for everything else.
  if (year === null || validOccasionYear(year) === null || gifts.length === 0) return null
  // Counts whatever the test finds truthy, so a field such as receipt_image can be returned as it
  // is.
  const count = (test: (gift: Item) => unknown) => gifts.filter(test).length
  // A set, so somebody with five gifts is one person. Ids that match nobody in people are ignored
  // when these are counted below.
  const recipients = new Set(gifts.flatMap((gift) => gift.room_ids))
  const sorted = gifts.filter(isKept)
  return {
    year,
    giftCount: gifts.length,
    peopleCount: people.filter(({ id }) => recipients.has(id)).length,
    sortedCount: sorted.length,
    givenCount: count(({ tags }) => tags.includes('given') || tags.includes('gift:given')),
    wrappedCount: count((gift) => gift.wrapped),
    spent: sumAllItemTotals(gifts).spent,
    christmasCount: count((gift) => itemOccasion(gift) === 'christmas'),
    birthdayCount: count((gift) => itemOccasion(gift) === 'birthday'),
    positiveReactionCount: count(hasPositiveReaction),
    receiptCount: count((gift) => gift.receipt_image),
    resolvedReturnCount: count((gift) => gift.return_resolved),
    recommendedCount: count(({ tags }) => tags.includes('recommended')),
    favouriteRetailer: mostFrequent(sorted.map((gift) => gift.retailer_name?.trim() ?? '')),
    /** How far each gift came, the furthest first. */
    parcels: gifts.map(stageOf).sort((one, other) => stages.indexOf(one) - stages.indexOf(other)),
  }
}

/**
 * The order is the ranking by which the parcels are sorted, so moving an entry changes the row on
 * the page.
 */
const stages = ['wrapped', 'bought', 'to-buy'] as const

function stageOf({ wrapped, status }: Item) {
  // Wrapped wins over the status, even where the gift isn't marked bought.
  if (wrapped) return 'wrapped'
  return status === 'bought' ? 'bought' : 'to-buy'
}

function mostFrequent(names: string[]) {
  const counts = new Map<string, number>()
  // Gifts without a retailer arrive as empty strings and are passed over, or "no shop" could win.
  // Names are told apart by their exact spelling.
  for (const name of names) if (name) counts.set(name, (counts.get(name) ?? 0) + 1)
  // Most frequent first; equal counts go by the alphabet, so the answer doesn't depend on the
  // order of the gifts.
  const [first] = [...counts].sort(
    ([one, times], [other, otherTimes]) => otherTimes - times || one.localeCompare(other),
  )
  return first?.[0] ?? null
}

const isPlanned = (gift: Item) => !gift.is_stash && !gift.is_extra_expense

/** For anybody to read: no names, and no money. */
export const buildYearRecapText = (review: YearReview) =>
  `${[
    `My ${review.year} gift year with Tovera`,
    `${countOf(review.peopleCount, 'person', 'people')} planned for`,
    `${countOf(review.giftCount, 'gift')} tracked`,
    `${review.sortedCount} sorted`,
    `${review.wrappedCount} wrapped`,
    ...(review.givenCount ? [`${review.givenCount} given`] : []),
  ].join(' · ')}.`
