/*
 * Files finished birthdays by year for the history pages. buildBirthdayHistory takes plans, gifts
 * and received gifts in turn, and entryOf finds or opens the entry each belongs to. Once all are
 * in, the entries are sorted, given their totals and grouped into a map from year to entries.
 */
import { type Spend, summariseSpend } from '~/app/planning/budgets/budget-text'
import { isKept } from '~/app/planning/gifts/return-stage'
import { birthdayMonthDay, birthdayYearStatus } from '~/app/planning/people/birthday'
import { isItemInOccasionYear, itemOccasionYear } from '~/app/planning/plans/item-occasion'
import type { Item, Room } from '~/app/planning/records'
import type { BirthdayPlan, ReceivedGift } from '../records'

export interface BirthdayHistoryEntry extends Spend {
  room: Room
  year: number
  /** Everything planned for it, ideas included. */
  items: Item[]
  received: ReceivedGift[]
  plan: BirthdayPlan | null
  bought: number
}

/** The gifts for birthdays of any year. */
export const birthdayGifts = (items: readonly Item[]) =>
  items.filter((item) => !item.is_stash && !item.is_extra_expense && isItemInOccasionYear(item, 'birthday'))

/** The birthdays that are over, filed by year. Whatever was planned or received for one puts it there. */
export function buildBirthdayHistory(
  people: readonly Room[],
  gifts: readonly Item[],
  plans: readonly BirthdayPlan[],
  received: readonly ReceivedGift[],
  today: Date,
) {
  const roomOf = new Map(people.map((room) => [room.id, room]))
  const entries = new Map<string, BirthdayHistoryEntry>()
  // Gives undefined for a person not in `people` or a birthday that isn't history yet, and the
  // loops below then skip that record.
  const entryOf = (roomId: string, year: number) => {
    const key = `${roomId} ${year}`
    const room = roomOf.get(roomId)
    const known = entries.get(key)
    if (known || !room || birthdayYearStatus(room, year, today) !== 'history') return known
    // Made anew for each entry, or people would share the same arrays.
    const empty = { items: [], received: [], plan: null, bought: 0, spent: 0, refunded: 0, netSpent: 0 }
    const entry: BirthdayHistoryEntry = { room, year, ...empty }
    entries.set(key, entry)
    return entry
  }
  for (const plan of plans) {
    const entry = entryOf(plan.room_id, Number(plan.year))
    if (entry) entry.plan ??= plan
  }
  for (const gift of gifts) {
    // The Set keeps a repeated room id from adding the gift twice.
    for (const roomId of new Set(gift.room_ids))
      entryOf(roomId, itemOccasionYear(gift, today))?.items.push(gift)
  }
  for (const gift of received) entryOf(gift.room_id, Number(gift.birthday_year))?.received.push(gift)

  const years = new Map<number, BirthdayHistoryEntry[]>()
  // Sorting before grouping is what puts each year's list in birthday order.
  for (const entry of [...entries.values()].sort(byDay)) {
    entry.bought = entry.items.filter(isKept).length
    Object.assign(entry, summariseSpend(entry.items, entry.room.id))
    years.set(entry.year, [...(years.get(entry.year) ?? []), entry])
  }
  return years
}

function byDay(a: BirthdayHistoryEntry, b: BirthdayHistoryEntry) {
  return dayOf(a) - dayOf(b) || byName.compare(a.room.name, b.room.name)
}

/**
 * 10 May gives 510 and 19 January 119. A missing birthday gives 0, which sorts first.
 */
const dayOf = ({ room }: BirthdayHistoryEntry) => {
  const { month, day } = birthdayMonthDay(room) ?? { month: 0, day: 0 }
  return month * 100 + day
}

const byName = new Intl.Collator('en-GB')
