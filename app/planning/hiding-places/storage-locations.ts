import type { Item } from '../records'
import { type HoldableItem, isHeldGift } from './held-gift'

export interface StorageLocationGroup<T> {
  key: string
  /** Null for the gifts without a place. */
  location: string | null
  items: T[]
}

export const normaliseStorageLocation = (value: string | null | undefined) =>
  value?.trim().replace(/\s+/g, ' ') || null

/** Two spellings with one key are one place. */
export const getStorageLocationKey = (value: string | null | undefined) =>
  normaliseStorageLocation(value)?.toLocaleLowerCase('en-GB') ?? ''

/** The place as it is known already, else as it was typed. */
export function matchStorageLocation(value: string | null | undefined, locations: readonly string[]) {
  const key = getStorageLocationKey(value)
  if (!key) return null
  return (
    locations.find((location) => getStorageLocationKey(location) === key) ?? normaliseStorageLocation(value)
  )
}

/** Held gifts by the place where they are hidden; those without a place come last. */
export function groupGiftsByLocation<T extends HoldableItem>(items: readonly T[]): StorageLocationGroup<T>[] {
  const groups = placesOf(items).sort(byLabel)
  const withoutPlace = items.filter(
    (item) => isHeldGift(item) && !getStorageLocationKey(item.storage_location),
  )
  const rest = { key: '__location_not_added__', location: null, items: withoutPlace }
  return withoutPlace.length ? [...groups, rest] : groups
}

/** The places in use, the most used first. */
export const listStorageLocationSuggestions = (
  items: readonly (HoldableItem & Pick<Item, 'id'>)[],
  excludeItemId?: string,
) =>
  placesOf(items.filter((item) => item.id !== excludeItemId))
    .sort((one, other) => other.items.length - one.items.length || byLabel(one, other))
    .map((place) => place.location)

function placesOf<T extends HoldableItem>(items: readonly T[]) {
  const places = new Map<string, { key: string; location: string; items: T[] }>()
  for (const item of items) {
    const location = normaliseStorageLocation(item.storage_location)
    if (!location || !isHeldGift(item)) continue
    const key = getStorageLocationKey(location)
    const place = places.get(key) ?? { key, location, items: [] }
    place.items.push(item)
    places.set(key, place)
  }
  return [...places.values()]
}

const byLabel = (one: { location: string }, other: { location: string }) =>
  one.location.localeCompare(other.location, 'en-GB')
