/*
 * Shows the gifts still to wrap for one plan at a time, with a switch to the other plan. The page
 * gathers the gifts of both plans once they are loaded and hands those of the chosen plan to
 * `Wrapping`, which keeps the state of the work through `useWrapping`. After a wrap the pile makes
 * way for a pause, until somebody goes on or undoes it.
 */
import { useMemo, useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { ChangingPart } from '~/app/ui/page/changing-part'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { isPast } from '../past-gifts/past-gifts'
import { usePlansNow } from '../past-gifts/use-plans-now'
import { BackToPlan } from '../plans/back-to-plan'
import { CompletionPause } from '../plans/completion-pause'
import { otherPlan, PlanSwitch } from '../plans/plan-switch'
import { getPlanHeading, selectCurrentPlanItems } from '../plans/plan-timing'
import { getPlanningMode, type PlanningMode } from '../plans/planning-mode'
import type { Item } from '../records'
import { type PlanningView, usePlanning } from '../use-planning'
import { useWrapping } from './use-wrapping'
import { selectWrappingPile } from './wrapping'
import { WrappingPile } from './wrapping-pile'

export function WrappingModePage() {
  const planning = usePlanning()
  // The function itself is passed, so React calls it for the first render only; afterwards the
  // switch decides.
  const [mode, setMode] = useState(getPlanningMode)
  const giftsOf = useGiftsOfPlan(planning)
  // Counts with the same selection that `useWrapping` uses, so the switch and the pile below it
  // agree.
  const waitingIn = (plan: PlanningMode) => selectWrappingPile(giftsOf[plan]).length
  // `key={mode}` gives each plan a fresh `Wrapping`. Without it, ticks and the pause of one plan
  // would carry over to the other.
  return (
    <>
      <BackToPlan plan={mode} />
      <PageTitle eyebrow={getPlanHeading(mode, planning.activeYear)} title="Wrapping mode" />
      {planning.isLoading ? (
        <Loading label="Loading the wrapping pile" />
      ) : (
        <>
          <PlanSwitch
            plan={mode}
            here={waitingIn(mode)}
            elsewhere={waitingIn(otherPlan(mode))}
            onChange={setMode}
          />
          <Wrapping key={mode} planning={planning} gifts={giftsOf[mode]} mode={mode} />
        </>
      )}
    </>
  )
}

/** Weddings and the like are wrapped for beside Christmas, as long as they are still to come. */
function useGiftsOfPlan(planning: PlanningView): Record<PlanningMode, Item[]> {
  const { allItems, occasionItems, activeRooms, activeYear } = planning
  const { plans } = usePlansNow(planning)
  // Both lists are built together, because the switch shows a count for the plan that is not open
  // as well.
  return useMemo(() => {
    const ofPlan = (plan: PlanningMode) => selectCurrentPlanItems(allItems, activeRooms, plan, activeYear)
    const forOccasions = occasionItems.filter((gift) => !isPast(gift, plans))
    // Occasion gifts join the Christmas list only, so none of them is counted twice across the two
    // plans.
    return { christmas: [...ofPlan('christmas'), ...forOccasions], birthday: ofPlan('birthday') }
  }, [allItems, occasionItems, activeRooms, activeYear, plans])
}

interface WrappingProps {
  planning: PlanningView
  gifts: Item[]
  mode: PlanningMode
}

/**
 * Mounted only after loading, so its state starts with the real gifts.
 */
function Wrapping({ planning, gifts, mode }: WrappingProps) {
  const { planOf } = usePlansNow(planning)
  const wrapping = useWrapping(planning.householdId, gifts)
  // `justWrapped` is 0 until a wrap succeeds, and 0 shows the pile. A batch with failures does not
  // raise it, so the gifts left to retry stay in view.
  const { pile, selected, wrappedCount, justWrapped } = wrapping
  // The ribbon's maximum is the pile and the wrapped gifts together: 3 waiting and 2 wrapped show
  // 2 of 5. It is at least 1, so a plan without either shows 0 of 1 and not 0 of 0.
  return (
    <>
      <section aria-label="Wrapping overview">
        <h2 className="mb-heading font-display text-section">At a glance</h2>
        <Figures
          label="Wrapping progress"
          figures={{
            'Still to wrap': pile.length,
            'Wrapped gifts': wrappedCount,
            Selected: selected.length,
          }}
        />
        <Ribbon
          className="mt-3"
          label="Wrapping progress"
          value={wrappedCount}
          max={Math.max(1, pile.length + wrappedCount)}
        />
      </section>
      <ChangingPart shows={justWrapped ? 'pause' : 'pile'}>
        {justWrapped ? (
          <WrappedForNow
            plan={mode}
            count={justWrapped}
            isMoreLeft={pile.length > 0}
            onContinue={wrapping.goOn}
          />
        ) : (
          <WrappingPile wrapping={wrapping} people={planning.activeRooms} planOf={planOf} mode={mode} />
        )}
      </ChangingPart>
    </>
  )
}

interface WrappedForNowProps {
  plan: PlanningMode
  /**
   * Gifts wrapped by the last piece of work, not by the whole session.
   */
  count: number
  isMoreLeft: boolean
  onContinue: () => void
}

/**
 * With nothing left, `onContinue` is passed on as false, as there is no pile to go back to.
 */
function WrappedForNow({ plan, count, isMoreLeft, onContinue }: WrappedForNowProps) {
  return (
    <CompletionPause
      plan={plan}
      title={isMoreLeft ? 'That’s done for now' : 'You’re all caught up.'}
      icon={<GiftGlyph stage="wrapped" className="just-wrapped mb-3 size-9 text-wrapped" />}
      onContinue={isMoreLeft && onContinue}
    >
      {countOf(count, 'gift is', 'gifts are')} wrapped.{' '}
      {isMoreLeft
        ? 'The rest of the wrapping pile can wait until you choose to continue.'
        : 'There are no more gifts ready to wrap.'}
    </CompletionPause>
  )
}
