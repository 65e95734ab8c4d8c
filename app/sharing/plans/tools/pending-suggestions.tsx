/*
 * Lists the suggestions waiting in a shared plan and lets an editor accept or dismiss them. A
 * decision is sent to the server, and afterwards both the suggestions and the plan are read again.
 * Accepting first looks for a similar gift in the plan, and if the editor settles for that one,
 * the suggestion is dismissed instead. While a decision is being sent, the buttons of all
 * suggestions are disabled.
 */
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { showSharedGift } from '../gift/show-shared-gift'
import { type PlanGiftSuggestion, reviewPlanGiftSuggestion } from '../gift-edits'
import { sayNotRefreshed } from '../say-not-refreshed'
import type { SharedPlanGift } from '../shared-plan'
import { chooseExistingSharedGift } from './choose-existing'

interface PendingSuggestionsProps {
  suggestions: PlanGiftSuggestion[]
  /**
   * The section passes true only if the reader may edit and may still add, so losing either takes
   * the buttons away and leaves the list.
   */
  isEditor: boolean
  visibleGifts: readonly SharedPlanGift[]
  onChanged: () => Promise<unknown>
  onReviewed: () => Promise<void>
}

export function PendingSuggestions({ suggestions, isEditor, ...review }: PendingSuggestionsProps) {
  // Has to stay above the early return, since hooks must run in the same order on every render.
  const { reviewing, accept, dismiss } = useReviewing(review)
  if (suggestions.length === 0) return null
  return (
    <div className="pending-suggestions">
      <h3>{isEditor ? 'Pending suggestions' : 'Your pending suggestions'}</h3>
      <ul>
        {suggestions.map((suggestion) => (
          <li key={suggestion.id}>
            <p className="gift-name">{suggestion.name}</p>
            <Badge variant="outline">Suggestion</Badge>
            <p>
              {suggestion.recipientName}
              {suggestion.plannedPrice !== null && ` · ${formatMoney(suggestion.plannedPrice)}`} · Suggested
              by {suggestion.suggestedByLabel}
            </p>
            {isEditor && (
              <div>
                <Button variant="secondary" disabled={!!reviewing} onClick={() => accept(suggestion)}>
                  Accept
                </Button>
                <Button variant="ghost" disabled={!!reviewing} onClick={() => dismiss(suggestion)}>
                  Dismiss
                </Button>
              </div>
            )}
          </li>
        ))}
      </ul>
    </div>
  )
}

function useReviewing({
  visibleGifts,
  onChanged,
  onReviewed,
}: Pick<PendingSuggestionsProps, 'visibleGifts' | 'onChanged' | 'onReviewed'>) {
  // Holds the id of the suggestion whose decision is being sent; the buttons only ask whether
  // there is one.
  const [reviewing, setReviewing] = useState('')
  const [, once] = useOnce()

  async function review({ id }: PlanGiftSuggestion, decision: 'accept' | 'dismiss', done: string) {
    setReviewing(id)
    // Starts both reads at once and rejects if either fails, so each use below has its own catch.
    const refreshed = () => Promise.all([onReviewed(), onChanged()])
    try {
      await reviewPlanGiftSuggestion(id, decision)
      toast.success(done)
      // The decision is saved by now. Without this inner catch a failed refresh would land in the
      // outer one and be told as a failed review.
      await refreshed().catch(() => sayNotRefreshed('Saved'))
    } catch (error) {
      tellFailedChange("Couldn't review that suggestion", error)
      // Another editor may have decided already.
      await refreshed().catch(() => {})
    }
    // Reached after success and failure alike, because the error is told above and not thrown on.
    // Otherwise the buttons would stay disabled.
    setReviewing('')
  }

  return {
    reviewing,
    dismiss: (suggestion: PlanGiftSuggestion) =>
      once(() => review(suggestion, 'dismiss', 'Suggestion dismissed')),
    // The question about a similar gift and the review that follows share one `once`, so they
    // count as a single run.
    accept: (suggestion: PlanGiftSuggestion) =>
      once(async () => {
        const { recipientRoomId, name, retailerUrl } = suggestion
        const existing = await chooseExistingSharedGift(visibleGifts, recipientRoomId, name, retailerUrl)
        // Taken when nothing similar was found, and also when the editor was asked and didn't
        // choose the existing gift.
        if (!existing) return review(suggestion, 'accept', 'Suggestion added to the plan')
        showSharedGift(existing.id)
        // To the server this is an ordinary dismissal; only the toast tells that the plan kept the
        // gift it had.
        await review(suggestion, 'dismiss', 'Kept the existing saved gift')
      }),
  }
}
