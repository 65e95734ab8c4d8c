import { linkOptions } from '@tanstack/react-router'
import { isGiftStashItem } from '../gifts/stash-gift'
import { itemOccasion } from '../plans/item-occasion'
import { OCCASION_BIRTHDAY } from '../plans/planning-mode'
import type { Item, Room } from '../records'

/** The list that a gift is on, by its name and address. */
export function wayBack(gift: Item, activeRooms: readonly Pick<Room, 'id'>[], isHistory: boolean) {
  if (gift.is_stash) {
    return isGiftStashItem(gift)
      ? { label: 'Gift Stash', link: linkOptions({ to: '/gift-stash' }) }
      : { label: 'Gift Inbox', link: linkOptions({ to: '/gift-inbox' }) }
  }
  if (gift.is_extra_expense) {
    return { label: 'Extra Expenses', link: linkOptions({ to: '/extra-expenses' }) }
  }
  if (gift.upcoming_occasion_id) {
    const params = { occasionId: gift.upcoming_occasion_id }
    return { label: 'Occasion plan', link: linkOptions({ to: '/occasion/$occasionId', params }) }
  }
  const [roomId, another] = gift.room_ids.filter((id) => activeRooms.some((room) => room.id === id))
  if (itemOccasion(gift) === OCCASION_BIRTHDAY) {
    const link = roomId
      ? linkOptions({ to: '/birthdays/person/$roomId', params: { roomId } })
      : linkOptions({ to: '/birthdays' })
    return { label: 'Birthdays', link }
  }
  return roomId && !another && !isHistory
    ? { label: "Person's gifts", link: linkOptions({ to: '/person/$roomId', params: { roomId } }) }
    : { label: 'Christmas', link: linkOptions({ to: '/christmas' }) }
}

/** Lists that show gifts beside the one they are on, by the beginning of their address. */
const listNames = {
  '/search': 'Search',
  '/affordable-shopping': 'To Buy',
  '/shopping-trip': 'Shopping Trip',
  '/savings': 'Savings',
  '/wrapping-mode': 'Wrapping',
  '/returns': 'Returns',
  '/gift-stash': 'Gift Stash',
  '/person/': "Person's gifts",
  '/birthdays/person/': 'Birthdays',
}

/** The name of a page that a gift was opened from, where it is such a list. */
export const listName = (page = '') =>
  Object.entries(listNames).find(([address]) => page.startsWith(address))?.[1]
