import { recipientNames } from '~/app/planning/people/recipient-names'
import { OCCASION_BIRTHDAY, type PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'

/** Who a gift is for, else what for. */
export const forWhom = (gift: Item, people: readonly Room[], plan: PlanningMode) =>
  recipientNames(gift, people) || (plan === OCCASION_BIRTHDAY ? 'Birthday gift' : 'Christmas gift')
