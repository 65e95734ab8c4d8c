import type { Item, Room } from '../records'

/** Who a gift is for, as far as these people know them: "Mum & Dad". */
export const recipientNames = ({ room_ids }: Pick<Item, 'room_ids'>, rooms: readonly Room[]) =>
  room_ids.flatMap((id) => rooms.find((room) => room.id === id)?.name ?? []).join(' & ')
