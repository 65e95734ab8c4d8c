/*
 * Asks for the PIN, or a biometric check where it is enabled and available, and calls onUnlock
 * once one of them succeeds. A third way signs out so that another account can be picked. The
 * three ways run through one helper that marks the screen busy, clears the old problem and turns a
 * failure into a message. The typed PIN lives only in this component's state and is emptied when
 * the page is hidden.
 */
import { useQueryClient } from '@tanstack/react-query'
import { FingerprintPattern, LogOut } from 'lucide-react'
import { useEffect, useState } from 'react'
import type { PrivacyLockStatus } from '~/app/core/native/app-security'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, type Refusal, refuse } from '~/app/ui/fields/form'
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from '~/app/ui/overlays/alert-dialog'
import { signOutToChooseAccount } from './choose-account'
import { isValidPin } from './pin'
import { PinField } from './pin-field'
import { authenticateWithBiometric, formatPinRetryMessage, verifyPrivacyPin } from './privacy-lock'
import { WrappedScreen } from './wrapped-screen'

interface LockScreenProps {
  status: PrivacyLockStatus
  onUnlock: () => void
}

export function LockScreen({ status, onUnlock }: LockScreenProps) {
  const queryClient = useQueryClient()
  const [pin, setPin] = useState('')
  const [problem, setProblem] = useState<Refusal | null>(null)
  // Names the attempt that is running: any value disables the ways to start another, and the
  // particular one decides which button shows progress.
  const [busy, setBusy] = useState<'pin' | 'biometric' | 'sign-out' | null>(null)
  // Whether the sign-out question is open. While an attempt runs, the dialog's own requests to
  // open or close are ignored.
  const [confirms, setConfirms] = useState(false)

  // Going to the background drops a half-typed PIN and its message, so coming back starts with an
  // empty field.
  useEffect(() => {
    const forget = () => {
      if (document.visibilityState !== 'hidden') return
      setPin('')
      setProblem(null)
    }
    document.addEventListener('visibilitychange', forget)
    return () => document.removeEventListener('visibilitychange', forget)
  }, [])

  /** The work answers what went wrong, or nothing. */
  async function attempt(kind: typeof busy, work: () => Promise<string | undefined>, whenFailed: string) {
    setBusy(kind)
    setProblem(null)
    // Three outcomes meet here: a returned text is a refusal, undefined means success, and a
    // rejection is replaced by the general message for this attempt.
    const reason = await work().catch(() => whenFailed)
    // A PIN problem is attached to the PIN field; the others belong to no field and are given
    // null.
    setProblem(reason ? refuse(kind === 'pin' ? 'pin' : null, reason) : null)
    setBusy(null)
  }

  function unlockWithPin() {
    // A submit is ignored while another attempt runs, a biometric one included.
    if (busy) return
    // Checked before any attempt starts, so input of the wrong length never reaches the
    // verification.
    if (!isValidPin(pin)) return setProblem(refuse('pin', 'Enter your PIN.'))
    void attempt(
      'pin',
      async () => {
        // Waiting time is looked at only when the PIN was not verified: above zero the message
        // tells about the wait, otherwise it says that the PIN didn't match.
        const { verified, retryAfterMs } = await verifyPrivacyPin(pin)
        if (verified) onUnlock()
        else if (retryAfterMs > 0) return formatPinRetryMessage(retryAfterMs)
        else return "That PIN didn't match. Please try again."
      },
      'The privacy lock could not be checked. Please try again.',
    )
  }

  const unlockWithBiometric = () =>
    attempt(
      'biometric',
      async () => {
        // Cancelling, in upper or lower case, is the user's own choice and shows no message;
        // neither does a failure without a reason.
        const { authenticated, reason } = await authenticateWithBiometric()
        if (authenticated) onUnlock()
        else if (reason && reason.toLowerCase() !== 'cancelled')
          return "Biometric unlock wasn't completed. You can use your PIN instead."
      },
      'Biometric unlock is unavailable. Use your PIN instead.',
    )

  // On success the work never settles, so `busy` stays 'sign-out' and the buttons stay disabled
  // until the page is gone.
  const leave = () =>
    attempt(
      'sign-out',
      async () => {
        // The dialog closes on failure because the message appears in the form behind it. The
        // error is thrown again so that attempt can show it.
        await signOutToChooseAccount(queryClient).catch((error) => {
          setConfirms(false)
          throw error
        })
        // The browser is leaving this page.
        return new Promise<never>(() => {})
      },
      "Another account can't be selected right now. Check your connection and try again.",
    )

  return (
    <WrappedScreen role="dialog" title="Unlock Tovera" detail="Keep surprise gifts private on this phone.">
      {status.biometricEnabled && status.biometricAvailable && (
        <Button variant="outline" disabled={busy !== null} onClick={unlockWithBiometric}>
          <FingerprintPattern />
          Unlock with biometric
        </Button>
      )}
      <Form problem={problem} onSubmit={unlockWithPin}>
        <PinField label="PIN" name="pin" value={pin} onChange={setPin} autoFocus />
        <FormProblem />
        <Button type="submit" disabled={busy !== null || pin.length < 4} busy={busy === 'pin' && 'Checking…'}>
          Unlock with PIN
        </Button>
      </Form>
      <hr />
      <Button variant="ghost" disabled={busy !== null} onClick={() => setConfirms(true)}>
        <LogOut />
        Use a different account
      </Button>
      <AlertDialog open={confirms} onOpenChange={(open) => busy || setConfirms(open)}>
        <AlertDialogContent>
          <AlertDialogHeader>
            <AlertDialogTitle>Sign out of Tovera?</AlertDialogTitle>
            <AlertDialogDescription>
              You’ll return to the sign-in screen and can choose a different account. Your saved lists will
              remain safely stored.
            </AlertDialogDescription>
          </AlertDialogHeader>
          <AlertDialogFooter>
            <AlertDialogCancel disabled={busy !== null}>Cancel</AlertDialogCancel>
            <Button onClick={leave} busy={busy === 'sign-out' && 'Signing out…'}>
              Sign out
            </Button>
          </AlertDialogFooter>
        </AlertDialogContent>
      </AlertDialog>
    </WrappedScreen>
  )
}
