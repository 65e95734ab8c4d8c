import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'
import { BOT_CHECK_ACTIONS } from './bot-check/actions'
import { getBotCheckToken } from './bot-check/bot-check'

interface GuestSessionResult {
  user: User | null
  anonymousUnavailable: boolean
  error: Error | null
}

/** The user of the sign-in that this device holds, or else a new guest. */
export async function ensureGuestSession(): Promise<GuestSessionResult> {
  const kept = await attempt(keptUser, 'Could not read the existing auth session')
  if (kept.user) return kept
  // A guest would take the place of a sign-in that could not be read.
  const started = kept.error ? kept : await attempt(startGuest, 'Anonymous sign-in failed')
  if (started.user) return started
  // Another tab may have signed in meanwhile.
  const confirmed = await attempt(keptUser, 'Could not confirm the guest auth session')
  if (confirmed.user) return confirmed
  const error = started.error ?? confirmed.error
  return { ...confirmed, error: error ?? new Error('Could not establish an anonymous guest session') }
}

async function attempt(find: () => Promise<User | null>, otherwise: string): Promise<GuestSessionResult> {
  try {
    const user = await find()
    return { user, anonymousUnavailable: !user, error: null }
  } catch (error) {
    return {
      user: null,
      anonymousUnavailable: true,
      error: error instanceof Error ? error : new Error(otherwise),
    }
  }
}

const keptUser = async () => (await signIns.session())?.user ?? null

async function startGuest() {
  const captchaToken = await getBotCheckToken(BOT_CHECK_ACTIONS.anonymous)
  const user = await signIns.startGuest(captchaToken ? { captchaToken } : undefined)
  if (!user) throw new Error('Anonymous sign-in returned no user')
  return user
}
