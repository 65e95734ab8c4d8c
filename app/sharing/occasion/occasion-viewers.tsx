/*
 * Shows who can view an occasion and which links are still unused, and lets the owner end either.
 * The outer part gives the heading, the middle one turns the state of the query into a message or
 * a list, and the rows are exported separately so that another list can include them. Reading goes
 * through the query, while removing goes through the access object that the caller passes in.
 */
import { useQuery } from '@tanstack/react-query'
import { UserMinus, X } from 'lucide-react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { AccessRow, AccessUnknown, CheckingAccess } from '../access/access-list'
import type { ShareAccessControls } from '../access/share-access'
import type { ShareAccess } from '../access/use-share-access'
import { occasionAccessQuery } from './shared-occasion'

interface OccasionViewersProps {
  occasionId: string
  access: ShareAccess
}

/** Who can look at the occasion, and the links that nobody has used yet. */
export function OccasionViewers(props: OccasionViewersProps) {
  return (
    <section aria-labelledby="who-can-see">
      <h3 id="who-can-see" className="font-display text-section">
        Who can see this occasion
      </h3>
      <p className="mb-3 text-small text-muted-foreground">
        Access is account-specific and view-only. Removing it does not change the occasion or its gifts.
      </p>
      <Viewers {...props} />
    </section>
  )
}

function Viewers({ occasionId, access }: OccasionViewersProps) {
  // The query is keyed by occasion, so this list and the one for a finished occasion read the same
  // cached answer.
  const { data, isPending, isError, isFetching, refetch } = useQuery(occasionAccessQuery(occasionId))
  // Has to come first: until the first answer there is no data, and the next check reads a field
  // of it.
  if (isPending) return <CheckingAccess>Checking access…</CheckingAccess>
  // Covers a request that failed and an answer that refused. A failed refetch also replaces a list
  // that was shown before, rather than leaving access on screen that may be out of date.
  if (isError || !data.ok) return <AccessUnknown isFetching={isFetching} refetch={refetch} />
  if (!data.viewers?.length && !data.pendingInvites?.length) return <p>Nobody else has access yet.</p>
  return (
    <ul className="setting-rows">
      <ViewerRows {...data} access={access} />
    </ul>
  )
}

type ViewerRowsProps = Pick<ShareAccessControls, 'viewers' | 'pendingInvites'> & { access: ShareAccess }

/**
 * Returns bare rows without a list around them, so the caller must supply the list element.
 * Missing lists count as empty.
 */
export function ViewerRows({ viewers = [], pendingInvites = [], access }: ViewerRowsProps) {
  // One value covers both kinds of row: it holds the user id of a viewer or the id of an
  // invitation. If it is "b", only row "b" shows that it is ending, but the buttons of all these
  // rows are disabled, so a second removal cannot be started from here meanwhile.
  const { removing, removeViewer, cancelLink } = access
  return (
    <>
      {viewers.map(({ viewerUserId, viewerLabel }) => (
        <AccessRow
          key={viewerUserId}
          title={viewerLabel}
          detail="Read-only access"
          end={{
            label: 'Remove',
            'aria-label': `Remove ${viewerLabel}`,
            icon: <UserMinus />,
            isEnding: removing === viewerUserId,
            disabled: !!removing,
          }}
          question={{
            title: `Remove ${viewerLabel}’s access?`,
            description:
              'They will no longer be able to open this occasion. The occasion and gifts stay unchanged.',
            confirmLabel: 'Remove access',
          }}
          onEnd={() => removeViewer(viewerUserId)}
        />
      ))}
      {pendingInvites.map(({ inviteId, expiresAt }) => (
        <AccessRow
          key={inviteId}
          title="Unused invitation"
          detail={`Expires ${formatDateTime(new Date(expiresAt))}`}
          end={{ label: 'Cancel', icon: <X />, isEnding: removing === inviteId, disabled: !!removing }}
          question={{
            title: 'Cancel this unused invitation?',
            description:
              'The link will stop working. Existing viewers keep their own access until you remove it separately.',
            confirmLabel: 'Cancel invitation',
          }}
          onEnd={() => cancelLink(inviteId)}
        />
      ))}
    </>
  )
}
