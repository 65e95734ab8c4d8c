/*
 * Counts what is unfinished in the active Christmas and tells what happens to each kind once the
 * next one starts. The three counts come from the same list, without the late additions, which
 * move on and so aren't left open here.
 */
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { countOf } from '~/app/core/text/count-of'
import { sortReturns } from '~/app/planning/returns/return-dates'
import type { PlanningView } from '~/app/planning/use-planning'
import { selectWrappingPile } from '~/app/planning/wrapping/wrapping'
import { Section } from '~/app/ui/page/section'
import { withoutAddedSince } from './added-since'

/** What becomes of the gifts that aren't finished when the next Christmas starts. */
export function OpenGifts({ activeYear, christmasItems }: PlanningView) {
  // Both sides are year-month-day strings, so comparing them as text compares the dates. 25
  // December still counts as to come; from the 26th on this is false.
  const isToCome = localDateString(useCurrentLocalDate()) <= `${activeYear}-12-25`
  const staying = withoutAddedSince(christmasItems, activeYear)
  const toBuy = staying.filter(({ status }) => status !== 'bought').length
  const toWrap = selectWrappingPile(staying).length
  const toReturn = sortReturns(staying).open.length
  // Up to and including Christmas Day the section shows even with nothing open, because of its
  // warning that starting the next one ends this one.
  if (!isToCome && toBuy + toWrap + toReturn === 0) return null
  return (
    <Section title="What is still open">
      <ul className="grid gap-2">
        {isToCome && (
          <li className="font-bold">
            Christmas {activeYear} isn't over yet. Starting the next one ends it now.
          </li>
        )}
        {toBuy > 0 && (
          <li>
            {countOf(toBuy, 'gift')} not bought yet: under Needs sorting you decide what becomes of them.
          </li>
        )}
        {toWrap > 0 && (
          <li>{countOf(toWrap, 'gift')} still to wrap: no longer in Wrapping mode, and counted as given.</li>
        )}
        {toReturn > 0 && <li>{countOf(toReturn, 'return')}: in Returns until the refund has arrived.</li>}
      </ul>
    </Section>
  )
}
