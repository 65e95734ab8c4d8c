/*
 * Draws the upcoming birthdays with filter chips and a button to see more. The chosen filter and
 * the show-all switch live in `view`, which the parent supplies; this component filters the rows
 * with them, shortens the result and reports clicks back. If no row is left, it tells an empty
 * result from having no people at all, and offers to add someone in the second case.
 */
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import { BirthdayRowCard } from './birthday-row-card'
import { type BirthdayRow, filterBirthdayRows } from './birthday-rows'
import type { useBirthdayList } from './use-birthday-list'
import './birthday-list.css'

/**
 * `as const` keeps the values as literal types and not plain strings. The chips appear in this
 * order.
 */
const FILTERS = [
  { value: 'all', label: 'Everyone', title: 'Upcoming birthdays' },
  { value: 'month', label: 'This month', title: 'Birthdays this month' },
  { value: 'todo', label: 'Needs gifts', title: 'Birthdays needing gifts' },
] as const

interface BirthdayListProps {
  rows: BirthdayRow[]
  view: ReturnType<typeof useBirthdayList>
  today: Date
  hasPeople: boolean
  onAdd: () => void
}

export function BirthdayList({ rows, view, today, hasPeople, onAdd }: BirthdayListProps) {
  const { filter, showAll } = view
  const found = filterBirthdayRows(rows, filter, today)
  // Five rows under 'all' exceed the limit and bring up the button. Another filter shows it even
  // without a match, as the empty notice tells people to use View all.
  const hasMore = found.length > atFirst || filter !== 'all'
  // While `showAll` is off, 6 rows are cut to the first 4; an undefined end makes slice return
  // them all.
  return (
    <Section
      ref={view.list}
      id="birthday-upcoming"
      title={FILTERS.find(({ value }) => value === filter)?.title}
      controls={
        hasMore && (
          <Button variant="ghost" className="-mr-4" onClick={view.toggleAll}>
            {filter === 'all' && showAll ? 'Show less' : 'View all'}
          </Button>
        )
      }
    >
      {hasPeople && (
        <fieldset aria-label="Filter birthdays" className="birthday-filters">
          {FILTERS.map(({ value, label }) => (
            <Chip key={value} chosen={value === filter} onClick={() => view.choose(value)}>
              {label}
            </Chip>
          ))}
        </fieldset>
      )}
      {found.length > 0 ? (
        <ul className="person-tags birthday-tags">
          {found.slice(0, showAll ? undefined : atFirst).map((row, position) => (
            <li key={row.room.id}>
              <BirthdayRowCard row={row} position={position} />
            </li>
          ))}
        </ul>
      ) : hasPeople ? (
        <EmptyState missing="person" title="Nothing here right now">
          <p>Try View all to see everyone you are planning for.</p>
        </EmptyState>
      ) : (
        <EmptyState missing="person" title="Add your first birthday">
          <p>Add someone once and their birthday will come back automatically every year.</p>
          <Button onClick={onAdd}>Add birthday</Button>
        </EmptyState>
      )}
    </Section>
  )
}

const atFirst = 4
