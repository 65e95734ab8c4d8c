/*
 * Holds the four forms that turn the lock on, switch biometric unlock, replace the PIN and turn
 * the lock off. Each keeps its typed PINs in its own usePins state and hands `change` a
 * description of the work: the first problem found in the input, the call to send, and the texts
 * for success, refusal and failure. The checks here concern only length and matching; whether a
 * current PIN is right is left to the call.
 */
import { FingerprintPattern } from 'lucide-react'
import { useState } from 'react'
import type { PrivacyLockStatus } from '~/app/core/native/app-security'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { Section } from '~/app/ui/page/section'
import { isValidNewPin, isValidPin } from './pin'
import { PinField } from './pin-field'
import { clearPrivacyLock, setBiometricUnlock, setPrivacyPin } from './privacy-lock'
import type { ChangesLock } from './use-lock-settings'

const wrongPin = "That current PIN didn't match. Please try again."

/**
 * Shown while there is no PIN, so no current one is asked for. The typed PINs are not emptied
 * here: they go with the component when the page switches to the other sections.
 */
export function TurnOnLock({ isBusy, change }: ChangesLock) {
  const { field, pins } = usePins(isBusy)
  // Used for refusal and failure alike, since there is no current PIN that could be wrong.
  const failed = 'The PIN could not be saved on this Android device.'
  // The checks are chained with ||, so only the first problem is reported: the length of the new
  // PIN comes before the comparison with its repetition.
  const turnOn = () =>
    change({
      problem:
        (!isValidNewPin(pins.next) && refuse('next', 'Choose a 6–8 digit PIN.')) ||
        (pins.next !== pins.again && refuse('again', "Those PINs don't match.")),
      send: () => setPrivacyPin(pins.next),
      done: 'Privacy lock is on. This app will lock again after it is sent to the background.',
      refused: failed,
      failed,
    })
  return (
    <Section title="Turn on privacy lock">
      <p className="lock-detail">Choose a new 6–8 digit PIN. It stays on this Android device.</p>
      <Form className="lock-form" onSubmit={turnOn}>
        <div className="lock-pair">
          <PinField label="New PIN" {...field('next')} />
          <PinField label="Confirm PIN" {...field('again')} />
        </div>
        <FormProblem />
        <Button type="submit" busy={isBusy && 'Saving…'}>
          Turn on privacy lock
        </Button>
      </Form>
    </Section>
  )
}

/**
 * Turning it on takes the current PIN, turning it off does not, so the field and its check exist
 * only while it is off.
 */
export function BiometricUnlock({ status, isBusy, change }: ChangesLock & { status: PrivacyLockStatus }) {
  const { field, pins, empty } = usePins(isBusy)
  const { biometricAvailable: isAvailable, biometricEnabled: isOn } = status
  // The direction follows the status this was rendered with: if biometric unlock is on, a submit
  // turns it off.
  const toggle = async () => {
    const refusal = await change({
      problem:
        !isOn &&
        !isValidPin(pins.current) &&
        refuse('current', 'Enter your current PIN before turning on biometric unlock.'),
      send: () => (isOn ? setBiometricUnlock(false) : setBiometricUnlock(true, pins.current)),
      done: `Biometric unlock is ${isOn ? 'off' : 'on'}. Your PIN remains the fallback.`,
      refused: wrongPin,
      failed: 'Biometric unlock could not be changed on this Android device.',
    })
    // A refusal keeps what was typed so it can be corrected; after success the PIN is removed from
    // the state, because this section stays on the page.
    if (!refusal) empty()
    // Handed back as the result of the submit; unlike the lock screen, these forms pass no
    // `problem` of their own.
    return refusal
  }
  return (
    <Section title="Biometric unlock">
      <p className="lock-detail">{describeBiometric(status)}</p>
      {isAvailable && (
        <Form className="lock-form" onSubmit={toggle}>
          {!isOn && <PinField label="Current PIN" {...field('current')} />}
          <FormProblem />
          <Button type="submit" variant="outline" className="justify-self-start" disabled={isBusy}>
            <FingerprintPattern />
            Turn {isOn ? 'off' : 'on'} biometric unlock
          </Button>
        </Form>
      )}
    </Section>
  )
}

function describeBiometric({ biometricAvailable, biometricEnabled }: PrivacyLockStatus) {
  // Availability is tested first: an enabled setting on a phone that can't use it is still
  // described as unavailable.
  if (!biometricAvailable)
    return 'Strong biometric unlock is not available on this phone. Your PIN still works.'
  return biometricEnabled
    ? 'Strong biometric unlock is enabled. Your PIN remains available as fallback.'
    : 'Strong biometric unlock is available on this phone. Confirm your current PIN to enable it.'
}

export function ChangePin({ isBusy, change }: ChangesLock) {
  const { field, pins, empty } = usePins(isBusy)
  // Checks run from top to bottom of the form. The two length rules differ: 12345 passes as a
  // current PIN, which takes 4 to 8 digits, but is refused as a new one, which needs 6 to 8.
  const changePin = async () => {
    const refusal = await change({
      problem:
        (!isValidPin(pins.current) && refuse('current', 'Enter your current PIN.')) ||
        (!isValidNewPin(pins.next) && refuse('next', 'Choose a new 6–8 digit PIN.')) ||
        (pins.next !== pins.again && refuse('again', "The new PINs don't match.")),
      // The current PIN goes along as the second argument; turning the lock on sends the new PIN
      // alone.
      send: () => setPrivacyPin(pins.next, pins.current),
      done: 'Your privacy-lock PIN was changed.',
      refused: wrongPin,
      failed: 'The PIN could not be changed on this Android device.',
    })
    // The section stays after a change, so all three fields are emptied; otherwise the old and the
    // new PIN would remain in them.
    if (!refusal) empty()
    return refusal
  }
  return (
    <Section title="Change PIN">
      <p className="lock-detail">
        Confirm your current PIN before replacing it. Older 4–5 digit PINs remain valid for verification; new
        PINs must use 6–8 digits.
      </p>
      <Form className="lock-form" onSubmit={changePin}>
        <PinField label="Current PIN" {...field('current')} />
        <div className="lock-pair">
          <PinField label="New PIN" {...field('next')} />
          <PinField label="Confirm new PIN" {...field('again')} />
        </div>
        <FormProblem />
        <Button type="submit" variant="outline" busy={isBusy && 'Checking…'}>
          Change PIN
        </Button>
      </Form>
    </Section>
  )
}

export function TurnOffLock({ isBusy, change }: ChangesLock) {
  const { field, pins } = usePins(isBusy)
  // Only the length is checked before sending, by the rule for existing PINs, so a four-digit one
  // can still turn the lock off.
  const turnOff = () =>
    change({
      problem: !isValidPin(pins.current) && refuse('current', 'Enter your current PIN.'),
      send: () => clearPrivacyLock(pins.current),
      done: 'The extra Android privacy lock is off.',
      refused: wrongPin,
      failed: 'The privacy lock could not be turned off on this Android device.',
    })
  return (
    <Section title="Turn off privacy lock" className="lock-off">
      <p className="lock-detail">
        Enter your current PIN before removing the local PIN and biometric setting from this Android app.
      </p>
      <Form className="lock-form" onSubmit={turnOff}>
        <PinField label="Current PIN" {...field('current')} />
        <FormProblem />
        <Button type="submit" variant="destructive" busy={isBusy && 'Checking…'}>
          Turn off privacy lock
        </Button>
      </Form>
    </Section>
  )
}

/**
 * The keys are also the field names that refusals refer to, so 'next' in a check and in the form
 * must be the same word. The object is reused for emptying and must not be changed in place.
 */
const noPins = { current: '', next: '', again: '' }

/**
 * Each form calls this for itself, so a PIN typed in one section does not appear in another. A
 * form uses only the fields it needs; the rest stay empty.
 */
function usePins(disabled: boolean) {
  const [pins, setPins] = useState(noPins)
  const field = (name: keyof typeof noPins) => ({
    name,
    value: pins[name],
    // Builds on the latest state instead of the rendered one, so two changes in quick succession
    // don't undo each other.
    onChange: (pin: string) => setPins((typed) => ({ ...typed, [name]: pin })),
    disabled,
  })
  return { pins, field, empty: () => setPins(noPins) }
}
