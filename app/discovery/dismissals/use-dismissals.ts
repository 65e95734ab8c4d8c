import { useEffect, useEffectEvent } from 'react'
import { toast } from 'sonner'
import type { Room } from '~/app/planning/records'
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

/** What is not for this person, the newest first. A "no" counts at once and can be taken back. */
export function useDismissals(householdId: string | undefined, person: Room | null) {
  const roomId = person?.id
  const [dismissals, change] = useStateFor(`${householdId} ${roomId}`, none)
  const leaveOut = (id: string) => change((now) => now.filter((dismissal) => dismissal.id !== id))
  const add = useEffectEvent((loaded: RecommendationDismissal[]) =>
    // Those made while the list was on its way stay.
    change((now) => [...now.filter(({ id }) => !loaded.some((known) => known.id === id)), ...loaded]),
  )

  const avoided = person?.shops_to_avoid
  // biome-ignore lint/correctness/useExhaustiveDependencies: The shops to avoid are read along with them.
  useEffect(() => {
    if (!householdId || !roomId) return
    let isWanted = true
    loadRecommendationDismissals(householdId, roomId)
      .catch((error) => {
        console.warn('What is not for this person could not be read:', error)
        return none
      })
      .then((loaded) => isWanted && add(loaded))
    return () => {
      isWanted = false
    }
  }, [householdId, roomId, avoided])

  function markNotApplicable(product: RecommendationProduct) {
    if (!householdId || !person) return
    const local = localRecommendationDismissal(person.id, product)
    change((now) => [local, ...now])
    const saving = saveRecommendationDismissal(householdId, person.id, product).then(
      (stored) => {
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

  async function undo(local: RecommendationDismissal, saving: Promise<RecommendationDismissal | null>) {
    leaveOut(local.id)
    const stored = await saving
    if (!stored) return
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

  return { dismissals, markNotApplicable }
}
