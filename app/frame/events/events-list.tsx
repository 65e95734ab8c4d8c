/*
 * Shows links to the two planners and, below them, the saved events of the household. The events
 * are asked for with the household's id from the planning space, so the second query waits on the
 * answer of the first. Links report a click through onChoose, with which EventsPanel closes.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { Cake, CalendarDays, Gift, Heart } from 'lucide-react'
import { formatDay } from '~/app/core/calendar/format-date'
import { isMissing } from '~/app/core/network/is-missing'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { allUpcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import { Button } from '~/app/ui/button'
import './events-list.css'

interface EventsListProps {
  onChoose: () => void
}

const planners = [
  { mode: 'christmas', label: 'Christmas', to: '/christmas', Icon: Gift },
  { mode: 'birthday', label: 'Birthdays', to: '/birthdays', Icon: Cake },
] as const

export function EventsList({ onChoose }: EventsListProps) {
  return (
    <nav aria-label="Your events">
      <h3 className="events-group">Planners</h3>
      {planners.map(({ mode, label, to, Icon }) => (
        <Link
          key={mode}
          to={to}
          className="events-row"
          onClick={() => {
            setPlanningMode(mode)
            onChoose()
          }}
        >
          <Icon />
          {label}
        </Link>
      ))}
      <h3 className="events-group">My events</h3>
      <SavedEvents onChoose={onChoose} />
    </nav>
  )
}

function SavedEvents({ onChoose }: EventsListProps) {
  const space = useQuery(planningSpaceQuery)
  // The id is undefined until the space is there. The hook is called all the same, as hooks must
  // run on each render.
  const occasions = useQuery(allUpcomingOccasionsQuery(space.data?.household.id))
  // Retry asks only for the first one missing. If both are, that is the space, whose id the other
  // needs.
  const failed = [space, occasions].find(isMissing)
  if (failed) {
    return (
      <div role="alert" className="events-note">
        Couldn't load saved events.
        <Button variant="link" size="sm" onClick={() => failed.refetch()}>
          Retry
        </Button>
      </div>
    )
  }
  // Failure is handled above, or a query that failed without data would seem to be loading still.
  if (!space.data) return <p className="events-note">Loading events…</p>
  if (!occasions.data) return <p className="events-note">Loading saved events…</p>
  // Archived events go before the count, so a household with nothing else reads that there are
  // none yet.
  const saved = occasions.data.filter((occasion) => !occasion.archived_at)
  if (!saved.length) return <p className="events-note">No other events yet.</p>
  // The aria-label replaces the link's text for screen readers, so the date is tied on again
  // through aria-describedby.
  return saved.map(({ id, name, occasion_date, occasion_type }) => (
    <Link
      key={id}
      to="/occasion/$occasionId"
      params={{ occasionId: id }}
      className="events-row"
      title={name}
      aria-label={`Open ${name}`}
      aria-describedby={`event-date-${id}`}
      onClick={onChoose}
    >
      {occasion_type === 'wedding' ? <Heart /> : <CalendarDays />}
      <span>
        <span className="events-name">{name}</span>
        <span id={`event-date-${id}`} className="events-date">
          {formatDay(occasion_date) ?? 'No date'}
        </span>
      </span>
    </Link>
  ))
}
