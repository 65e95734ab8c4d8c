/*
 * Finds a gift that is already saved and resembles one about to be saved. Each exported search
 * first narrows the list to the gifts that may count: those of one person, of an exact set of
 * people, of the stash or of a shared plan. Lists of gifts then pass through findGift, which drops
 * what cannot be a duplicate, and all of them end in findMatch, which tries link, title and words
 * in that order. Nothing is read or stored here; callers bring the rows.
 */
import { isGoneBack } from '../gifts/return-stage'
import { hasGivenTag } from '../gifts/tags'
import { distinctIds } from '../people/recipient-selection'
import { itemOccasion, itemOccasionYear } from '../plans/item-occasion'
import type { Item } from '../records'
import { duplicateTitleTokens, normaliseDuplicateTitle, normaliseDuplicateUrl } from './comparable-text'

export interface DuplicateMatch<T = Item> {
  item: T
  reason: 'same_link' | 'same_title' | 'similar_title'
}

/** A gift about to be saved, as far as it can be compared. */
interface DuplicateCandidate {
  title: string
  url?: string | null
  brand?: string | null
  occasion?: string | null
  occasionYear?: number | null
  upcomingOccasionId?: string | null
}

/**
 * Unlike the search for a set of people, this one also finds a gift that the person shares with
 * others.
 */
export const findRecipientDuplicate = (
  items: readonly Item[],
  roomId: string,
  candidate: DuplicateCandidate,
  excludeItemId?: string | null,
) =>
  findGift(
    items.filter((item) => !item.is_stash && item.room_ids.includes(roomId)),
    candidate,
    excludeItemId,
  )

/** Among the gifts for exactly these people. */
export function findRecipientSetDuplicate(
  items: readonly Item[],
  roomIds: readonly string[],
  candidate: DuplicateCandidate,
  excludeItemId?: string | null,
) {
  // Repeated ids have to go first, or the comparison of lengths below would fail for the same
  // people.
  const people = distinctIds(roomIds)
  const [roomId] = people
  if (!roomId) return null
  const isForThem = ({ room_ids }: Item) =>
    room_ids.length === people.length && people.every((id) => room_ids.includes(id))
  const match = findGift(
    items.filter((item) => !item.is_stash && isForThem(item)),
    candidate,
    excludeItemId,
  )
  // The first person asked for stands for the whole set.
  return match && { roomId, match }
}

/** The stash is for any occasion, so only the gift itself is compared. */
export const findStashDuplicate = (
  items: readonly Item[],
  { title, url, brand }: DuplicateCandidate,
  excludeItemId?: string | null,
) =>
  findGift(
    // What was given away nobody has to give.
    items.filter((item) => item.is_stash && !hasGivenTag(item)),
    { title, url, brand },
    excludeItemId,
  )

/**
 * An entry counts when this person is its sole recipient. Brand and occasion are left out, so
 * neither can add words nor rule an entry out.
 */
export const findSharedPlanDuplicate = <
  T extends { recipientIds: readonly string[]; retailerUrl?: string | null; name: string },
>(
  entries: readonly T[],
  roomId: string,
  { title, url }: DuplicateCandidate,
) =>
  findMatch(
    entries.filter(({ recipientIds: [only, another] }) => only === roomId && !another),
    { title, url },
    (entry) => ({ title: entry.name, url: entry.retailerUrl }),
  )

function findGift(items: Item[], candidate: DuplicateCandidate, excludeItemId?: string | null) {
  const others = items.filter(
    (item) =>
      item.id !== excludeItemId &&
      !item.is_extra_expense &&
      !isGoneBack(item) &&
      isForSameOccasion(item, candidate),
  )
  return findMatch(others, candidate, (item) => ({
    title: item.name,
    url: item.source_url || item.retailer_url,
    brand: item.brand,
  }))
}

function isForSameOccasion(item: Item, { occasion, occasionYear, upcomingOccasionId }: DuplicateCandidate) {
  // A candidate without an occasion is compared with gifts for every occasion, which the stash
  // search relies on.
  if (!occasion) return true
  if (item.occasion !== occasion) return false
  // Two custom occasions can be different events, so their ids must agree as well, provided the
  // candidate has one.
  if (occasion === 'custom' && upcomingOccasionId && item.upcoming_occasion_id !== upcomingOccasionId)
    return false
  // Without a year in the candidate any year fits. A gift without an occasion year is judged by
  // its gift year.
  return occasionYear == null || (item.occasion_year ?? item.gift_year) === occasionYear
}

/** The surest match wins, wherever it stands in the list. */
function findMatch<T>(
  entries: readonly T[],
  candidate: DuplicateCandidate,
  described: (entry: T) => DuplicateCandidate,
): DuplicateMatch<T> | null {
  const link = normaliseDuplicateUrl(candidate.url)
  const title = normaliseDuplicateTitle(candidate.title)
  const words = wordsOf(candidate)
  const tests = {
    // The check for an empty link keeps two gifts without links from matching each other. The
    // title below needs the same, as one without Latin letters or digits becomes empty.
    same_link: (entry: DuplicateCandidate) => link && normaliseDuplicateUrl(entry.url) === link,
    same_title: (entry: DuplicateCandidate) => title && normaliseDuplicateTitle(entry.title) === title,
    similar_title: (entry: DuplicateCandidate) => areSimilar(words, wordsOf(entry)),
  }
  // Each test runs over the whole list before the next begins, so the order of these names is the
  // order of certainty.
  for (const reason of ['same_link', 'same_title', 'similar_title'] as const) {
    const item = entries.find((entry) => tests[reason](described(entry)))
    if (item) return { item, reason }
  }
  return null
}

const wordsOf = ({ title, brand }: DuplicateCandidate) =>
  new Set(duplicateTitleTokens(`${title} ${brand ?? ''}`))

function areSimilar(one: Set<string>, other: Set<string>) {
  const smaller = Math.min(one.size, other.size)
  const shared = [...one].filter((word) => other.has(word)).length
  // Measured against the shorter side, so extra words in a longer title do no harm. Three words on
  // each side with two shared give 0.67 and fail; four words all found among five give 1 and pass.
  // One shared word alone never suffices.
  return smaller >= 2 && shared / smaller >= 0.75
}

export const formatDuplicateMessage = ({ item }: DuplicateMatch, personName: string) =>
  `You already saved something similar for ${personName}: “${item.name}” (${
    itemOccasion(item) === 'birthday' ? 'birthday' : 'Christmas'
  } ${itemOccasionYear(item)}).`
