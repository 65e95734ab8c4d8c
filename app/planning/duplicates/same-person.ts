import type { Room } from '../records'
import { normaliseDuplicateTitle } from './comparable-text'

/**
 * Somebody of the same name; surely the same person when the birthday fits too. Whoever is a secret counts also after
 * they were taken off the list, and before a namesake, whose gifts they may see.
 */
export function findSamePerson(
  rooms: readonly Room[],
  { name, birthday_day, birthday_month }: Partial<Pick<Room, 'name' | 'birthday_day' | 'birthday_month'>>,
) {
  const wanted = normaliseDuplicateTitle(name)
  const namesakes = rooms
    .filter((room) => !room.archived || room.is_kept_secret)
    .filter((room) => normaliseDuplicateTitle(room.name) === wanted)
    .sort(
      (one, other) =>
        Number(other.is_kept_secret) - Number(one.is_kept_secret) ||
        Number(one.archived) - Number(other.archived),
    )
  const twin = namesakes.find(
    (room) =>
      birthday_day &&
      birthday_month &&
      room.birthday_day === birthday_day &&
      room.birthday_month === birthday_month,
  )
  const room = twin ?? namesakes[0]
  return wanted && room ? { room, highConfidence: !!twin } : null
}
