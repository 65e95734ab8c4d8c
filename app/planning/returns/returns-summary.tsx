/*
 * Puts the state of the returns into a heading and one sentence, both chosen from the sizes of the
 * groups that sortReturns made.
 */
import { countOf } from '~/app/core/text/count-of'
import type { Item } from '../records'
import type { sortReturns } from './return-dates'
import './returns-summary.css'

type Returns = ReturnType<typeof sortReturns<Item>>

export function ReturnsSummary(returns: Returns) {
  return (
    <section className="returns-summary" data-attention={returns.attention.length > 0}>
      <h2 className="font-display text-section">{headingOf(returns)}</h2>
      <p className="text-small">{explanationOf(returns)}</p>
    </section>
  )
}

function headingOf({ attention, open }: Returns) {
  if (attention.length > 0) {
    return `${countOf(attention.length, 'return needs', 'returns need')} attention`
  }
  return open.length > 0 ? 'Nothing needs return attention' : 'No open returns'
}

/**
 * Urgent returns are also in attention, so they must be asked about first. With one urgent return
 * and two awaiting refunds, the heading counts 3 and this sentence counts 1. Past the second check
 * nothing needs attention, so all open returns are in later.
 */
function explanationOf({ urgent, attention, later }: Returns) {
  if (urgent.length > 0) {
    return `${countOf(urgent.length, 'return deadline is', 'return deadlines are')} due within 7 days or already overdue.`
  }
  if (attention.length > 0) {
    return 'Returned gifts and pending refunds stay visible here until they are finished.'
  }
  if (later.length > 0) {
    return `${countOf(later.length, 'return still has', 'returns still have')} more than 7 days left.`
  }
  return 'Returns from every plan and your Gift Stash stay here until the refund has arrived.'
}
