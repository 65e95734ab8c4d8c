import { hasHidingPlace } from '~/app/planning/hiding-places/held-gift'
import { recipientNames } from '~/app/planning/people/recipient-names'
import { formatPlanOf } from '~/app/planning/plans/plan-timing'
import type { Item, Room } from '~/app/planning/records'
import { personTexts } from '../person-texts'

/** Finds a text in gifts, of which it reads each only once. Made anew when the people change. */
export function findTextIn(rooms: readonly Room[], isGiven: (gift: Item) => boolean) {
  const read = new WeakMap<Item, string>()
  const textOf = (gift: Item) => {
    const text = read.get(gift) ?? allText(gift, rooms, isGiven(gift))
    read.set(gift, text)
    return text
  }
  return (gifts: readonly Item[], query: string) => {
    const asked = query.trim().toLowerCase()
    return asked ? gifts.filter((gift) => textOf(gift).includes(asked)) : gifts
  }
}

/** In lines, so that nothing is found across two of them. */
const allText = (gift: Item, rooms: readonly Room[], isGiven: boolean) =>
  [
    gift.name,
    gift.retailer_name,
    recipientNames(gift, rooms),
    gift.notes,
    !isGiven && hasHidingPlace(gift) && gift.storage_location,
    gift.reminder_note,
    gift.brand,
    gift.tags.join(' '),
    gift.is_extra_expense && 'extra expenses wrapping bags bows cards postage',
    formatPlanOf(gift),
  ]
    .filter(Boolean)
    .join('\n')
    .toLowerCase()

/** People whose name or anything noted about them holds the text. */
export function findPeople(rooms: readonly Room[], query: string) {
  const asked = query.trim().toLowerCase()
  if (!asked) return []
  return rooms.filter((room) => personTexts(room).some((text) => text?.toLowerCase().includes(asked)))
}
