import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { call } from '~/app/core/backend/data'
import { dataIntegrityConflict, throwIfIntegrityConflict } from '~/app/core/data-integrity/data-integrity'
import { chooseExistingGift } from '../duplicates/choose-existing-gift'
import { detailsToTake } from '../duplicates/details-to-take'
import { fetchGift, findGift } from '../gifts/read-gifts'
import { GIFT_INBOX_TAG } from '../gifts/tags'
import { valuesOf } from '../gifts/to-item'
import type { Item, ItemValues } from '../records'
import type { Outcome } from './all-or-none'
import { changeGift, holds } from './change-gift'
import { removeFilesOf } from './delete-gift'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    buy_from_stash: null
  }
}

/** A new gift, as it was about to be saved. */
interface Wish {
  householdId: string
  values: ItemValues
  people: string[]
}

/** What one that was there already gets of it. */
interface Taking {
  gift: Item
  values: ItemValues
  /** Who it is for from then on; null where that stays. */
  people: string[] | null
}

/** By their wishes, while nobody has seen an answer. */
const unanswered = new Map<string, Taking>()

clearOnSignOut(() => unanswered.clear())

/**
 * The similar gift that somebody chose in place of a new one, with all that only the new one said. Null where there is
 * none, or they want both.
 */
export async function takeExistingGift(wish: Wish, checkStash: boolean): Promise<Outcome | null> {
  const { householdId, values, people } = wish
  const key = JSON.stringify(wish)
  const earlier = unanswered.get(key)
  if (earlier) {
    const now = await findGift(earlier.gift.id)
    // Who chose it once isn't asked again.
    if (now && holds(now, earlier.values, earlier.people)) return taken(key, earlier, now)
    unanswered.delete(key)
  }

  const chosen = await chooseExistingGift(householdId, values, people, null, checkStash)
  if (!chosen) return null
  const { item: gift, isFromStash } = chosen
  const details = detailsToTake(gift, values)
  if (!isFromStash && Object.keys(details).length === 0) return { item: gift }
  const taking: Taking = isFromStash
    ? { gift, values: { ...details, ...planOf(values, { ...gift, ...details }) }, people }
    : { gift, values: details, people: null }
  unanswered.set(key, taking)
  return taken(key, taking, await changeGift(gift, taking.values, taking.people))
}

/** Where a gift from the stash goes. */
const planOf = (values: ItemValues, { occasion, tags }: Item): ItemValues => ({
  is_stash: false,
  occasion: values.occasion ?? occasion,
  occasion_year: values.occasion_year ?? values.gift_year ?? null,
  gift_year: values.gift_year ?? null,
  upcoming_occasion_id: values.upcoming_occasion_id ?? null,
  tags: tags.filter((tag) => tag !== GIFT_INBOX_TAG),
})

/**
 * The same for a gift from the stash that was about to join somebody's list. Once bought, it is the present that was
 * missing there; an idea stays in the inbox.
 */
export async function takeFromStash(existing: Item, { id }: Item) {
  const stashed = await findGift(id)
  if (!stashed?.is_stash) throw dataIntegrityConflict('gift')
  const values = detailsToTake(existing, valuesOf(stashed))
  const isBought = values.status === 'bought'
  if (isBought) {
    const notes = [existing.notes, stashed.notes].filter(Boolean).join('\n\n') || null
    const item = await buyFromStash(existing, stashed, { ...values, notes })
    removeFilesOf(valuesOf(stashed))
    return { isBought, item }
  }
  return { isBought, item: Object.keys(values).length > 0 ? await changeGift(existing, values) : existing }
}

async function buyFromStash(existing: Item, stashed: Item, _patch: ItemValues) {
  const revisions = { _stash_updated_at: stashed.updated_at, _expected_updated_at: existing.updated_at }
  try {
    await call('buy_from_stash', { _stash_item_id: stashed.id, _item_id: existing.id, _patch, ...revisions })
  } catch (error) {
    // Perhaps only the answer got lost.
    const left = await findGift(stashed.id).catch(() => stashed)
    if (left) throwIfIntegrityConflict(error, 'gift')
  }
  return fetchGift(existing.id)
}

function taken(key: string, taking: Taking, item: Item): Outcome {
  const { gift, values, people } = taking
  unanswered.delete(key)
  return {
    item,
    news: gift.is_stash ? 'added' : gift.status === item.status ? null : 'moved',
    async undo() {
      unanswered.set(key, taking)
      const restored = Object.entries(valuesOf(gift)).filter(([field]) => field in values)
      await changeGift(item, Object.fromEntries(restored), people && gift.room_ids)
      unanswered.delete(key)
    },
  }
}
