import type { Item, Room } from '../records'

/** Who a gift is for, as far as these people know them: "Mum & Dad". */
export const recipientNames = ({ room_ids }: Pick<Item, 'room_ids'>, rooms: readonly Room[]) =>
  room_ids.flatMap((id) => rooms.find((room) => room.id === id)?.name ?? []).join(' & ')

/** The same with the wedding or other occasion it is for, which needs nobody besides: "Mum · Easter". */
export const recipientsAndOccasion = (gift: Item, rooms: readonly Room[], planOf: (gift: Item) => string) =>
  [recipientNames(gift, rooms), gift.upcoming_occasion_id && planOf(gift)].filter(Boolean).join(' · ')
