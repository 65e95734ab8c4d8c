import { queryClient } from '~/app/core/backend/query-client'
import type { Saved } from '../saving/after-saving'
import { refreshPriceWatch } from './price-watch-queries'

/** Brings the price watch of a gift in line with it, after it was bought or came to link elsewhere. */
export async function followSavedGift(saved: Saved) {
  if (saved.what !== 'offer') return
  const { itemId } = saved
  try {
    const { reconcileAutomaticPriceWatch } = await import('./price-watches.functions')
    const { ok, error } = await reconcileAutomaticPriceWatch({ data: { itemId } })
    if (!ok) throw new Error(error)
  } catch (error) {
    console.warn('[price-watch] automatic reconciliation failed', error)
  }
  await refreshPriceWatch(queryClient(), itemId)
}
