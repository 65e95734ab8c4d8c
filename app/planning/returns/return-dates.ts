import { daysUntil } from '~/app/core/calendar/local-date'
import { getReturnStage, selectReturnableItems } from '../gifts/return-stage'
import type { Item } from '../records'

type Return = Pick<Item, 'return_by' | 'return_resolved' | 'tags'>

/** The returns of these gifts, and which of them ask for something now. */
export function sortReturns<T extends Return & Parameters<typeof selectReturnableItems>[0][number]>(
  gifts: readonly T[],
  now = new Date(),
) {
  const returnable = selectReturnableItems(gifts).sort(byDate)
  const open = returnable.filter((gift) => getReturnStage(gift) !== 'refunded')
  return {
    open,
    refunded: returnable.filter((gift) => getReturnStage(gift) === 'refunded'),
    attention: open.filter((gift) => needsAttention(gift, now)),
    later: open.filter((gift) => !needsAttention(gift, now)),
    urgent: open.filter((gift) => isReturnUrgent(gift, now)),
  }
}

const byDate = (one: Return, other: Return) => (one.return_by ?? '').localeCompare(other.return_by ?? '')

/** What is sent back stays in view until the money is there. */
const needsAttention = (gift: Return, now: Date) =>
  getReturnStage(gift) !== 'needed' || isReturnUrgent(gift, now) || daysUntil(gift.return_by, now) === null

/** It has to be sent back within a week, or should have been. */
export function isReturnUrgent(gift: Return, now = new Date()) {
  const days = daysUntil(gift.return_by, now)
  return getReturnStage(gift) === 'needed' && days !== null && days <= 7
}

/** "3d overdue", "today" or "3d", as long as the gift is not on its way. */
export function formatDaysLeft(gift: Return, now = new Date()) {
  const days = daysUntil(gift.return_by, now)
  if (days === null || getReturnStage(gift) !== 'needed') return null
  if (days === 0) return 'today'
  return days < 0 ? `${-days}d overdue` : `${days}d`
}
