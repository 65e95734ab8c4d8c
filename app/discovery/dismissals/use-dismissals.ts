/*
 * Holds one person's dismissals in local state, which the loaded list, a new "no" and an undo all
 * change. A "no" enters under a local id and is swapped for the stored one once it is saved.
 * Changes are made by functions of the current list, because loading, saving and undoing can
 * finish in any order.
 */
import { skipToken, useQuery } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'
import type { Room } from '~/app/planning/records'
import { toast } from '~/app/ui/notices/toast'
import { useStateFor } from '../gift-finder/use-state-for'
import type { RecommendationProduct } from '../products/recommendation-product'
import {
  deleteRecommendationDismissal,
  loadRecommendationDismissals,
  localRecommendationDismissal,
  type RecommendationDismissal,
  saveRecommendationDismissal,
} from './recommendation-dismissals'

const none: RecommendationDismissal[] = []
const READ_AGAIN_AFTER = 10_000

/** What is not for this person, the newest first. A "no" counts at once and can be taken back. */
export function useDismissals(householdId: string | undefined, person: Room | null) {
  const roomId = person?.id
  const [dismissals, change] = useStateFor(`${householdId} ${roomId}`, none)
  const leaveOut = (id: string) => change((now) => now.filter((dismissal) => dismissal.id !== id))
  const add = useEffectEvent((loaded: RecommendationDismissal[]) =>
    // Those made while the list was on its way stay.
    change((now) => [...now.filter(({ id }) => !loaded.some((known) => known.id === id)), ...loaded]),
  )

  // The loaded list never goes stale by age, since later changes are made in the local state. With
  // no cache time it is dropped once unused, so a later visit reads it afresh. Without retries the
  // first failure shows at once.
  const { data: loaded, errorUpdateCount } = useQuery({
    // The shops to avoid are read along with them.
    queryKey: ['recommendation-dismissals', householdId, roomId, person?.shops_to_avoid],
    queryFn: householdId && roomId ? () => loadRecommendationDismissals(householdId, roomId) : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    retry: false,
    // After a failure it is read again every ten seconds; `false` in the other states means no
    // polling.
    refetchInterval: ({ state }) => state.status === 'error' && READ_AGAIN_AFTER,
  })
  // `add` is an effect event and stays out of the dependencies, so the merge runs for a new result
  // and not on each render.
  useEffect(() => {
    if (loaded) add(loaded)
  }, [loaded])

  function markNotApplicable(product: RecommendationProduct) {
    if (!householdId || !person) return
    const local = localRecommendationDismissal(person.id, product)
    change((now) => [local, ...now])
    // Both outcomes are handled here, so the promise gives the stored dismissal or null and `undo`
    // can await it without catching. After a failure the local entry stays in the list, which
    // keeps the product hidden for now.
    const saving = saveRecommendationDismissal(householdId, person.id, product).then(
      (stored) => {
        // If it was undone in the meantime, no entry has the local id any more and the swap
        // changes nothing.
        change((now) => now.map((dismissal) => (dismissal.id === local.id ? stored : dismissal)))
        return stored
      },
      (error) => {
        console.warn('A dismissal was not saved:', error)
        toast.warning('Hidden for this session', {
          description: `We couldn't save ${person.name}'s preference, so it may appear again next time.`,
        })
        return null
      },
    )
    toast.success(`Not applicable for ${person.name}`, {
      description: `We'll avoid this and very similar recommendations for ${person.name} only.`,
      action: { label: 'Undo', onClick: () => void undo(local, saving) },
    })
  }

  // The product comes back at once, but the delete has to wait for the save, as only then is the
  // row's id known. Null means that nothing was stored, so nothing needs deleting.
  async function undo(local: RecommendationDismissal, saving: Promise<RecommendationDismissal | null>) {
    leaveOut(local.id)
    const stored = await saving
    if (!stored) return
    // By now the entry may be listed under its stored id, through the swap or through a load that
    // already found the row.
    leaveOut(stored.id)
    try {
      await deleteRecommendationDismissal(stored.id)
    } catch (error) {
      console.warn('A dismissal was not deleted:', error)
      toast.error("Couldn't fully undo that preference", {
        description: 'The gift is back for now, but the saved preference may still apply next time.',
      })
    }
  }

  /** Until they can be read, nothing is recommended. */
  const areMissing = !loaded && errorUpdateCount > 0
  // The query's status falls back to pending during each new try, while its count of errors stays.
  // `areMissing` therefore holds steady between tries and ends when data arrives.
  return { dismissals, areMissing, markNotApplicable }
}
