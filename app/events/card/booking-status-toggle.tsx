/*
 * Asks before switching an event between unbooked and booked, and shows nothing for an event that
 * can't be switched. It moves from resting to asking, then back to resting on success or on to
 * cancelled. A failure leaves the question open with the message below it.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { useOneChange } from '../changing/use-one-change'
import type { MyEventView } from '../records'
import { AskedInPlace } from './asked-in-place'
import { canToggleBooking, nameIdOf } from './event-status'
import type { MyEventChanges } from './my-event-card'

interface BookingStatusToggleProps {
  event: MyEventView
  onConfirm: MyEventChanges['onChangeBookingStatus']
}

/** Moves an event between To Book and Booked. */
export function BookingStatusToggle({ event, onConfirm }: BookingStatusToggleProps) {
  // Cancelled shows the same button as resting, but with autoFocus, so the focus returns to it
  // once the question is gone. A card that is merely drawn for the first time doesn't take the
  // focus.
  const [step, setStep] = useState<'resting' | 'asking' | 'cancelled'>('resting')
  const change = useOneChange(() => "Couldn't confirm the change. Refresh your events before trying again.")
  if (!canToggleBooking(event)) return null
  // The direction follows from the present status: true asks to book an unbooked event, false to
  // take a booking back.
  const books = event.bookingStatus === 'unbooked'
  // Clears the last failure first, so that an old message doesn't stand beside a newly opened
  // question.
  const goTo = (next: typeof step) => {
    change.forgetFailure()
    setStep(next)
  }
  return (
    <>
      {step === 'asking' ? (
        <AskedInPlace
          question={books ? 'Have you booked this event?' : 'Move this event back to To Book?'}
          note="This changes the booking label only. Payments, deposits and refunds are not changed."
          confirm={books ? 'Confirm booked' : 'Confirm To Book'}
          busy={change.isBusy && 'Saving…'}
          onCancel={() => goTo('cancelled')}
          onConfirm={() =>
            change.run(
              () => onConfirm(event, books),
              () => setStep('resting'),
            )
          }
        />
      ) : (
        <Button
          aria-describedby={nameIdOf(event)}
          variant={books ? 'secondary' : 'outline'}
          autoFocus={step === 'cancelled'}
          onClick={() => goTo('asking')}
        >
          {books ? 'Mark as booked' : 'Move back to To Book'}
        </Button>
      )}
      {change.failure && <FieldError>{change.failure}</FieldError>}
    </>
  )
}
