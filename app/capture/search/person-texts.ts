import type { Room } from '~/app/planning/records'

/** What a person is found by: the name and everything noted about them. */
export const personTexts = (room: Room) => [
  room.name,
  room.notes,
  room.likes,
  room.dislikes,
  room.sizes,
  room.favourite_colours,
  room.favourite_brands,
  room.interests,
  room.gift_hints,
]
