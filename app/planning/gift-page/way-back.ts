/*
 * Picks one label and link for a gift by testing its fields in turn and returning at the first
 * match. The stash comes first, then extra expenses, a planned occasion and birthdays; what is
 * left belongs to a person or to Christmas.
 */
import { linkOptions } from '@tanstack/react-router'
import { isGiftStashItem } from '../gifts/stash-gift'
import { itemOccasion } from '../plans/item-occasion'
import { OCCASION_BIRTHDAY } from '../plans/planning-mode'
import type { Item, Room } from '../records'

/** The list that a gift is on, by its name and address, wherever the gift was opened from. */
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
  // Counts active people only: of two ids with one archived, `another` stays undefined and the
  // gift counts as one person's.
  const [roomId, another] = gift.room_ids.filter((id) => activeRooms.some((room) => room.id === id))
  if (itemOccasion(gift) === OCCASION_BIRTHDAY) {
    const link = roomId
      ? linkOptions({ to: '/birthdays/person/$roomId', params: { roomId } })
      : linkOptions({ to: '/birthdays' })
    return { label: 'Birthdays', link }
  }
  // A joint gift, one seen in history and one without an active person all lead to Christmas.
  return roomId && !another && !isHistory
    ? { label: "Person's gifts", link: linkOptions({ to: '/person/$roomId', params: { roomId } }) }
    : { label: 'Christmas', link: linkOptions({ to: '/christmas' }) }
}
