/*
 * Compares a queued row with the saved gifts by title and link, and words the first match as a
 * hint. Gifts of the row's own person come first, then those kept in the stash or inbox.
 */
import { findRecipientDuplicate, findStashDuplicate } from '~/app/planning/duplicates/duplicate-match'
import { isGiftInboxItem } from '~/app/planning/gifts/stash-gift'
import type { Item, Room } from '~/app/planning/records'
import type { ImportQueueRow } from './import-queue'

/** Says which gift a row may repeat, null where there is none. It never keeps a gift from being imported. */
export function duplicateHint(row: ImportQueueRow, gifts: readonly Item[], people: readonly Room[]) {
  const title = row.name.trim()
  if (!title) return null
  const candidate = { title, url: row.url }
  const own = row.roomId && findRecipientDuplicate(gifts, row.roomId, candidate)
  if (own) {
    const person = people.find(({ id }) => id === row.roomId)?.name ?? 'this person'
    return `Possible duplicate for ${person}: “${own.item.name}” is already saved.`
  }
  // Reached with a person chosen, too: a scarf for Mum that she doesn't have yet may already lie
  // in the stash.
  const kept = findStashDuplicate(gifts, candidate)
  if (!kept) return null
  const isIdea = isGiftInboxItem(kept.item)
  return isIdea && !row.roomId
    ? `Possible Gift Inbox duplicate: “${kept.item.name}” is already saved.`
    : `You may already have “${kept.item.name}” in Gift ${isIdea ? 'Inbox' : 'Stash'}.`
}
