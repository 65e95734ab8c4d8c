/*
 * Shows the owner's live alert status and turns each button press into a server call whose answer
 * becomes the new cached status. Starting a trial and choosing whether to keep alerts both go
 * through one wrapper, which clears the last failure, stores the answer and, on an error, shows
 * advice and reads the status again. A trial needs a push token from the phone before the server
 * is asked, and the notice for its end is scheduled afterwards in the background. Facts and
 * buttons are drawn from the cached status, so nothing looks changed before the server has
 * answered.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { CircleCheck, Clock, RefreshCw, Shield } from 'lucide-react'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { isAndroidNative } from '~/app/core/native/app-shell'
import { registerPushDevice } from '~/app/core/native/push-notifications'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import { useOnce } from '~/app/ui/use-once'
import { describeLiveAlertStatus, formatOwnerDateTime, type OwnerLiveAlertStatus } from './live-alert-status'
import {
  confirmOwnerLiveAlertTrialReminder,
  getOwnerLiveAlertStatus,
  setOwnerLiveAlertsKept,
  startOwnerLiveAlertTrial,
} from './live-alerts.functions'
import { scheduleLiveAlertTrialEndNotice } from './trial-end-notice'
import './owner-live-alert-panel.css'

/**
 * The query, the write after a change and the invalidation after a failure must share this key, or
 * the panel would go on showing the old status.
 */
const statusKey = ['owner-live-alerts']

/** Alerts on the owner's phone when somebody starts using the service. Nobody else sees any of it. */
export function OwnerLiveAlertPanel() {
  const queryClient = useQueryClient()
  // Without retries a failed load is reported at once, and the refresh button is the way to try
  // again.
  const alerts = useQuery({ queryKey: statusKey, queryFn: () => getOwnerLiveAlertStatus(), retry: false })
  const [isBusy, once] = useOnce()
  const [failure, setFailure] = useState('')

  // The work must answer with the whole new status, because it replaces the query's data without
  // another request.
  const change = (work: () => Promise<OwnerLiveAlertStatus>, failed: string) =>
    once(async () => {
      setFailure('')
      try {
        queryClient.setQueryData(statusKey, await work())
      } catch (error) {
        setFailure(describeRecoveryAction(error, failed, { mayHaveSaved: true }))
        // It may have been saved all the same.
        void queryClient.invalidateQueries({ queryKey: statusKey })
      }
    })
  const start = () => change(startTrial, "Couldn't start live alerts. Please try again.")
  const keep = (keep: boolean) =>
    change(() => setOwnerLiveAlertsKept({ data: { keep } }), "Couldn't update live alerts. Please try again.")
  // A failed refresh keeps the earlier data, so the status and this message can show together. A
  // failure from a change takes its place while there is one.
  const loadError =
    alerts.error && describeRecoveryAction(alerts.error, "Couldn't load live alert status. Please try again.")

  return (
    <Section
      title="Owner live app alert"
      controls={<Badge variant="outline">Private owner control</Badge>}
      className="live-alerts"
    >
      <p>
        Anonymous only. It never tells you who is using the app, what they are viewing, or what they are
        doing. Android notification permission is requested only when you choose to start this feature.
      </p>
      {alerts.isPending && <Skeleton className="h-32" />}
      {alerts.data && <Status status={alerts.data} isBusy={isBusy} onStart={start} onKeep={keep} />}
      {(failure || loadError) && <FieldError>{failure || loadError}</FieldError>}
      <Button
        variant="ghost"
        size="sm"
        className="-ml-3"
        disabled={alerts.isFetching}
        onClick={() => alerts.refetch()}
      >
        <RefreshCw />
        Refresh live alert status
      </Button>
    </Section>
  )
}

async function startTrial() {
  // The token comes first: without one the throw leaves before the server is called, so no trial
  // days are used up.
  const token = await registerPushDevice()
  if (!token) {
    throw refused(
      'Android notification permission was not granted or this phone could not register. No live-alert trial has started.',
    )
  }
  const status = await startOwnerLiveAlertTrial({ data: { token } })
  // Not awaited, so the new status appears without waiting for the phone to schedule its notice.
  void remindOfEnd(status)
  return status
}

async function remindOfEnd({ trialExpiresAt }: OwnerLiveAlertStatus) {
  // A missing end becomes an invalid date. Its time is NaN, which is not later than now, so the
  // answer is false and nothing is scheduled.
  const willRemind = await scheduleLiveAlertTrialEndNotice(new Date(trialExpiresAt ?? ''))
  // The server hears of the notice only once the phone has accepted it. A failure to tell it is
  // dropped, since the notice stays scheduled.
  if (willRemind) await confirmOwnerLiveAlertTrialReminder().catch(() => {})
}

interface StatusProps {
  status: OwnerLiveAlertStatus
  isBusy: boolean
  onStart: () => void
  onKeep: (keep: boolean) => void
}

const icons = { trial: Clock, enabled: CircleCheck }

function Status({ status: alerts, ...actions }: StatusProps) {
  const { status, pushConfigured, deviceRegistered, trialStartedAt, trialExpiresAt } = alerts
  const { title, text } = describeLiveAlertStatus(alerts)
  const Icon = status === 'trial' || status === 'enabled' ? icons[status] : Shield
  // Falsy facts are left out of the list, so the trial lines appear only when their times exist.
  // The first two are text either way and stay.
  const facts = {
    'Server push: ': pushConfigured ? 'configured' : 'not configured',
    'Owner device: ': deviceRegistered ? 'registered' : 'not registered',
    'Trial started: ': trialStartedAt && formatOwnerDateTime(trialStartedAt),
    'Trial ends: ': trialExpiresAt && formatOwnerDateTime(trialExpiresAt),
  }
  // React would write false as the text "false", and a selector for the bare attribute would still
  // match. Undefined leaves the attribute out.
  return (
    <div className="live-alert-status" data-on={(pushConfigured && status === 'enabled') || undefined}>
      <Icon />
      <div>
        <h3 className="font-display text-tile">{title}</h3>
        <p>{text}</p>
      </div>
      <ul>
        {Object.entries(facts).map(
          ([words, fact]) =>
            fact && (
              <li key={words}>
                <span>{words}</span>
                {fact}
              </li>
            ),
        )}
      </ul>
      <Actions status={alerts} {...actions} />
    </div>
  )
}

function Actions({ status: alerts, isBusy, onStart, onKeep }: StatusProps) {
  const { status, pushConfigured, deviceRegistered } = alerts
  // A running change disables whichever button is drawn; isOpen adds the condition of that one
  // action.
  const button = (words: string, act: () => void, isOpen = true, variant?: 'outline') => (
    <Button variant={variant} disabled={isBusy || !isOpen} onClick={act}>
      {words}
    </Button>
  )
  if (status === 'awaiting_registration') {
    if (isAndroidNative()) return button('Start 7-day live-alert trial', onStart, pushConfigured)
    return (
      pushConfigured && (
        <p>
          Open Smart notifications in the installed Android app to start the trial. The web browser will not
          request Android notification permission.
        </p>
      )
    )
  }
  if (status === 'enabled') return button('Turn off live alerts', () => onKeep(false), true, 'outline')
  // Turning alerts off needs no push service or phone, but turning them back on needs both.
  if (status === 'disabled')
    return button('Turn live alerts back on', () => onKeep(true), pushConfigured && deviceRegistered)
  // During a trial this is false, so no button is drawn until there is something to choose.
  return (
    status === 'awaiting_confirmation' && (
      <>
        {button('Keep live alerts', () => onKeep(true))}
        {button('Leave off', () => onKeep(false), true, 'outline')}
      </>
    )
  )
}
