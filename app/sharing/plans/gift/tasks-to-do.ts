/*
 * Works out which tasks of a gift are open and whether the reader may finish them, purely from the
 * arguments. A gift still to be bought has just its shopping; wrapping and return can follow only
 * after that, in this order. A rank below 2 sees no tasks, and from rank 3 a reader may also
 * correct what others have taken.
 */
import { formatDate } from '~/app/core/calendar/format-date'
import { parseLocalDate } from '~/app/core/calendar/local-date'
import { formatReturnStage } from '~/app/planning/gifts/return-stage'
import type { GiftResponsibility, ResponsibilityTaskKind } from '../gift-tasks'
import { planPermissionRank } from '../plan-address'
import type { SharedPlanGift } from '../shared-plan'

export type GiftResponsibilities = Partial<Record<ResponsibilityTaskKind, GiftResponsibility>>

/** Something to do for a gift, and what its reader may do about it. */
export interface GiftTask {
  kind: ResponsibilityTaskKind
  responsibility: GiftResponsibility | undefined
  detail?: string
  canFinish: boolean
}

/**
 * `edit_gifts` reaches this rank, `shop_together` does not.
 */
export const canCorrect = (permissionLevel: string) => planPermissionRank(permissionLevel) >= 3

/** What is left to do for a gift, for those who take part in it. */
export function giftTasks(
  gift: Pick<
    SharedPlanGift,
    'status' | 'wrapped' | 'noWrappingNeeded' | 'returnBy' | 'returnResolved' | 'isOnlyToReturn'
  >,
  { shopping, wrapping, return_refund: refund }: GiftResponsibilities,
  permissionLevel: string,
): GiftTask[] {
  if (planPermissionRank(permissionLevel) < 2 || gift.status === 'inspiration') return []
  const corrects = canCorrect(permissionLevel)
  if (gift.status === 'need_to_get') {
    // Who corrects others still doesn't buy what somebody else is buying.
    const canFinish = shopping ? shopping.isMine : corrects
    return [{ kind: 'shopping', responsibility: shopping, canFinish }]
  }
  const tasks: GiftTask[] = []
  if (!gift.wrapped && !gift.noWrappingNeeded && !gift.isOnlyToReturn) {
    // Unlike shopping, wrapping that somebody else holds can be finished by a reader who corrects.
    tasks.push({ kind: 'wrapping', responsibility: wrapping, canFinish: !!wrapping?.isMine || corrects })
  }
  // A return that somebody has taken stays listed even without a date. A free one shows its date
  // but can't be finished by anybody, since the stage to move on from is kept in the
  // responsibility.
  if ((gift.returnBy || refund) && !gift.returnResolved) {
    tasks.push({
      kind: 'return_refund',
      responsibility: refund,
      detail: refund ? formatReturnStage(refund.returnStage ?? 'needed') : formatReturnBy(gift.returnBy),
      canFinish: !!refund && (refund.isMine || corrects),
    })
  }
  return tasks
}

function formatReturnBy(returnBy: string | null) {
  // Without a usable date there is no detail; `2027-01-05` gives "Return by 5 Jan".
  const day = parseLocalDate(returnBy)
  return day ? `Return by ${formatDate(day, { day: 'numeric', month: 'short' })}` : undefined
}
