/*
 * Puts the state of the owner's live alerts into a title and a sentence. The server works out the
 * status; here it picks one of five texts, unless push isn't set up.
 */
import { formatDateTime } from '~/app/core/calendar/format-date'
import { isValidDate } from '~/app/core/calendar/local-date'

/** Where the alerts stand that tell an owner when somebody starts using the service. */
export interface OwnerLiveAlertStatus {
  /**
   * While the owner hasn't decided, time alone moves trial on to awaiting_confirmation; enabled
   * and disabled are their own decisions.
   */
  status: 'awaiting_registration' | 'trial' | 'awaiting_confirmation' | 'enabled' | 'disabled'
  /** Whether the server can send any. */
  pushConfigured: boolean
  deviceRegistered: boolean
  /**
   * Both times are null for an owner who has no row in live_alerts yet.
   */
  trialStartedAt: string | null
  trialExpiresAt: string | null
}

export function describeLiveAlertStatus({ status, pushConfigured, trialExpiresAt }: OwnerLiveAlertStatus) {
  // Goes before the status, since even a running trial can't send anything without the credential.
  if (!pushConfigured) {
    return {
      title: 'Firebase server setup still required',
      text: 'The seven-day clock has not started. Live alerts cannot register until the server-side Firebase credential is configured.',
    }
  }
  // The five texts are built on each call and one is picked, so the trial's date is formatted even
  // when it is null.
  return {
    awaiting_registration: {
      title: 'Live alerts have not started',
      text: 'The seven-day trial starts only when you deliberately enable it on an Android phone and that phone registers successfully.',
    },
    trial: {
      title: 'Seven-day live alert trial is active',
      text: `Live alerts stop automatically at ${formatOwnerDateTime(trialExpiresAt)} unless you later choose to keep them.`,
    },
    awaiting_confirmation: {
      title: 'Trial ended. Choose what happens next',
      text: 'Live alerts are off until you confirm whether you want to keep them.',
    },
    enabled: {
      title: 'Live alerts are on',
      text: 'You will receive one anonymous alert when activity changes from nobody live to somebody live.',
    },
    disabled: { title: 'Live alerts are off', text: 'No live push alerts are being sent to you.' },
  }[status]
}

export function formatOwnerDateTime(text: string | null) {
  const date = new Date(text ?? '')
  if (!isValidDate(date)) return 'Not set'
  return formatDateTime(date, {
    day: '2-digit',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  })
}
