/*
 * Offers to prepare the next year of a yearly event or to skip the current one, and asks in place
 * before doing either. A single state holds which question is open, and from it follow the
 * wording, the callback that runs and the fallback text for a failure. The change itself goes
 * through useOneChange, which is also given the step that closes the question.
 */
import { useRef, useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { describeEventFailure } from '../changing/one-row'
import { useOneChange } from '../changing/use-one-change'
import { yearUnconfirmed } from '../changing/yearly-events'
import type { MyEventView } from '../records'
import { AskedInPlace } from './asked-in-place'
import { nameIdOf } from './event-status'

interface AnnualEventActionsProps {
  event: MyEventView
  onPrepare: (event: MyEventView) => Promise<void>
  onSkip: (event: MyEventView) => Promise<void>
}

/** The next year of an event that comes again, or none this year. */
export function AnnualEventActions({ event, onPrepare, onSkip }: AnnualEventActionsProps) {
  const [asked, ask] = useState<'prepare' | 'skip' | null>(null)
  // Wraps both buttons, so that cancel can find the one that raised the question.
  const buttons = useRef<HTMLDivElement>(null)
  const change = useOneChange((error) =>
    describeEventFailure(
      error,
      asked === 'prepare' ? yearUnconfirmed : "Couldn't update this event. Please try again.",
    ),
  )
  const { occurrenceYear: year } = event
  // Written as a negated range so that a year that isn't a number hides the buttons too. It has to
  // stay below the hooks, which React needs to run in the same order at every render.
  if (!event.repeatsEveryYear || !(year >= 2000 && year <= 2099)) return null
  // The state update is not yet drawn when the next line runs, so the button that raised the
  // question still has aria-expanded="true" and can be found by it. Looking after the redraw would
  // find nothing, and the focus would be lost with the question.
  const cancel = () => {
    ask(null)
    buttons.current?.querySelector<HTMLElement>('[aria-expanded="true"]')?.focus()
  }
  return (
    <>
      <div ref={buttons} className="ticket-actions ticket-years">
        {!event.hasNextYear && (
          <Button
            variant="ghost"
            aria-describedby={nameIdOf(event)}
            aria-expanded={asked === 'prepare'}
            onClick={() => ask('prepare')}
          >
            Prepare {year + 1}
          </Button>
        )}
        {event.bookingStatus === 'unbooked' && event.eventStatus !== 'skipped' && (
          <Button
            variant="ghost"
            aria-describedby={nameIdOf(event)}
            aria-expanded={asked === 'skip'}
            onClick={() => ask('skip')}
          >
            Skip this year
          </Button>
        )}
      </div>
      {asked && (
        <AskedInPlace
          key={asked}
          question={
            asked === 'prepare'
              ? `Create an unbooked ${year + 1} occurrence? Dates, prices, attendees and deadlines will stay unconfirmed.`
              : "Skip this year's booking? Your earlier records will be kept."
          }
          confirm="Confirm"
          onCancel={cancel}
          onConfirm={() =>
            change.run(
              () => (asked === 'prepare' ? onPrepare : onSkip)(event),
              () => ask(null),
            )
          }
        />
      )}
      {change.failure && <FieldError>{change.failure}</FieldError>}
    </>
  )
}
