import type { QueryClient } from '@tanstack/react-query'
import { signIns } from '~/app/core/backend/sign-in'
import { clearLocalSessionData } from './clear-local-session-data'

/** Ends the sign-in on this device, also without a network, and leaves nothing of it behind. */
export async function signOut(about: { userId?: string; queryClient: QueryClient }) {
  await clearLocalSessionData(about)
  await signIns.signOut()
  location.replace('/login')
}
