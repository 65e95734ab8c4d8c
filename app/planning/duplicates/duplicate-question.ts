/*
 * Lets code that saves something ask the user about a duplicate without knowing which component
 * shows the question. The question travels as a cancelable window event that carries a callback,
 * and a listener claims it by cancelling the event. The asker awaits the decision, or gets
 * "save_anyway" when nobody claims it.
 */
import type { DuplicateMatch } from './duplicate-match'

export const DUPLICATE_PREVENTION_EVENT = 'tovera:duplicate-prevention'

export type DuplicateDecision = 'use_existing' | 'save_anyway'

interface Existing {
  existingId: string
  existingLabel: string
  /**
   * Here it changes nothing but the wording: a surer match is put more firmly.
   */
  highConfidence: boolean
}

export type DuplicateQuestion =
  | (Existing & { kind: 'person'; reason: 'same_person'; isOffList: boolean })
  | (Existing & {
      kind: 'gift'
      reason: DuplicateMatch['reason']
      status: string
      scope: 'recipient' | 'stash' | 'inbox' | 'shared_plan'
    })

export type DuplicatePreventionRequest = DuplicateQuestion & {
  respond: (decision: DuplicateDecision) => void
}

/**
 * Gives listeners on the window the typed detail, without a cast.
 */
declare global {
  interface WindowEventMap {
    [DUPLICATE_PREVENTION_EVENT]: CustomEvent<DuplicatePreventionRequest>
  }
}

/** Asks whoever shows the question; when nobody does, the save goes on. */
export async function askDuplicateDecision(question: DuplicateQuestion): Promise<DuplicateDecision> {
  // Where there is no window, nobody can be asked.
  if (typeof window === 'undefined') return 'save_anyway'
  return new Promise((respond) => {
    const detail: DuplicatePreventionRequest = { ...question, respond }
    const asked = new CustomEvent(DUPLICATE_PREVENTION_EVENT, { detail, cancelable: true })
    // Listeners run before dispatchEvent returns, and it returns false once one of them has called
    // preventDefault. So the claim has to be made at once, while the answer may come later.
    const isClaimed = !window.dispatchEvent(asked)
    if (!isClaimed) respond('save_anyway')
  })
}

/** The question as the dialog puts it. */
export function describeDuplicateRequest(question: DuplicateQuestion) {
  const label = `“${question.existingLabel}”`
  if (question.kind === 'person') {
    if (question.isOffList)
      return `${label} isn’t on your list any more, but is still kept secret. Use their existing entry to bring them back. Somebody new called ${label} is kept secret from the same people until you change that.`
    return question.highConfidence
      ? `You already have someone called ${label} with the same birthday. Use their existing entry unless this is someone else.`
      : `You already have someone called ${label}. If this is a different person with the same name, you can still add them.`
  }
  const found = `${label}.${question.status === 'bought' ? ' The existing gift is already marked Bought.' : ''}`
  if (question.scope === 'stash' || question.scope === 'inbox') {
    const place = question.scope === 'stash' ? 'Gift Stash' : 'Gift Inbox'
    return `A similar gift is already in your ${place}: ${found} Use it, or save another copy if you genuinely need both.`
  }
  // Gifts of a person and of a shared plan are worded alike.
  return question.highConfidence
    ? `This looks like the same saved product: ${found} Use the existing gift, or save another copy if both are intentional.`
    : `A similar gift is already saved: ${found} Check the existing gift first, or save another if both are intentional.`
}
