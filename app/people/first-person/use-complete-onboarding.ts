import { useQueryClient } from '@tanstack/react-query'
import { updateChristmasSettings } from '~/app/planning/households/christmas-settings'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'

/** Notes that a household has its first person. Nothing depends on it, so nobody hears when that fails. */
export function useCompleteOnboarding() {
  const queryClient = useQueryClient()
  const { queryKey } = planningSpaceQuery
  return async () => {
    const space = queryClient.getQueryData(queryKey)
    if (!space?.christmasSettings || space.christmasSettings.onboarding_completed) return
    try {
      const { updated_at } = space.christmasSettings
      const done = { onboarding_completed: true }
      const christmasSettings = await updateChristmasSettings(space.household.id, done, updated_at)
      queryClient.setQueryData(queryKey, { ...space, christmasSettings })
    } catch {
      await queryClient.invalidateQueries({ queryKey })
    }
  }
}
