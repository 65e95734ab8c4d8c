/*
 * Shows what is left to buy for one plan, and pauses after each purchase. The address gives the
 * plan and perhaps one recipient; the buying hook turns these into the lists, the steps behind
 * each buy button and the sheet. When a purchase is saved, the hook calls back, the bought gift is
 * remembered here, and the pause takes the list's place until the shopper goes on.
 */
import { Link, useSearch } from '@tanstack/react-router'
import { useCallback, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { CompletionPause } from '~/app/planning/plans/completion-pause'
import { getPlanHeading, getPlanName, getPlanPath } from '~/app/planning/plans/plan-timing'
import { OCCASION_BIRTHDAY, type PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { ChangingPart } from '~/app/ui/page/changing-part'
import { Loading } from '~/app/ui/page/loading'
import { BuyingContext } from '../buying/buy-button'
import { PlanHeader } from '../buying/plan-header'
import { useBuying } from '../buying/use-buying'
import { ToBuyList } from './to-buy-list'

/** One affordable gift at a time: the cheapest first, and a good place to stop after each. */
export function AffordableShoppingPage() {
  const { scope, recipient } = useSearch({ from: '/_authenticated/affordable-shopping' })
  const planning = usePlanning()
  // Decides between the two views: a gift means the pause, null the list. It is set when a
  // purchase is done and cleared by going on.
  const [justBought, setJustBought] = useState<Item | null>(null)
  // Without a recipient everybody's gifts pass. The callback stays the same until the recipient
  // changes, so the hook isn't handed a new rule with every drawing.
  const lists = useCallback(
    (gift: Item) => !gift.purchased_by_other && (!recipient || gift.room_ids.includes(recipient)),
    [recipient],
  )
  const buying = useBuying(planning, scope, {
    lists,
    onBought(gift) {
      setJustBought(gift)
      toast.success('Marked as bought', { description: 'Saved. You can stop here if you want.' })
    },
  })
  // Both the plan and the household's claims must be there first, or a gift that someone else is
  // handling could be offered.
  if (planning.isLoading || buying.claims.isLoading) return <Loading label="Loading gifts to buy" />
  const error = planning.error ?? buying.claims.error
  if (error) return <FieldError>{describeRecoveryAction(error)}</FieldError>

  // The gift just bought may still be in the list at this moment, so it is left out by its id. If
  // it is the only one there, the pause says that all is done and gets no way to continue.
  const isMoreLeft = buying.gifts.some(({ id }) => id !== justBought?.id)
  return (
    <>
      <PlanHeader
        plan={scope}
        eyebrow={scope === OCCASION_BIRTHDAY ? 'Birthday gifts' : getPlanHeading(scope, planning.activeYear)}
        title="To buy"
      >
        Known prices are first, from lowest to highest.
      </PlanHeader>
      <ChangingPart shows={justBought ? 'pause' : 'list'}>
        {justBought && (
          <CompletionPause
            title={isMoreLeft ? 'That’s done for now' : allCaughtUp}
            plan={scope}
            onContinue={isMoreLeft && (() => setJustBought(null))}
          >
            {justBought.name} is marked as bought.{' '}
            {isMoreLeft
              ? 'Another gift is available when you want it, but you do not need to continue now.'
              : nothingElse}
          </CompletionPause>
        )}
        {!justBought && <HiddenGifts count={buying.hiddenCount} />}
        {!justBought && buying.gifts.length === 0 && <NothingToBuy plan={scope} />}
        {!justBought && buying.gifts.length > 0 && (
          <BuyingContext value={buying.steps}>
            <ToBuyList gifts={buying.gifts} toBuy={buying.toBuy} people={planning.activeRooms} plan={scope} />
          </BuyingContext>
        )}
      </ChangingPart>
      {buying.sheet}
    </>
  )
}

/**
 * Shared by the pause after the last gift and the empty list, so that both say the same.
 */
const allCaughtUp = 'You’re all caught up.'
const nothingElse = 'Nothing else in this buying list needs your attention.'

/**
 * Tells why the list may be shorter than expected, also when it is empty.
 */
function HiddenGifts({ count }: { count: number }) {
  if (count === 0) return null
  return (
    <p className="mb-section text-small text-muted-foreground">
      {count === 1
        ? '1 gift is being handled by someone else in your household and is hidden here.'
        : `${count} gifts are being handled by someone else in your household and are hidden here.`}
    </p>
  )
}

const NothingToBuy = ({ plan }: { plan: PlanningMode }) => (
  <EmptyState missing="gifts" title={allCaughtUp}>
    <p>{nothingElse}</p>
    <Button asChild variant="outline">
      <Link to={getPlanPath(plan)}>Back to {getPlanName(plan)}</Link>
    </Button>
  </EmptyState>
)
