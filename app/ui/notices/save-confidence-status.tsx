/*
 * Shows how a save stands, as a banner with a title and an icon, or nothing without a state. The
 * state is looked up in `states`, which also decides which states there are. A failed save is told
 * as an alert and can offer a button, the others as a status.
 */
import { Check, CircleAlert, CloudUpload } from 'lucide-react'
import { Button } from '../button'

/**
 * Taken from the keys of `states`, so an entry added there is accepted as a state at once.
 */
type SaveConfidenceState = keyof typeof states

interface SaveConfidenceStatusProps {
  state?: SaveConfidenceState | null
  detail?: string
  /** In a form, which is sent once more. */
  canRetry?: boolean
}

/** Whether what was entered is safe, in a banner that is read out when it changes. */
export function SaveConfidenceStatus({ state, detail, canRetry }: SaveConfidenceStatusProps) {
  if (!state) return null
  const { title, Icon } = states[state]
  const failed = state === 'failed'
  return (
    <div
      className="banner"
      role={failed ? 'alert' : 'status'}
      aria-live="polite"
      data-failed={failed || undefined}
    >
      <Icon />
      <div>
        <p className="banner-title">{title}</p>
        {detail && <p className="banner-detail">{detail}</p>}
        {failed && canRetry && (
          <Button variant="outline" size="sm" className="mt-2">
            Try again
          </Button>
        )}
      </div>
    </div>
  )
}

const states = {
  saved: { title: 'Saved', Icon: Check },
  device: { title: 'Saved on this device', Icon: Check },
  syncing: { title: 'Syncing…', Icon: CloudUpload },
  offline: { title: 'Will sync when you’re online', Icon: CloudUpload },
  failed: { title: 'Changes not saved', Icon: CircleAlert },
}
