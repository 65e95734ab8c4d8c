import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'
import type { NewsletterStatus } from './newsletter'

/** People came for something else: the invitation waits until they have looked around. */
export const NEWSLETTER_INVITATION_DELAY_MS = 45_000
const NEWSLETTER_INVITATION_SNOOZE_MS = 14 * 86_400_000

const seenKey = 'tov:newsletter-invitation-seen'
const snoozeKey = 'tov:newsletter-invitation-snoozed-until'

interface Moment {
  authLoading: boolean
  subscriptionStatus: NewsletterStatus
  shownThisSession: boolean
  snoozedUntil: number | null
  now?: number
}

export function shouldShowNewsletterInvitation({
  authLoading,
  subscriptionStatus,
  shownThisSession,
  snoozedUntil,
  now = Date.now(),
}: Moment) {
  if (authLoading || shownThisSession) return false
  return subscriptionStatus === 'none' && !(Number.isFinite(snoozedUntil) && Number(snoozedUntil) > now)
}

/** What this device remembers of earlier invitations. */
export const earlierInvitations = () => ({
  shownThisSession: tabStorage.read(seenKey) === '1',
  snoozedUntil: Number(deviceStorage.read(snoozeKey)) || null,
})

/** Whether it is noted: what can't be would come back at every turn. */
export const noteInvitationSeen = () => tabStorage.write(seenKey, '1')

export const snoozeInvitation = () =>
  deviceStorage.write(snoozeKey, `${Date.now() + NEWSLETTER_INVITATION_SNOOZE_MS}`)
