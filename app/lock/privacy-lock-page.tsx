/*
 * Lays out the settings page for the device lock from what useLockSettings reports. Where the lock
 * is unavailable a card says so; otherwise the page moves from loading to either an error with a
 * retry button or the current status with its forms. The status decides the forms: without a PIN
 * only turning on is offered, with one the biometric, change and turn-off sections. A notice from
 * the hook is shown below them.
 */
import { Lock, RefreshCw, ShieldCheck, ShieldOff, Smartphone } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageNotice } from '~/app/ui/page/page-notice'
import { PageTitle } from '~/app/ui/page/page-title'
import { StateCard } from '~/app/ui/page/state-card'
import { BiometricUnlock, ChangePin, TurnOffLock, TurnOnLock } from './lock-settings'
import { useLockSettings } from './use-lock-settings'
import './privacy-lock-page.css'

export function PrivacyLockPage() {
  // What is not named here is gathered in `change` and spread into each form, so a value the forms
  // need must not be picked out by name without passing it on.
  const { isAvailable, status, loadError, isLoading, read, notice, ...change } = useLockSettings()
  // An error takes precedence over a known status: the forms disappear until a retry clears it, so
  // nobody changes settings on a reading that may be outdated. The loading line is for the first
  // read only; with a status present, a later read leaves the forms in place, and after an error
  // the retry button shows the progress.
  return (
    <>
      <PageBar back={<BackLink to="/settings">Account</BackLink>} />
      <PageTitle
        eyebrow={
          <>
            <Lock className="mr-1.5 inline size-3.5 align-[-2px]" />
            Privacy
          </>
        }
        title="PIN & biometric lock"
      />
      {!isAvailable && (
        <StateCard icon={<Smartphone />} title="Extra device lock is currently Android-only">
          <p>
            Tovera does not store or simulate a browser, PWA or iOS PIN. Your normal account sign-in still
            protects authenticated planning data on those versions. Open the installed Android app to manage
            this extra local privacy checkpoint.
          </p>
        </StateCard>
      )}
      {isLoading && !status && !loadError && <Loading label="Checking Android privacy lock…" />}
      {loadError && (
        <section className="grid justify-items-start gap-3">
          <FieldError>{loadError}</FieldError>
          <Button variant="outline" onClick={read} busy={isLoading && 'Checking…'}>
            <RefreshCw />
            Retry
          </Button>
        </section>
      )}
      {status && !loadError && (
        <>
          <StateCard
            icon={status.pinEnabled ? <ShieldCheck /> : <ShieldOff />}
            isOn={status.pinEnabled}
            title={`Privacy lock is ${status.pinEnabled ? 'on' : 'off'}`}
          >
            <p>
              This is an extra local checkpoint for the installed Android app. It does not replace your Tovera
              account sign-in or encrypt cloud data.
            </p>
          </StateCard>
          {status.pinEnabled ? (
            <>
              <BiometricUnlock status={status} {...change} />
              <ChangePin {...change} />
              <TurnOffLock {...change} />
            </>
          ) : (
            <TurnOnLock {...change} />
          )}
        </>
      )}
      <PageNotice>{notice && <p role="status">{notice}</p>}</PageNotice>
      <p className="lock-note">
        <Smartphone />
        Your existing PIN will still work. After you unlock, older PIN security is updated automatically. Gift
        reminders keep recipient and gift details out of lock-screen previews.
      </p>
    </>
  )
}
