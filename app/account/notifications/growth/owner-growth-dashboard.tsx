/*
 * Draws the owner's panel of totals and recent events, fetched anew every five seconds and when
 * the window regains focus. The query's state picks between an error with a retry, a loading line
 * and Growth, which gets the snapshot and the refetch for its own button. BrowserAlerts stands
 * apart from the query: it asks for the permission that follow-growth checks before it shows a
 * browser notification.
 */
import { useQuery } from '@tanstack/react-query'
import { RefreshCw } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { useOnce } from '~/app/ui/use-once'
import { getOwnerGrowthSnapshot } from './growth.functions'
import { formatActivityTime, GROWTH_EVENT_LABELS, type OwnerGrowthSnapshot } from './growth-event'
import './owner-growth-dashboard.css'

/**
 * The header tells the reader this number in words, so the two have to change together.
 */
const OWNER_DASHBOARD_REFRESH_MS = 5_000
const MAX_LISTED_EVENTS = 15

/** How the service grows. Nobody but its owner sees any of it. */
export function OwnerGrowthDashboard() {
  // When a refetch fails, data still holds the last snapshot, but isError is tested first, so the
  // error takes the place of the totals until a fetch succeeds.
  const { data, isError, refetch } = useQuery({
    queryKey: ['owner-growth-snapshot'],
    // Called without arguments, or the query's own context would be passed on as the server
    // function's options.
    queryFn: () => getOwnerGrowthSnapshot(),
    refetchInterval: OWNER_DASHBOARD_REFRESH_MS,
    refetchOnWindowFocus: 'always',
    retry: 1,
  })
  return (
    <section aria-label="Private owner growth notifications" className="growth">
      <header>
        <p>Private owner dashboard</p>
        <h2 className="font-display text-section">Live signups & notifications</h2>
        <p>
          Totals refresh every 5 seconds. New-event alerts appear while you are using Tovera. No customer
          names or email addresses are displayed.
        </p>
      </header>
      {isError && (
        <div role="alert" className="growth-failed">
          <p>We couldn't load the private totals.</p>
          <Button variant="outline" onClick={() => refetch()}>
            Try again
          </Button>
        </div>
      )}
      {!isError && !data && <p role="status">Loading verified totals…</p>}
      {!isError && data && <Growth snapshot={data} onRefresh={refetch} />}
      <BrowserAlerts />
      <p>
        Background phone notifications require separate Android push configuration. Browser alerts are not
        guaranteed when the app is closed.
      </p>
    </section>
  )
}

interface GrowthProps {
  snapshot: OwnerGrowthSnapshot
  onRefresh: () => Promise<unknown>
}

function Growth({ snapshot, onRefresh }: GrowthProps) {
  const [isRefreshing, once] = useOnce()
  // last24Hours lacks the types that had no event in that time, as the database groups just the
  // rows it finds; hence the fallback to 0 for guest_upgraded.
  const { registered, guests, newsletter, guestUpgradesTracked, last24Hours, events, updatedAt } = snapshot
  // Registered and guest accounts are split by one flag in the database and don't overlap, so 40
  // and 60 make 100 in all. The keys serve as labels and as React keys, so they have to differ.
  const totals = {
    'Registered users': registered,
    'Guest accounts': guests,
    'Total accounts': registered + guests,
    'Newsletter subscribers': newsletter,
  }
  return (
    <>
      <dl className="growth-totals">
        {Object.entries(totals).map(([words, count]) => (
          <div key={words}>
            <dt>{words}</dt>
            <dd className="font-display text-count">{count.toLocaleString('en-GB')}</dd>
          </div>
        ))}
      </dl>
      <p>
        Guests who registered: <b>{guestUpgradesTracked}</b> since tracking started, including{' '}
        <b>{last24Hours.guest_upgraded ?? 0}</b> in the last 24 hours.
      </p>
      <header className="growth-activity">
        <h3 className="font-display text-tile">Recent activity</h3>
        <Button
          variant="ghost"
          className="-mr-3"
          busy={isRefreshing && 'Refreshing…'}
          onClick={() => once(onRefresh)}
        >
          <RefreshCw />
          Refresh
        </Button>
      </header>
      {events.length > 0 ? (
        <ul className="growth-events">
          {events.slice(0, MAX_LISTED_EVENTS).map(({ id, type, at }) => (
            <li key={id}>
              {GROWTH_EVENT_LABELS[type]}
              <time dateTime={at}>{formatActivityTime(at)}</time>
            </li>
          ))}
        </ul>
      ) : (
        <p>No events yet. Existing accounts are included in totals, not in recent activity.</p>
      )}
      <p>Last checked: {formatActivityTime(updatedAt)}. Guest accounts may be inactive.</p>
    </>
  )
}

/** Asked for once: a browser that was told no doesn't ask again. */
function BrowserAlerts() {
  // The button appears for 'default' alone. A browser without notifications, or one that has
  // already been answered, gets none.
  const [permission, setPermission] = useState(() =>
    'Notification' in window ? Notification.permission : 'unsupported',
  )
  const [answer, setAnswer] = useState('')
  const ask = async () => {
    // A request that fails counts as unanswered, which leaves the button in place for another try.
    const given = await Notification.requestPermission().catch(() => 'default' as const)
    setPermission(given)
    setAnswer(
      given === 'granted'
        ? 'Alerts are enabled while Tovera is open on this device.'
        : 'Browser alerts were not enabled. In-app alerts still work.',
    )
  }
  return (
    <>
      {permission === 'default' && (
        <Button variant="secondary" className="w-full" onClick={ask}>
          Enable browser alerts on this device
        </Button>
      )}
      <p role="status" className="empty:hidden">
        {answer}
      </p>
    </>
  )
}
