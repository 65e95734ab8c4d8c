/*
 * Draws one month as a grid of day buttons with event counts, lists the events of the chosen day
 * below it, and folds those without a date into a list of their own. The calendar component holds
 * just the month and the chosen day; the lists and counts are worked out from the events at each
 * render, so changed events show without any syncing. The buttons keep no state and report a day
 * or a month back up. Days travel as YYYY-MM-DD text, so a month is the first seven characters of
 * its days.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { formatDate } from '~/app/core/calendar/format-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import type { MyEventView } from '../records'
import { noonOf } from './event-date'
import { describeDay, earliest, neighbourMonth, placesOfMonth, startingDay } from './event-month'
import { getLondonToday } from './london-time'
import './my-events-calendar.css'

interface MyEventsCalendarProps {
  /** In the order in which a day lists them. */
  events: MyEventView[]
  /**
   * SomeEvents hands this straight to map, so the element it returns must carry its own key.
   */
  renderEvent: (event: MyEventView) => ReactNode
}

const weekdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun']

/** A month of days out, then those of one day, then those without one. */
export function MyEventsCalendar({ events, renderEvent }: MyEventsCalendarProps) {
  // The day in London decides what counts as today, whatever time zone the device is set to.
  const today = getLondonToday(useCurrentLocalDate())
  // Worked out once, on mount. Events that arrive later, or a new day at midnight, don't pull the
  // reader away from the month they are looking at.
  const [start] = useState(() => startingDay(events, today))
  const [month, setMonth] = useState(start.slice(0, 7))
  // Null means that no day is chosen, and the section below then asks for one.
  const [chosen, choose] = useState<string | null>(start)
  // Null is a value to look for here: eventsOn(null) finds the events whose date is null.
  const eventsOn = (day: string | null) => events.filter(({ date }) => date === day)
  const undated = eventsOn(null)
  // The check matters, because eventsOn(null) would list the undated events as if they belonged to
  // a day.
  const ofDay = chosen ? eventsOn(chosen) : []

  // The month and the chosen day change together, so the list below can't stay on a day of the
  // month just left. For '2031-05' the test accepts dates that start with '2031-05-'.
  const show = (next: string) => {
    setMonth(next)
    choose(earliest(events, (date) => date.startsWith(`${next}-`)))
  }
  return (
    <>
      <div className="event-calendar">
        <header>
          <h3 aria-live="polite" className="font-display text-tile">
            {longDate(`${month}-01`, { month: 'long', year: 'numeric' })}
          </h3>
          <MonthButton label="Previous month" month={neighbourMonth(month, -1)} onShow={show} />
          <MonthButton label="Next month" month={neighbourMonth(month, 1)} onShow={show} />
        </header>
        <fieldset aria-label={`${longDate(`${month}-01`, { month: 'long', year: 'numeric' })} dates`}>
          {weekdays.map((name) => (
            <span key={name}>{name}</span>
          ))}
          {placesOfMonth(month).map((day, place) =>
            day ? (
              <DayButton
                key={day}
                day={day}
                events={eventsOn(day)}
                isToday={day === today}
                isChosen={day === chosen}
                onChoose={choose}
              />
            ) : (
              // biome-ignore lint/suspicious/noArrayIndexKey: a blank is nothing but its place
              <span key={place} aria-hidden="true" />
            ),
          )}
        </fieldset>
        <footer>
          Numbers show how many events are saved for each day.
          <Button
            variant="outline"
            onClick={() => {
              // This doesn't go through show, which would look for a day among the events. Today
              // is chosen even when nothing is saved for it.
              setMonth(today.slice(0, 7))
              choose(today)
            }}
          >
            Today
          </Button>
        </footer>
      </div>
      <section aria-label="Events on selected day" className="day-events">
        <h3 aria-live="polite" className="font-display text-tile">
          {chosen ? `${longDate(chosen)} (${ofDay.length})` : 'Select a day'}
        </h3>
        {chosen && ofDay.length === 0 && (
          <p className="text-muted-foreground">No events saved for this day.</p>
        )}
        <SomeEvents key={chosen} events={ofDay} atOnce={20} more="on this day" renderEvent={renderEvent} />
      </section>
      {undated.length > 0 && (
        <div className="undated-events">
          <Disclosure size="lg" summary={`Events without a confirmed date (${undated.length})`}>
            <SomeEvents events={undated} atOnce={10} more="undated events" renderEvent={renderEvent} />
          </Disclosure>
        </div>
      )}
    </>
  )
}

interface MonthButtonProps {
  label: 'Previous month' | 'Next month'
  /** Null where the calendar ends. */
  month: string | null
  onShow: (month: string) => void
}

/**
 * A null month disables the button, and the check in onClick also narrows the type for onShow.
 */
const MonthButton = ({ label, month, onShow }: MonthButtonProps) => (
  <Button
    variant="ghost"
    size="icon"
    aria-label={label}
    disabled={!month}
    onClick={() => month && onShow(month)}
  >
    {label === 'Next month' ? <ChevronRight /> : <ChevronLeft />}
  </Button>
)

interface DayButtonProps {
  day: string
  events: MyEventView[]
  isToday: boolean
  isChosen: boolean
  onChoose: (day: string) => void
}

/**
 * A count of 0 becomes undefined, so React leaves data-count out altogether instead of writing a
 * zero. The visible number drops its leading zero: '2031-05-09' gives 9.
 */
const DayButton = ({ day, events, isToday, isChosen, onChoose }: DayButtonProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    aria-current={isToday ? 'date' : undefined}
    data-count={events.length || undefined}
    aria-label={`${longDate(day)}, ${describeDay(events)}`}
    onClick={() => onChoose(day)}
  >
    {Number(day.slice(8))}
  </button>
)

interface SomeEventsProps extends MyEventsCalendarProps {
  atOnce: number
  /** What "Show more" goes on with. */
  more: string
}

/**
 * Grows by atOnce with each click: of 45 events at 20 a time it shows 20, 40, then all 45, and the
 * button tells of 25 and then 5 remaining. The list of a day is keyed by that day, so choosing
 * another starts again at the first 20.
 */
function SomeEvents({ events, atOnce, more, renderEvent }: SomeEventsProps) {
  const [count, setCount] = useState(atOnce)
  return (
    <div className="tickets">
      {events.slice(0, count).map(renderEvent)}
      {events.length > count && (
        <Button variant="outline" onClick={() => setCount(count + atOnce)}>
          Show more {more} ({events.length - count} remaining)
        </Button>
      )}
    </div>
  )
}

/**
 * Noon UTC is formatted in UTC, so the day can't slip to a neighbouring one in the reader's own
 * zone. The time zone is spread in last, which keeps the parts passed in from replacing it.
 */
const longDate = (
  day: string,
  parts: Intl.DateTimeFormatOptions = { day: 'numeric', month: 'long', year: 'numeric' },
) => formatDate(noonOf(day), { ...parts, timeZone: 'UTC' })
