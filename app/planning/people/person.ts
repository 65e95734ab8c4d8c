import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import type { Room } from '../records'

interface RoomDeletionCountdown {
  deleteAt: string
  expired: boolean
  daysLeft: number
}

/** Somebody to choose from. */
export type Choosable = Pick<Room, 'id' | 'name'> & Partial<Pick<Room, 'is_kept_secret'>>

/** Whoever misses themselves on a list may add themselves again. This tells the owner which of the two is a secret. */
export const tellApart = ({ name, is_kept_secret }: Choosable, text = name) =>
  is_kept_secret ? `${text} · kept secret` : text

export function getNameInitials(name: string | null | undefined) {
  const words = name?.split(/\s+/).filter((word) => word && word !== '&') ?? []
  return words.slice(0, 2).map(firstCharacter).join('').toUpperCase() || '?'
}

/** Of a letter or an emoji, the whole of it. */
const firstCharacter = (word: string) => [...word][0] ?? ''

/** How long a deleted person can still be brought back; null for everybody else. */
export function getRoomDeletionCountdown(
  { deletion_pending, delete_after }: Pick<Room, 'deletion_pending' | 'delete_after'>,
  now = new Date(),
): RoomDeletionCountdown | null {
  if (!deletion_pending || !delete_after) return null
  const timeLeft = Math.max(0, Date.parse(delete_after) - now.getTime())
  return { deleteAt: delete_after, expired: timeLeft === 0, daysLeft: Math.ceil(timeLeft / MS_PER_DAY) }
}
