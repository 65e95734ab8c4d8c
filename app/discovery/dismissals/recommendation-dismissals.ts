/*
 * Loads, saves and deletes what was marked as not for a person, and filters recommendations by it,
 * by dislikes and by avoided shops. Loading also fills a map shared by the whole module, from
 * which `filterRecommendations` takes the avoided shops without being handed them. So a load has
 * to succeed before those shops count, and after a failed one the filter returns nothing for that
 * person until a later load works.
 */
import { deleteRows, insertRows, onlyRow, readRows } from '~/app/core/backend/data'
import { newId } from '~/app/core/new-id'
import { doneOrFound } from '~/app/planning/saving/done-or-found'
import { filterDislikedProducts } from '../people/dislikes'
import type { RecommendationProduct } from '../products/recommendation-product'
import {
  type DismissalFingerprint,
  parseFingerprint,
  productFingerprint,
  serialiseFingerprint,
} from './fingerprint'
import { matchesShopsToAvoid, parseShopsToAvoid } from './shops-to-avoid'
import { isSimilarToDismissed } from './similar-products'

/** A product that somebody said is not for this person. */
export interface RecommendationDismissal {
  /**
   * The id of the stored row, or one that begins with `local:` as long as nothing is stored.
   */
  id: string
  roomId: string
  fingerprint: DismissalFingerprint
  /** Kept for the next visit, and for the others of the household. */
  persisted: boolean
}

/**
 * The filter treats 'pending' like a person without an entry: recommendations are shown, but no
 * shop is left out yet. Only 'blocked' holds everything back.
 */
type RecipientFilterState = { status: 'pending' | 'blocked' } | { status: 'ready'; shops: string[] }

/** The shops each person avoids. Where they can't be read, nothing is recommended, rather than something unwanted. */
const recipientFilters = new Map<string, RecipientFilterState>()

/**
 * Written into each row and part of each read and delete here, so rows of the same table with
 * another `field` are left alone.
 */
const field = 'recommendation_product'

/** The newest first. */
export async function loadRecommendationDismissals(
  householdId: string,
  roomId: string,
): Promise<RecommendationDismissal[]> {
  // Where that failed before, it stays so until it works.
  if (recipientFilters.get(roomId)?.status !== 'blocked') recipientFilters.set(roomId, { status: 'pending' })
  try {
    // If either read fails, the whole load fails, so dismissals are never returned while the shops
    // are unknown.
    const [rows, [person]] = await Promise.all([
      readRows('gift_memory_prompt_dismissals', {
        columns: ['id', 'room_id', 'suggestion'],
        where: { household_id: householdId, room_id: roomId, field },
        order: [{ by: 'created_at', descending: true }],
        limit: 250,
      }),
      readRows('rooms', { columns: ['shops_to_avoid'], where: { id: roomId, household_id: householdId } }),
    ])
    // 'ready' has to mean that the shops are known, so a missing person counts as a failed read.
    // Thrown inside the `try`, it blocks the person like any other failure.
    if (!person) throw new Error('Recipient preferences unavailable')
    recipientFilters.set(roomId, { status: 'ready', shops: parseShopsToAvoid(person.shops_to_avoid) })
    // A row that can't be parsed is skipped, so it doesn't cost the person the others.
    return rows.flatMap(({ id, room_id, suggestion }) => {
      const fingerprint = parseFingerprint(suggestion)
      return fingerprint ? [{ id, roomId: room_id, fingerprint, persisted: true }] : []
    })
  } catch (error) {
    // The filter learns of the failure from the map, the caller from the error that is thrown on.
    recipientFilters.set(roomId, { status: 'blocked' })
    console.warn('What is not for this person could not be read:', error)
    throw error
  }
}

export async function saveRecommendationDismissal(
  householdId: string,
  roomId: string,
  product: RecommendationProduct,
): Promise<RecommendationDismissal> {
  const fingerprint = productFingerprint(product)
  const values = {
    household_id: householdId,
    room_id: roomId,
    field,
    suggestion: serialiseFingerprint(fingerprint),
  }
  // The second function looks for a row with exactly these values, serialised fingerprint
  // included. The same product has to give the same text each time, down to the order of its
  // fields, or the row isn't found.
  const { id, room_id } = await doneOrFound(
    async () =>
      onlyRow(await insertRows('gift_memory_prompt_dismissals', values, { returning: ['id', 'room_id'] })),
    async () => (await readRows('gift_memory_prompt_dismissals', { where: values, limit: 1 }))[0],
  )
  return { id, roomId: room_id, fingerprint, persisted: true }
}

export async function deleteRecommendationDismissal(id: string) {
  // A local id names no row in the table, so there is nothing to delete for it.
  if (id && !id.startsWith('local:')) await deleteRows('gift_memory_prompt_dismissals', { id, field })
}

/** Counts at once, while it is still being saved. */
export const localRecommendationDismissal = (
  roomId: string,
  product: RecommendationProduct,
): RecommendationDismissal => ({
  id: `local:${newId()}`,
  roomId,
  fingerprint: productFingerprint(product),
  persisted: false,
})

const MOST_RECOMMENDED = 10

/** What may be recommended for a person unasked: nothing they dislike, avoid or were said not to want. */
export function filterRecommendations(
  products: RecommendationProduct[],
  dismissals: readonly RecommendationDismissal[],
  roomId: string,
  dislikes: string | null,
) {
  const filter = recipientFilters.get(roomId)
  if (filter?.status === 'blocked') return []
  const avoided = filter?.status === 'ready' ? filter.shops : []
  // The list may hold dismissals of several people, and a "no" for one says nothing about another.
  const dismissed = dismissals.filter((dismissal) => dismissal.roomId === roomId)
  // The cut comes last, so products that were left out make room for later ones: of 20 with 3 left
  // out, 10 are still returned.
  return filterDislikedProducts(products, dislikes)
    .filter((product) => !matchesShopsToAvoid(product, avoided))
    .filter((product) => !dismissed.some((dismissal) => isSimilarToDismissed(product, dismissal)))
    .slice(0, MOST_RECOMMENDED)
}
