import type { QueryClient } from '@tanstack/react-query'
import { clearAnalyticsStorage } from '~/app/core/telemetry/clear-analytics-storage'

type CleanUp = (about: { userId?: string }) => unknown

/** Has something cleared from this device before each sign-out, in the order of these calls. */
export const clearOnSignOut = (cleanUp: CleanUp) => void cleanUps.add(cleanUp)

/** Clears what the signed-in user leaves on this device. Signing out comes after it. */
export async function clearLocalSessionData(about: { userId?: string; queryClient?: QueryClient } = {}) {
  const { userId, queryClient } = about
  const steps = [
    () => queryClient?.cancelQueries(),
    () => queryClient?.clear(),
    ...cleanUps,
    clearAnalyticsStorage,
  ]
  for (const step of steps) {
    try {
      await step({ userId })
    } catch {
      // Whatever can't be cleared must not keep anybody from signing out.
    }
  }
}

const cleanUps = new Set<CleanUp>()
