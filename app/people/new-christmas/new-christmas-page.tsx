/*
 * Takes a household from its active Christmas to a later one. The page waits for the plan and then
 * hands it to three parts: the figures of the year that ends, the gifts that are still open, and
 * the form for the next year. The form checks the typed year on each render, previews where late
 * additions will go, and calls the rollover only from the confirmation dialog. Somebody who isn't
 * the owner sees the same page with its controls disabled.
 */
import { CalendarPlus } from 'lucide-react'
import { useId, useState } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { summariseHouseholdBudget } from '~/app/planning/budgets/budget-summary'
import { describeSpend } from '~/app/planning/budgets/budget-text'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import { itemsByRoom } from '~/app/planning/planning-view'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { withoutAddedSince } from './added-since'
import { GiftsAddedSince } from './gifts-added-since'
import { OpenGifts } from './open-gifts'
import { defaultRolloverYear, validateRolloverYear } from './rollover-year'
import { useRollover } from './use-rollover'

export function NewChristmasPage() {
  const planning = usePlanning()
  const { activeYear } = planning
  // The parts below mount only after loading, so the form works out its first proposal from the
  // loaded active year. That proposal is made once, at mounting.
  if (planning.isLoading) return <Loading label="Loading your Christmas plan" />
  // NextYear is keyed by the active year. When a rollover changes 2026 to 2027, React mounts a new
  // form, and the typed year and the budget choice start afresh instead of keeping a year that is
  // no longer valid.
  return (
    <>
      <PageBar back={<BackLink to="/christmas">Christmas</BackLink>} />
      <PageTitle
        eyebrow={
          <>
            <CalendarPlus className="mr-1.5 inline size-[14px] align-[-2px]" />
            Year rollover
          </>
        }
        title="Start a new Christmas"
      >
        Christmas {activeYear} is archived and stays in your memories. Your people, their details and your
        gift stash all carry across, and previous gifts are never changed.
      </PageTitle>
      <YearInNumbers {...planning} />
      <OpenGifts {...planning} />
      <NextYear key={activeYear} planning={planning} />
    </>
  )
}

function YearInNumbers({ activeYear, activeRooms, christmasItems }: PlanningView) {
  // Late additions belong to a following Christmas, so they are taken out before anything is
  // counted. The number of gifts and the sums of money both come from this list and therefore
  // agree.
  const gifts = withoutAddedSince(christmasItems, activeYear)
  const budget = summariseHouseholdBudget(activeRooms, itemsByRoom(activeRooms, gifts))
  return (
    <Section title={`Christmas ${activeYear} in numbers`}>
      <div className="grid gap-4">
        <Figures label="People and gifts" figures={{ People: activeRooms.length, Gifts: gifts.length }} />
        <Figures
          label="Money"
          amounts
          figures={{ Spent: formatMoney(budget.spent), Committed: formatMoney(budget.committed) }}
        />
        {budget.refunded > 0 && <p className="text-support text-muted-foreground">{describeSpend(budget)}</p>}
      </div>
    </Section>
  )
}

function NextYear({ planning }: { planning: PlanningView }) {
  const { activeYear, householdId } = planning
  const today = useCurrentLocalDate()
  const isOwner = useIsOwner()
  const aboutBudgets = useId()
  // Held as text, so that a half-typed year such as "20" can stay in the field while it is being
  // rejected. With 2026 active, the first proposal is 2027 in March 2027, and 2028 in March 2028.
  const [text, setText] = useState(() => `${defaultRolloverYear(activeYear, today)}`)
  const [keepsBudgets, keepBudgets] = useState(false)
  const { isStarting, start } = useRollover(householdId)
  // Derived on each render and not kept in state, so it can't lag behind the text. Either year is
  // a number and there is no problem, or year is null and problem says why. The preview, the hint
  // and the confirmation below depend on the year being there; otherwise a disabled button takes
  // their place.
  const { year, problem } = validateRolloverYear(text, activeYear)
  return (
    <div className="grid gap-4">
      <FormField
        label="New Christmas year"
        hint={year && `You'll start planning Christmas ${year}.`}
        error={problem}
      >
        <Input
          type="number"
          inputMode="numeric"
          min={2020}
          max={2100}
          value={text}
          disabled={!isOwner}
          onChange={(event) => setText(event.target.value)}
        />
      </FormField>
      <div>
        <Checkbox
          checked={keepsBudgets}
          disabled={!isOwner}
          aria-describedby={aboutBudgets}
          onChange={(event) => keepBudgets(event.target.checked)}
        >
          Carry each person's budget forward
        </Checkbox>
        <p id={aboutBudgets} className="mt-0 ml-[32px] text-support text-muted-foreground">
          Budgets reset to zero unless you turn this on.
        </p>
      </div>
      {year && <GiftsAddedSince planning={planning} nextYear={year} />}
      {!isOwner && (
        <p className="rounded-surface bg-muted px-4 py-3 text-small">
          Only the household owner can start a new Christmas. Ask them to roll the year over for everyone.
        </p>
      )}
      {year ? (
        <ConfirmDestructiveAction
          trigger={
            <Button size="lg" disabled={!isOwner} busy={isStarting && 'Starting…'}>
              Start Christmas {year}
            </Button>
          }
          title={`Start Christmas ${year}?`}
          description={describeRollover(activeYear, keepsBudgets)}
          confirmLabel={`Start Christmas ${year}`}
          onConfirm={() => isOwner && start(year, keepsBudgets)}
        />
      ) : (
        <Button size="lg" disabled>
          Start a new Christmas
        </Button>
      )}
    </div>
  )
}

/**
 * Words the confirmation from the same checkbox value that is passed to start, so the sentence
 * about budgets has to keep matching what the rollover is asked to do.
 */
function describeRollover(activeYear: number, keepsBudgets: boolean) {
  const budgets = keepsBudgets
    ? "Each active person's Christmas budget will carry forward unchanged."
    : "Each active person's Christmas budget will reset to £0."
  return `Christmas ${activeYear} will become history. Existing gifts are kept exactly as they are and your people and Gift Stash carry across. ${budgets} This change cannot be undone from the app.`
}
