/*
 * Shows the advice worked out for a payday: the totals, a ribbon of the budget and a button for
 * each booking that could wait. It calculates no advice itself and moves nothing; a click passes
 * the booking's id to onApprove, and isBusy and failure come back as props. The only state it
 * keeps is which row was clicked last.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { formatPence } from '../costs/pence'
import { Sum } from '../costs/sum'
import type { PostponementAdvice } from './postponement'

interface PaydaySuggestionsPanelProps {
  advice: PostponementAdvice
  /**
   * Null and 0 both hide the ribbon, which needs a maximum above zero. The paid part is held at 0
   * when refunds outweigh payments: with -500 paid and 2000 planned in total, the ribbon gets 0 as
   * its value and 2000 as planned.
   */
  budgetPence: number | null
  /** Of what is planned. */
  paidPence: number
  /**
   * True while a budget is being saved as well, and disables every approval button.
   */
  isBusy: boolean
  /**
   * One message for the whole list, shown below the suggestions and not beside the row that
   * failed.
   */
  failure: string | null
  /**
   * The planner panel uses this id as the occurrenceId of the move.
   */
  onApprove: (eventId: string) => void
}

/** Which bookings could wait when this payday is over its budget. Each moves only when somebody agrees. */
export function PaydaySuggestionsPanel({
  advice,
  budgetPence,
  paidPence,
  ...panel
}: PaydaySuggestionsPanelProps) {
  // The id of the row clicked last, so that the busy text appears on that button and not on all of
  // them.
  const [moving, move] = useState<string | null>(null)
  const { suggestions, plannedTotalPence, overBudgetPence, needsReviewEventIds, unknownPriceEventIds } =
    advice
  return (
    <div className="payday-advice">
      <h3 className="font-display text-section">Payday booking suggestions</h3>
      <p>Suggestions only. Nothing moves unless you confirm.</p>
      {!!budgetPence && (
        <Ribbon
          label="Planned of this payday's budget"
          value={Math.max(0, paidPence)}
          planned={Math.max(0, plannedTotalPence - Math.max(0, paidPence))}
          max={budgetPence}
        />
      )}
      <dl className="sums">
        <Sum label="Planned this payday">{formatPence(plannedTotalPence)}</Sum>
        <Sum label="Over budget" isOver={!!overBudgetPence}>
          {formatPence(overBudgetPence, 'No budget set')}
        </Sum>
        {suggestions.length > 0 && (
          <>
            <Sum label="Could postpone">{formatPence(advice.amountSuggestedPence)}</Sum>
            <Sum label="After suggestions">{formatPence(advice.projectedTotalPence)}</Sum>
          </>
        )}
      </dl>
      {suggestions.map(({ eventId, eventName, amountToMovePence }) => (
        <div key={eventId} className="payday-move">
          <h4>
            {eventName} <span>{formatPence(amountToMovePence)}</span>
          </h4>
          <p>
            This booking meets the recorded date rules for next payday. Ticket availability still needs
            checking.
          </p>
          <Button
            variant="outline"
            aria-label={`Confirm moving ${eventName} to next payday`}
            disabled={panel.isBusy}
            busy={panel.isBusy && moving === eventId && 'Checking and moving…'}
            onClick={() => {
              // Set in the same click that starts the move, so the row is known by the time isBusy
              // arrives.
              move(eventId)
              panel.onApprove(eventId)
            }}
          >
            Approve: book next month
          </Button>
        </div>
      ))}
      {panel.failure && <FieldError>{panel.failure}</FieldError>}
      {suggestions.length === 0 && <p>No bookings can currently be recommended for postponement.</p>}
      {unknownPriceEventIds.length > 0 && (
        <p role="status">
          {unknownPriceEventIds.length} event(s) have unknown prices, so the budget forecast may be
          incomplete.
        </p>
      )}
      {needsReviewEventIds.length > 0 && (
        <p role="status">
          {needsReviewEventIds.length} event(s) need a booking-deadline check before postponement can be
          recommended.
        </p>
      )}
    </div>
  )
}
