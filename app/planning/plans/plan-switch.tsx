import { useLayoutEffect, useState } from 'react'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { getPlanName } from './plan-timing'
import { OCCASION_BIRTHDAY, OCCASION_CHRISTMAS, type PlanningMode, setPlanningMode } from './planning-mode'

interface PlanSwitchProps {
  plan: PlanningMode
  /** How many gifts wait in this plan, and in the other one. */
  here: number
  elsewhere: number
  onChange: (plan: PlanningMode) => void
  className?: string
}

/**
 * For a page that works off the gifts of one plan: it opens where some wait, and leads to the other plan while some
 * wait there too. Whoever finishes one isn't sent on to the next.
 */
export function PlanSwitch({ plan, here, elsewhere, onChange, className }: PlanSwitchProps) {
  const [opensElsewhere] = useState(here === 0 && elsewhere > 0)
  const show = (next: PlanningMode) => onChange(setPlanningMode(next))
  // biome-ignore lint/correctness/useExhaustiveDependencies: only as the page opens
  useLayoutEffect(() => {
    if (opensElsewhere) show(otherPlan(plan))
  }, [])
  // It stays once it was there: what waits elsewhere may be done meanwhile.
  const [isNeeded, setNeeded] = useState(false)
  if (elsewhere > 0 && !isNeeded) setNeeded(true)
  if (!isNeeded) return null
  return (
    <StatusSwitch
      aria-label="Plan"
      className={className}
      statuses={plans.map((value) => ({
        value,
        label: getPlanName(value),
        count: value === plan ? here : elsewhere,
      }))}
      current={plan}
      onChange={show}
    />
  )
}

export const otherPlan = (plan: PlanningMode) =>
  plan === OCCASION_BIRTHDAY ? OCCASION_CHRISTMAS : OCCASION_BIRTHDAY

const plans = [OCCASION_CHRISTMAS, OCCASION_BIRTHDAY] as const
