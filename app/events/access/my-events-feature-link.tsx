import { Link } from '@tanstack/react-router'
import { CalendarDays } from 'lucide-react'
import { LinkRow } from '~/app/ui/page/link-row'
import { useMyEventsAccess } from './use-my-events-access'
import './my-events-feature-link.css'

interface MyEventsFeatureLinkProps {
  /** `all-plans` is one of the plan cards. */
  appearance?: 'feature' | 'all-plans'
}

/** The way into My Events, for accounts that have it. */
export function MyEventsFeatureLink({ appearance = 'feature' }: MyEventsFeatureLinkProps) {
  const { access } = useMyEventsAccess()
  const nothingToAdd = { url: '', title: '' }
  if (appearance === 'all-plans' && (access === 'enabled' || access === 'checking')) {
    return (
      <Link
        to="/my-events"
        search={nothingToAdd}
        data-plan="events"
        // Its place is kept, so that nothing below moves when the answer comes.
        className={access === 'checking' ? 'invisible' : undefined}
      >
        <span>🎉</span>
        <strong className="font-display text-tile">My Events</strong>
        Plan days out, track tickets and see what to book on payday.
      </Link>
    )
  }
  if (access !== 'enabled' || appearance === 'all-plans') return null
  return (
    <section aria-label="My Events feature">
      <h2 className="mb-heading font-display text-section">Events and days out</h2>
      <Link to="/my-events" search={nothingToAdd} className="link-row events-band">
        <LinkRow icon={<CalendarDays />} title="My Events">
          Keep the days out you want to book together with tickets and dates.
        </LinkRow>
      </Link>
    </section>
  )
}
