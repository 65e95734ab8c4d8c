import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { chooseExistingGift } from '../duplicates/choose-existing-gift'
import { detailsToTake } from '../duplicates/details-to-take'
import { findGift } from '../gifts/read-gifts'
import { GIFT_INBOX_TAG } from '../gifts/tags'
import { valuesOf } from '../gifts/to-item'
import type { Item, ItemValues } from '../records'
import type { Outcome } from './all-or-none'
import { changeGift, holds } from './change-gift'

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

/** An idea that was about to join somebody's list brings what the gift there doesn't say, and stays in the inbox. */
export async function takeDetailsOf(idea: Item, existing: Item) {
  const details = detailsToTake(existing, valuesOf(idea))
  return Object.keys(details).length > 0 ? changeGift(existing, details) : existing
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
