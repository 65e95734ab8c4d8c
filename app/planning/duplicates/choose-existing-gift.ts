import { findGift } from '../gifts/read-gifts'
import { isGiftInboxItem } from '../gifts/stash-gift'
import { hasRecipientSelectionChanged } from '../people/recipient-selection'
import type { Item } from '../records'
import { runDuplicatePreflight } from './duplicate-preflight'
import { askDuplicateDecision } from './duplicate-question'

interface Chosen {
  item: Item
  /** It was on nobody's list yet. */
  isFromStash: boolean
}

/** The similar gift that somebody chose in place of the one they were about to save, as it is now. */
export async function chooseExistingGift(
  ...about: Parameters<typeof runDuplicatePreflight>
): Promise<Chosen | null> {
  const found = await runDuplicatePreflight(...about)
  if (!found) return null
  const { item, reason } = found.match
  const isFromStash = found.scope === 'stash'
  const decision = await askDuplicateDecision({
    kind: 'gift',
    existingId: item.id,
    existingLabel: item.name,
    reason,
    highConfidence: reason === 'same_link',
    status: item.status,
    scope: isFromStash && isGiftInboxItem(item) ? 'inbox' : found.scope,
  })
  if (decision !== 'use_existing') return null
  const now = await findGift(item.id)
  return now && isStillMeant(item, now) ? { item: now, isFromStash } : chooseExistingGift(...about)
}

/** While the question was open, somebody else may have bought it, given it to others or deleted it. */
const isStillMeant = (asked: Item, now: Item) =>
  now.status === asked.status &&
  now.is_stash === asked.is_stash &&
  !hasRecipientSelectionChanged(now.room_ids, asked.room_ids)
