/*
 * Picks the single task to suggest to somebody in a shared plan, from the gifts and the
 * responsibilities that are theirs. chooseNextSharedTask sorts their open returns by date, then
 * tries each kind of task in turn and stops at the first that yields something. The builders below
 * it turn a gift into a title and a detail line. Nothing is stored, and today is passed down so
 * that choice and wording use the same day.
 */
import { calendarDaysBetween, parseLocalDate } from '~/app/core/calendar/local-date'
import { nextAffordableStep } from '~/app/deals/to-buy/next-gift'
import { formatReturnStageAction, type ReturnStage } from '~/app/planning/gifts/return-stage'
import { myResponsibility, type ResponsibilityTaskKind, type SharedPlanResponsibilities } from './gift-tasks'
import type { SharedPlanGift } from './shared-plan'

/** The one thing to do next. */
interface NextSharedTask {
  itemId: string
  kind: ResponsibilityTaskKind
  title: string
  detail: string
}

type Gift = Pick<
  SharedPlanGift,
  'id' | 'name' | 'status' | 'plannedPrice' | 'quantity' | 'wrapped' | 'noWrappingNeeded' | 'returnBy'
>

/** Of my own tasks: a return that can't wait, then something to buy, to wrap, and any other return. */
export function chooseNextSharedTask(
  gifts: readonly Gift[],
  tasks: SharedPlanResponsibilities | null | undefined,
  today = new Date(),
): NextSharedTask | null {
  const returns = myReturns(gifts, tasks, today)
  // The list is sorted by date, so the first match is the earliest. Overdue returns have negative
  // days and match too: -3 wins over 7, while 8 has to wait.
  const urgent = returns.find(({ days }) => days !== null && days <= 7)
  // Each builder answers null when it has nothing, which lets ?? move on. The last branch is
  // reached only without an urgent return, so returns[0] is more than 7 days off or has no date.
  return (
    (urgent && returnTask(urgent, today)) ??
    shoppingTask(gifts.filter(({ id }) => myResponsibility(tasks, id, 'shopping'))) ??
    wrappingTask(gifts.filter(({ id }) => myResponsibility(tasks, id, 'wrapping'))) ??
    (returns[0] ? returnTask(returns[0], today) : null)
  )
}

interface Return {
  gift: Gift
  stage: ReturnStage
  /** Until it has to be back; null without a date. */
  days: number | null
}

/** The first to be back comes first, and those without a date last. */
function myReturns(
  gifts: readonly Gift[],
  tasks: SharedPlanResponsibilities | null | undefined,
  today: Date,
): Return[] {
  return gifts
    .flatMap((gift) => {
      const task = myResponsibility(tasks, gift.id, 'return_refund')
      // A refunded return is finished, so it is dropped here and can't be suggested again.
      if (!task || task.returnStage === 'refunded') return []
      const days = calendarDaysBetween(today, parseLocalDate(gift.returnBy))
      // A task with no stage recorded counts as not yet sent back.
      return [{ gift, stage: task.returnStage ?? 'needed', days }]
    })
    .sort((a, b) => {
      if (a.days !== null && b.days !== null) return a.days - b.days
      // Two dates were handled above, so equal values here mean both are null. The id then
      // decides, which keeps the order the same however the gifts are listed.
      if (a.days === b.days) return a.gift.id < b.gift.id ? -1 : 1
      return a.days === null ? 1 : -1
    })
}

const returnTask = ({ gift, stage }: Return, today: Date): NextSharedTask => ({
  itemId: gift.id,
  kind: 'return_refund',
  title: formatReturnStageAction(stage),
  detail: `${gift.name} · ${returnDeadlineText(stage, gift.returnBy, today)}`,
})

export function returnDeadlineText(stage: ReturnStage, returnBy: string | null, today = new Date()) {
  const days = calendarDaysBetween(today, parseLocalDate(returnBy))
  // Without a date the stage decides the words; with one, the stage plays no part.
  if (days === null) {
    return stage === 'needed' ? 'This return is assigned to you.' : 'Keep this return moving.'
  }
  if (days === -1) return 'The return date passed 1 day ago.'
  // The sign is turned for display: -3 reads as "3 days ago".
  if (days < 0) return `The return date passed ${-days} days ago.`
  if (days === 0) return 'The return date is today.'
  return days === 1 ? 'The return date is tomorrow.' : `The return date is in ${days} days.`
}

function shoppingTask(mine: readonly Gift[]): NextSharedTask | null {
  const toBuy = mine.filter(({ status }) => status === 'need_to_get')
  const next = nextAffordableStep(
    toBuy.map((gift) => ({ ...gift, price: gift.plannedPrice, purchased_by_other: false })),
  )
  if (!next) return null
  // No match means no cheapest gift was named, as when no price is known; the first gift to buy
  // stands in, and the detail goes without a name.
  const cheapest = toBuy.find(({ id }) => id === next.cheapestItemId)
  return {
    itemId: (cheapest ?? toBuy[0])?.id ?? '',
    kind: 'shopping',
    title: next.title,
    detail: cheapest ? `${cheapest.name} · ${next.detail}` : next.detail,
  }
}

function wrappingTask(mine: readonly Gift[]): NextSharedTask | null {
  // The first match in the order of the list wins; a gift that isn't bought yet can't be wrapped.
  const gift = mine.find((gift) => gift.status === 'bought' && !gift.wrapped && !gift.noWrappingNeeded)
  if (!gift) return null
  return {
    itemId: gift.id,
    kind: 'wrapping',
    title: `Wrap ${gift.name}`,
    detail: 'This wrapping task is assigned to you.',
  }
}
