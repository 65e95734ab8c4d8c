import { useQuery } from '@tanstack/react-query'
import { UserMinus, X } from 'lucide-react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SettingText } from '~/app/ui/page/setting-row'
import { AccessUnknown, CheckingAccess, EndAccessButton } from '../access/access-list'
import type { ShareAccess } from '../access/use-share-access'
import { occasionAccessQuery } from './shared-occasion'
import '../households/member-row.css'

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
  const { data, isPending, isError, isFetching, refetch } = useQuery(occasionAccessQuery(occasionId))
  if (isPending) return <CheckingAccess>Checking access…</CheckingAccess>
  if (isError || !data.ok) return <AccessUnknown isFetching={isFetching} refetch={refetch} />
  const { viewers = [], pendingInvites = [] } = data
  if (viewers.length + pendingInvites.length === 0) return <p>Nobody else has access yet.</p>
  return (
    <ul className="setting-rows">
      {viewers.map(({ viewerUserId, viewerLabel }) => (
        <li key={viewerUserId} className="member-row">
          <SettingText title={viewerLabel} detail="Read-only access" />
          <ConfirmDestructiveAction
            trigger={
              <EndAccessButton
                aria-label={`Remove ${viewerLabel}`}
                icon={<UserMinus />}
                isEnding={access.removing === viewerUserId}
                disabled={!!access.removing}
              >
                Remove
              </EndAccessButton>
            }
            title={`Remove ${viewerLabel}’s access?`}
            description="They will no longer be able to open this occasion. The occasion and gifts stay unchanged."
            confirmLabel="Remove access"
            onConfirm={() => access.removeViewer(viewerUserId)}
          />
        </li>
      ))}
      {pendingInvites.map(({ inviteId, expiresAt }) => (
        <li key={inviteId} className="member-row">
          <SettingText title="Unused invitation" detail={`Expires ${formatDateTime(new Date(expiresAt))}`} />
          <ConfirmDestructiveAction
            trigger={
              <EndAccessButton
                icon={<X />}
                isEnding={access.removing === inviteId}
                disabled={!!access.removing}
              >
                Cancel
              </EndAccessButton>
            }
            title="Cancel this unused invitation?"
            description="The link will stop working. Existing viewers keep their own access until you remove it separately."
            confirmLabel="Cancel invitation"
            onConfirm={() => access.cancelLink(inviteId)}
          />
        </li>
      ))}
    </ul>
  )
}
