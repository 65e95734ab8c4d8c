/*
 * Runs the working part of the returns page: a summary, a switch between open and refunded gifts,
 * and the rows themselves. Advancing a row saves its next stage through useReturns, and the saved
 * gift then replaces the list with a pause until somebody goes on or the step is undone. Which
 * list is shown is local state, while the groups come from the caller, sorted already.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { ChangingPart } from '~/app/ui/page/changing-part'
import { formatReturnStage, getReturnStage } from '../gifts/return-stage'
import { CompletionPause } from '../plans/completion-pause'
import type { Item, Room } from '../records'
import type { sortReturns } from './return-dates'
import { ReturnRow } from './return-row'
import { ReturnsSummary } from './returns-summary'
import { useReturns } from './use-returns'

interface ReturnsWorkProps {
  householdId: string | undefined
  people: Room[]
  returns: ReturnType<typeof sortReturns<Item>>
  /** The name of a gift's plan. */
  planOf: (gift: Item) => string
}

/** What needs attention comes first; the rest stays out of the way until asked for. */
export function ReturnsWork({ householdId, people, returns, planOf }: ReturnsWorkProps) {
  const { open, attention, later, refunded } = returns
  const { lastChanged, goOn, updatingId, advanceReturnStage } = useReturns(householdId)
  const [isRefundedShown, showRefunded] = useState(false)
  const [isAllShown, showAll] = useState(false)
  // Attention and later together make up open. When later is empty both choices show the same
  // gifts, which is why the button that switches between them can disappear without resetting this
  // state.
  const openShown = isAllShown ? open : attention
  const shown = isRefundedShown ? refunded : openShown
  // The saved gift may still be in attention, for example when it was sent back and awaits its
  // refund, so it is left out when looking for more work. Gifts in later don't count either: with
  // only this one in attention and three in later, nothing more is left to do now.
  if (lastChanged) {
    return (
      <ChangingPart shows="pause">
        <ReturnSaved
          gift={lastChanged}
          isMoreLeft={attention.some(({ id }) => id !== lastChanged.id)}
          onContinue={goOn}
        />
      </ChangingPart>
    )
  }
  return (
    <ChangingPart shows="list">
      <ReturnsSummary {...returns} />
      <StatusSwitch
        aria-label="Return status"
        className="my-4"
        statuses={[
          { value: 'open', label: `Open · ${open.length}` },
          { value: 'refunded', label: `Refunded · ${refunded.length}` },
        ]}
        current={isRefundedShown ? 'refunded' : 'open'}
        onChange={(status) => showRefunded(status === 'refunded')}
      />
      {!isRefundedShown && later.length > 0 && (
        <Button variant="outline" className="mb-4 w-full" onClick={() => showAll(!isAllShown)}>
          {isAllShown ? 'Show attention only' : `View all returnable items · ${open.length}`}
        </Button>
      )}
      {shown.length === 0 && <NoReturns isRefunded={isRefundedShown} hasLater={later.length > 0} />}
      <ul>
        {shown.map((gift) => (
          <li key={gift.id}>
            <ReturnRow
              gift={gift}
              people={people}
              plan={planOf(gift)}
              isUpdating={gift.id === updatingId}
              disabled={!!updatingId}
              onAdvance={() => advanceReturnStage(gift)}
            />
          </li>
        ))}
      </ul>
    </ChangingPart>
  )
}

interface ReturnSavedProps {
  gift: Item
  isMoreLeft: boolean
  onContinue: () => void
}

/**
 * The stage comes from the gift as saved, so the text names the new stage. 'All caught up' needs
 * both a refund and no other return asking for attention; a last gift that was merely sent back
 * gets the plainer title. With nothing left, onContinue is false instead of a function.
 */
function ReturnSaved({ gift, isMoreLeft, onContinue }: ReturnSavedProps) {
  const stage = getReturnStage(gift)
  return (
    <CompletionPause
      title={stage === 'refunded' && !isMoreLeft ? 'You’re all caught up.' : 'Return update saved'}
      onContinue={isMoreLeft && onContinue}
    >
      {gift.name} is now {formatReturnStage(stage).toLowerCase()}.{' '}
      {isMoreLeft
        ? 'Other return work can wait until you choose to look at it.'
        : 'You can stop here for now.'}
    </CompletionPause>
  )
}

/**
 * An empty open list can still have returns behind it: when only later ones exist, the text points
 * to the full list instead of explaining how gifts get here.
 */
function NoReturns({ isRefunded, hasLater }: { isRefunded: boolean; hasLater: boolean }) {
  if (isRefunded) {
    return (
      <EmptyState missing="gifts" title="No completed refunds yet">
        <p>Completed returns will stay here for reference.</p>
      </EmptyState>
    )
  }
  return (
    <EmptyState missing="gifts" title="Nothing needs return attention">
      <p>
        {hasLater
          ? 'Your other returnable gifts still have comfortable time left. Open the full returnable list only when you need it.'
          : 'Bought gifts with a return date will appear here automatically when they need attention.'}
      </p>
    </EmptyState>
  )
}
