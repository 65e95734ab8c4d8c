import { call, readRows } from '~/app/core/backend/data'
import {
  DataIntegrityConflictError,
  requireRevision,
  throwIfIntegrityConflict,
} from '~/app/core/data-integrity/data-integrity'
import type { BirthdayPlan, ReceivedGift } from '../records'
import { namedGifts, type ReceivedGiftProposal } from './received-gift'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    complete_birthday_wrap_up_checked: unknown
  }
}

interface WrapUp {
  planId: string
  expectedUpdatedAt: string | null
  householdId: string
  roomId: string
  birthdayYear: number
  /** The day on which it is done, where the person is who does it. */
  completedDate: string
  proposals: readonly ReceivedGiftProposal[]
  source: ReceivedGift['source']
}

/** Keeps the received gifts and closes the wrap-up, if the plan still is as it was last seen. */
async function completeBirthdayWrapUp(wrapUp: WrapUp) {
  const { planId, householdId, roomId, birthdayYear, completedDate, proposals, source } = wrapUp
  const revision = requireRevision(wrapUp.expectedUpdatedAt, 'birthday-plan')
  if (!/^\d{4}-\d{2}-\d{2}$/.test(completedDate)) {
    throw new Error('Birthday wrap-up completion date is invalid.')
  }
  const rows = buildReceivedGiftRows(householdId, roomId, birthdayYear, proposals, source)
  try {
    await call('complete_birthday_wrap_up_checked', {
      _plan_id: planId,
      _expected_updated_at: revision,
      _household_id: householdId,
      _room_id: roomId,
      _birthday_year: birthdayYear,
      _received_gifts: rows,
      _source: source,
      _completed_date: completedDate,
    })
  } catch (error) {
    throwIfIntegrityConflict(error, 'birthday-plan')
  }
}

export function buildReceivedGiftRows(
  householdId: string,
  roomId: string,
  birthdayYear: number,
  proposals: readonly unknown[],
  source: ReceivedGift['source'],
) {
  if (!Number.isInteger(birthdayYear) || birthdayYear < 2020 || birthdayYear > 2100) {
    throw new Error('Birthday year is invalid.')
  }
  return namedGifts(proposals).map((gift) => ({
    household_id: householdId,
    room_id: roomId,
    birthday_year: birthdayYear,
    gift_name: gift.giftName,
    exact_product: gift.exactProduct || null,
    brand: gift.brand || null,
    product_family: gift.productFamily || null,
    variant_detail: gift.variantDetail || null,
    giver_name: gift.giverName || null,
    reaction: gift.reaction || null,
    notes: gift.notes || null,
    source,
    confirmed: true,
  }))
}

/** Somebody else has wrapped the birthday up meanwhile. The gifts that they didn't note can still be added. */
export class WrappedUpMeanwhile extends Error {
  override name = 'WrappedUpMeanwhile'
  constructor(
    readonly plan: BirthdayPlan,
    readonly missing: ReceivedGiftProposal[],
  ) {
    super('This birthday was wrapped up on another device.')
  }
}

/**
 * Saves what an open wrap-up holds, whatever happened to its plan since. A new budget or a snooze doesn't matter, and
 * gifts of an earlier try whose answer got lost aren't saved again.
 */
export async function saveWrapUp(wrapUp: WrapUp) {
  try {
    return await completeBirthdayWrapUp(wrapUp)
  } catch (error) {
    if (!(error instanceof DataIntegrityConflictError)) throw error
    const [plan] = await readRows('birthday_plans', { where: { id: wrapUp.planId } })
    if (!plan) throw error
    if ((plan.wrap_up_status ?? 'pending') === 'pending') {
      return completeBirthdayWrapUp({ ...wrapUp, expectedUpdatedAt: plan.updated_at })
    }
    const missing = notAmong(
      await readRows('received_gifts', {
        columns: ['gift_name', 'giver_name'],
        where: { room_id: wrapUp.roomId, birthday_year: wrapUp.birthdayYear },
      }),
      wrapUp.proposals,
    )
    if (missing.length > 0) throw new WrappedUpMeanwhile(plan, missing)
  }
}

type Known = Pick<ReceivedGift, 'gift_name' | 'giver_name'>

/** The gifts that aren't known by the same name from the same giver; two alike need two. */
export function notAmong(known: readonly Known[], gifts: readonly ReceivedGiftProposal[]) {
  const left = known.map(({ gift_name, giver_name }) => keyOf(gift_name, giver_name))
  return gifts.filter(({ giftName, giverName }) => {
    const place = left.indexOf(keyOf(giftName, giverName))
    if (place >= 0) left.splice(place, 1)
    return place < 0
  })
}

const keyOf = (gift: string, giver: string | null) => `${gift}\n${giver ?? ''}`.toLowerCase()
