/*
 * Connects the general page for viewing invitations to occasions: it takes the token from the
 * address, supplies the two server calls, and says what the invitation offers. The shared page
 * decides when each call runs and when the text below is shown.
 */
import { useParams } from '@tanstack/react-router'
import { CalendarClock, Eye, Gift } from 'lucide-react'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { storePendingOccasionInvite } from '../invitations/pending-invitations'
import { ViewingInvitationPage } from '../invitations/viewing-invitation-page'

/**
 * The server functions are imported when a call first needs them; later imports get the same
 * loaded module.
 */
const server = () => import('./upcoming-occasion-sharing.functions')

/** Where the link to an occasion of another household leads. */
export function OccasionInvitePage() {
  const { token } = useParams({ from: '/occasion-invite/$token' })
  const data = { token }
  return (
    <ViewingInvitationPage
      token={token}
      inspect={async () => (await server()).inspectUpcomingOccasionInvite({ data })}
      redeem={async () => {
        // The id becomes the page to go to: "abc" gives "/shared-occasion/abc". Without an id the
        // path is empty too, and the viewing hook then reports a failure even if the outcome says
        // ok.
        const { occasionId, ...outcome } = await (await server()).redeemUpcomingOccasionInvite({ data })
        return { ...outcome, path: occasionId && `/shared-occasion/${occasionId}` }
      }}
      opening="Opening the shared occasion…"
      keep={storePendingOccasionInvite}
    >
      <h1 className="font-display text-page">An occasion plan was shared with you</h1>
      <p>
        Sign in or create a registered Tovera account before this one occasion can be revealed. Guest accounts
        cannot open shared occasions.
      </p>
      <ul className="promises">
        <li>
          <Eye />
          This is read-only access to one occasion. It does not add you to the sender’s household or reveal
          their other plans, full recipient profiles, history, spending or account settings.
        </li>
        <li>
          <Gift />
          After you accept, you can see the gifts deliberately shared inside that occasion, including
          recipient names and shopping details.
        </li>
        <li>
          <CalendarClock />
          The link can be redeemed by one account only and expires {invitationLifetime.other} after creation
          if unused.
        </li>
      </ul>
    </ViewingInvitationPage>
  )
}
