import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { Button } from '~/app/ui/button'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { useMyEventsAccess } from './access/use-my-events-access'
import { EventsPlanner } from './events-planner'

/** Days out, private to one account: what to book, what is booked, and when. */
export function MyEventsPage() {
  const { id } = useSignedInUser()
  const { access, checkAgain } = useMyEventsAccess()
  if (access === 'checking') {
    return (
      <p role="status" className="text-muted-foreground">
        Checking your private My Events access…
      </p>
    )
  }
  return (
    <>
      <PageBar back={<BackLink to="/settings">Back to Account</BackLink>} />
      {access === 'enabled' ? <EventsPlanner key={id} userId={id} /> : <PageTitle title="My Events" />}
      {access === 'denied' && <p>My Events is not enabled for this account.</p>}
      {access === 'unavailable' && (
        <div>
          <p role="alert">Couldn't verify access right now. Your private events have not been loaded.</p>
          <Button variant="outline" className="mt-4" onClick={checkAgain}>
            Retry access check
          </Button>
        </div>
      )}
    </>
  )
}
