import type { Room } from '../records'

const isSameName = (one: Room, other: Room) =>
  one.name.localeCompare(other.name, 'en', { sensitivity: 'base', ignorePunctuation: true }) === 0

/**
 * What the owner reads before or after a secret leaves the list while somebody else there is called the same. They may be
 * two people, so nobody becomes a secret by that.
 */
export const noteOnNamesake = (secret: Room, people: readonly Room[]) =>
  secret.is_kept_secret &&
  people.some((other) => !other.archived && !other.is_kept_secret && isSameName(other, secret))
    ? `The other ${secret.name} on your list isn’t kept secret.`
    : ''

/** What a change of somebody means for what is kept secret, where that isn't plain. */
export function noteOnSecret(id: string, before: readonly Room[], after: readonly Room[]) {
  const [old, now] = [before, after].map((people) => people.find((person) => person.id === id))
  if (!now) return ''
  const isRenamed = old && !isSameName(old, now)
  // A list from before somebody was made a secret says nothing of this change.
  const hasCome = !old || isRenamed || (old.archived && !now.archived)
  if (hasCome && now.is_kept_secret && !old?.is_kept_secret)
    return `${now.name} was kept secret before, and is again.`
  const hasLeft = old && !old.archived && (now.archived || isRenamed)
  return hasLeft ? noteOnNamesake(old, after) : ''
}
