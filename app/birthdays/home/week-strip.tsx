/*
 * Sums up the nearest birthdays in a title and a detail line, beside a button that leaves View all
 * to the page. describeWeek makes the text and needs rows sorted with the soonest first, as it
 * takes the first row for the next birthday and the first two of the week for the detail.
 */
import { dayOf } from '~/app/planning/people/birthday'
import { Button } from '~/app/ui/button'
import type { BirthdayRow } from './birthday-rows'
import './week-strip.css'

interface WeekStripProps {
  /** Everybody's next birthday, whatever the list shows. */
  rows: BirthdayRow[]
  onViewAll: () => void
}

/** The coming week in one line. */
export function WeekStrip({ rows, onViewAll }: WeekStripProps) {
  const { title, detail } = describeWeek(rows)
  return (
    <section aria-label="This week" className="week-strip">
      <div>
        <h2>{title}</h2>
        <p>{detail}</p>
      </div>
      <Button variant="ghost" onClick={onViewAll}>
        View all
      </Button>
    </section>
  )
}

export function describeWeek(rows: readonly Pick<BirthdayRow, 'room' | 'occurrence'>[]) {
  const [next] = rows
  if (!next) return { title: 'Your birthday calendar is ready', detail: 'Add a birthday to start planning' }
  // Today and the seven days after it: seen from 1 May, the 8th counts and the 9th doesn't.
  const thisWeek = rows.filter(({ occurrence }) => occurrence.days <= 7)
  if (thisWeek.length === 0)
    return { title: `Next birthday: ${next.room.name}`, detail: dayOf(next.occurrence) }
  return {
    title: `${thisWeek.length} ${thisWeek.length === 1 ? 'birthday' : 'birthdays'} coming up this week`,
    detail: thisWeek
      .slice(0, 2)
      .map(({ room, occurrence }) => `${room.name} · ${dayOf(occurrence)}`)
      .join('   •   '),
  }
}
