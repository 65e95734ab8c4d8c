/*
 * Sends somebody's typed account of a birthday to the server function and hands back what the
 * caller may show for checking. The answer is narrowed again here: gifts without a name and
 * repeated or blank warnings are dropped before the limits apply, and a refusal becomes a thrown
 * error.
 */
import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { longestText, mostGifts, namedGifts, type ReceivedGiftProposal } from './received-gift'

export interface ReceivedGiftsAnswer {
  ok: boolean
  error?: string
  gifts?: ReceivedGiftProposal[]
  warnings?: string[]
  message?: string
}

/** Turns somebody's own words into gifts to check. */
export async function organiseReceivedGifts(roomId: string, birthdayYear: number, text: string) {
  // Few people ask for it, so it is loaded then.
  const { parseReceivedGifts } = await import('./parse-received-gifts.functions')
  // Trimmed first, so that blanks at the start don't use up longestText.
  const data = { roomId, birthdayYear, text: cutText(text.trim(), longestText) }
  return giftsToCheck(await parseReceivedGifts({ data }))
}

export function giftsToCheck({ ok, error, gifts, warnings, message }: ReceivedGiftsAnswer) {
  if (!ok) throw new Error(error || 'Could not organise those gifts.')
  return {
    gifts: namedGifts(gifts ?? []).slice(0, mostGifts),
    warnings: [...new Set((warnings ?? []).map((warning) => collapseWhitespace(warning, 180)))]
      .filter(Boolean)
      .slice(0, 6),
    message: collapseWhitespace(message, 260) || undefined,
  }
}
