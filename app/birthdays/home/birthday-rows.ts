/*
 * Builds one row for each person with a next birthday, joining their gifts, plan, age and budget
 * for the year that birthday falls in, and then filters and badges such rows. The filters and the
 * badge read the counts made while building, so they don't look at the gifts again. Rows come out
 * sorted by days left, and the week strip relies on that order.
 */
import type { ListUiState } from '~/app/core/remembered/list-ui'
import { countGifts } from '~/app/people/gift-list/gift-counts'
import { type BudgetSummary, summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { isKept } from '~/app/planning/gifts/return-stage'
import { nextBirthday } from '~/app/planning/people/birthday'
import { isItemInOccasionYear, itemOccasion } from '~/app/planning/plans/item-occasion'
import type { Item, Room } from '~/app/planning/records'
import { ageTurning } from '../age'
import type { BirthdayPlan } from '../records'

/** Somebody's next birthday, and how far it is planned. */
export interface BirthdayRow {
  room: Room
  occurrence: NonNullable<ReturnType<typeof nextBirthday>>
  year: number
  age: number | null
  plan: BirthdayPlan | undefined
  items: Item[]
  totals: BudgetSummary
  toBuy: number
  ideas: number
  bought: number
  wrapped: number
}

export type BirthdayListFilter = NonNullable<NonNullable<ListUiState['birthdays']>['filter']>

/** Everybody who has a next birthday: the soonest first, those of one day by name. */
export function buildBirthdayRows(
  people: readonly Room[],
  items: readonly Item[],
  plans: readonly BirthdayPlan[],
  today: Date,
): BirthdayRow[] {
  // Each person starts with an empty list, so a gift for somebody who isn't among the people finds
  // no list and is passed over. A joint gift lands in the list of each of its people.
  const giftsOf = new Map(people.map(({ id }) => [id, [] as Item[]]))
  for (const item of items) {
    if (item.is_stash || item.is_extra_expense || itemOccasion(item) !== 'birthday') continue
    for (const roomId of item.room_ids) giftsOf.get(roomId)?.push(item)
  }
  // Keyed by person and year together; of two plans with the same pair, the later one in the list
  // wins.
  const planOf = new Map(plans.map((plan) => [`${plan.room_id} ${plan.year}`, plan]))
  return people
    .flatMap((room) => {
      const occurrence = nextBirthday(room, today)
      if (!occurrence) return []
      // The year of the coming birthday and not of today: on 31 December 2026, a birthday on 1
      // January takes the gifts and the plan of 2027.
      const { year } = occurrence
      const gifts = (giftsOf.get(room.id) ?? []).filter((gift) =>
        isItemInOccasionYear(gift, 'birthday', year),
      )
      const plan = planOf.get(`${room.id} ${year}`)
      return {
        room,
        occurrence,
        year,
        age: ageTurning(room.birth_year, year),
        plan,
        items: gifts,
        totals: summariseRecipientBudget(gifts, plan?.budget, room.id),
        ...countGifts(gifts),
        wrapped: gifts.filter((gift) => isKept(gift) && gift.wrapped).length,
      }
    })
    .sort((a, b) => a.occurrence.days - b.occurrence.days || byName.compare(a.room.name, b.room.name))
}

const byName = new Intl.Collator('en-GB')

export function filterBirthdayRows(rows: readonly BirthdayRow[], filter: BirthdayListFilter, today: Date) {
  if (filter === 'month')
    return rows.filter(({ occurrence }) => occurrence.date.getMonth() === today.getMonth())
  return filter === 'todo' ? rows.filter(needsGifts) : [...rows]
}

/** An idea is enough until the day comes close, and something to buy is always to do. */
const needsGifts = ({ plan, toBuy, ideas, bought, occurrence }: BirthdayRow) =>
  !plan?.skip_gift && (toBuy > 0 || (occurrence.days <= 60 && ideas + bought === 0))

/** How far the gifts have come, in a word. */
export function getBirthdayStatusBadge({
  plan,
  toBuy,
  ideas,
  bought,
  wrapped,
}: Pick<BirthdayRow, 'plan' | 'toBuy' | 'ideas' | 'bought' | 'wrapped'>) {
  // The order of these checks decides. A skipped gift outranks everything, and one thing left to
  // buy outranks gifts already wrapped. With nothing to buy, 2 bought and 1 wrapped give BOUGHT;
  // it takes 2 wrapped to give WRAPPED.
  if (plan?.skip_gift) return { label: 'NO GIFT', tone: 'neutral' } as const
  if (toBuy > 0) return { label: 'TO BUY', tone: 'blush' } as const
  if (bought > 0)
    return wrapped >= bought
      ? ({ label: 'WRAPPED', tone: 'sage' } as const)
      : ({ label: 'BOUGHT', tone: 'sage' } as const)
  return ideas > 0
    ? ({ label: 'IDEA', tone: 'blue' } as const)
    : ({ label: 'PLANNING', tone: 'olive' } as const)
}
