/*
 * Puts gifts and expenses into one list, has it grouped by the year each will move to, and renders
 * one line per year. Without late additions it renders nothing.
 */
import type { PlanningView } from '~/app/planning/use-planning'
import { Section } from '~/app/ui/page/section'
import { groupAddedSince } from './added-since'

/** Names what somebody added to a Christmas that was over already, and where it goes. */
export function GiftsAddedSince({ planning, nextYear }: { planning: PlanningView; nextYear: number }) {
  const { activeYear, christmasItems, expenseItems } = planning
  // The chosen next year is a cap, so the groups follow the form: something added for 2028 is
  // listed under 2027 while 2027 is the year typed.
  const groups = groupAddedSince([...christmasItems, ...expenseItems], activeYear, nextYear)
  if (groups.length === 0) return null
  return (
    <Section title={`Added since Christmas ${activeYear}`}>
      <ul className="grid gap-2 wrap-anywhere">
        {groups.map(({ year, gifts }) => (
          <li key={year}>
            <strong>Goes to Christmas {year}:</strong> {gifts.map(({ name }) => name).join(', ')}
          </li>
        ))}
      </ul>
      <p className="mt-2 text-support text-muted-foreground">
        If you have given one already, mark it as given first: then it stays with Christmas {activeYear}.
      </p>
    </Section>
  )
}
