/*
 * Lets the owner create an invitation link to the wishlist and see and end the access that others
 * have. The sheet gives useShareAccess the server calls for creating, revoking and cancelling, and
 * the resulting access object goes both to ShareSheet and to the rows below. WhoCanSee reads the
 * viewers and unused links with its own query, under the same key that the hook was given. Each
 * row asks for confirmation before it calls back into the access object.
 */
import { useQuery } from '@tanstack/react-query'
import { ShieldCheck, Trash2, UserMinus } from 'lucide-react'
import { formatDate, formatDateTime } from '~/app/core/calendar/format-date'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { SettingText } from '~/app/ui/page/setting-row'
import { AccessUnknown, CheckingAccess, EndAccessButton } from '../../access/access-list'
import type { PendingShareInvite, ShareViewer } from '../../access/share-access'
import { ShareSheet } from '../../access/share-sheet'
import { type ShareAccess, useShareAccess } from '../../access/use-share-access'
import '../../households/member-row.css'
import './sharing.css'

/**
 * Imported at the first call; later calls get the same module again, so it costs nothing to go
 * through here each time.
 */
const accessFunctions = () => import('../wishlist-access.functions')

/**
 * Kept outside the components so that the hook and WhoCanSee use one key. With two different keys,
 * whatever the hook does to the cached list would miss the one on display.
 */
const accessQuery = {
  queryKey: ['personal-wishlist-share-controls'],
  queryFn: async () => (await accessFunctions()).listPersonalWishlistShareControls(),
}

/** Lets one registered account after another look at the wishlist, and says who can. */
export function WishlistShareSheet(state: OpenState) {
  const access = useShareAccess({
    queryKey: accessQuery.queryKey,
    create: async () => {
      const { createPersonalWishlistShare } = await import('../wishlist-sharing.functions')
      // The token is taken out of the answer, so that callers get the finished link instead of the
      // bare token.
      const { token, ...made } = await createPersonalWishlistShare()
      // Without a token no address is built and link keeps the empty value. With the token abc it
      // becomes the public origin followed by /wishlist-invite/abc, the path that
      // WishlistInvitePage reads its token from.
      return { ...made, link: token && `${getPublicAppOrigin()}/wishlist-invite/${token}` }
    },
    // Only the viewer is named, because the server function takes the caller as the owner.
    revoke: async (viewerUserId) =>
      (await accessFunctions()).revokePersonalWishlistAccess({ data: { viewerUserId } }),
    // Takes the id of the invitation, not the token in its link.
    cancel: async (inviteId) =>
      (await accessFunctions()).cancelPersonalWishlistInvite({ data: { inviteId } }),
    message: {
      title: 'A Personal Wishlist has been shared with you',
      text: `Sign in or create a Tovera account to privately view this wishlist. This one-time invitation expires after ${invitationLifetime.other} if unused.`,
    },
    texts: {
      shareFailed: "Couldn't share the wishlist link",
      removed: 'Wishlist access removed',
      removeFailed: "Couldn't remove wishlist access",
    },
  })
  return (
    <ShareSheet
      {...state}
      shared="wishlist"
      access={access}
      title="Share your Personal Wishlist"
      description="Create a private, one-time invitation and stay in control of access afterward."
      reach="Redeeming the link grants ongoing read-only access to this wishlist only. You can remove that access at any time. Your household, spending and account pages stay private."
    >
      <WhoCanSee access={access} />
    </ShareSheet>
  )
}

function WhoCanSee({ access }: { access: ShareAccess }) {
  // When the first load fails, isPending is false and both lists are empty, so only the error
  // notice shows: the sentence that nobody has access is held back, since an unknown answer isn't
  // an empty one. When a later load fails, the rows from the last good answer stay below the
  // notice.
  const { data, isPending, isError, isFetching, refetch } = useQuery(accessQuery)
  const { viewers = [], pendingInvites = [] } = data ?? {}
  return (
    <section aria-labelledby="who-can-see">
      <h3 id="who-can-see" className="flex items-center gap-2 font-display text-section">
        <ShieldCheck className="text-primary-deep" />
        Who can see your list
      </h3>
      <p className="text-small text-muted-foreground">
        Access is account-specific. Removing it does not reveal or change any private gift purchases the
        viewer may already have made.
      </p>
      {isError && <AccessUnknown isFetching={isFetching} refetch={refetch} />}
      {isPending ? (
        <CheckingAccess>Checking sharing access…</CheckingAccess>
      ) : (
        <>
          {viewers.length > 0 && (
            <ul className="setting-rows mt-3">
              {viewers.map((viewer) => (
                <ViewerRow key={viewer.viewerUserId} viewer={viewer} access={access} />
              ))}
            </ul>
          )}
          {pendingInvites.length > 0 && (
            <>
              <h4 className="mt-4 mb-1 text-small font-bold">Unused links</h4>
              <ul className="setting-rows">
                {pendingInvites.map((invite) => (
                  <UnusedLinkRow key={invite.inviteId} invite={invite} access={access} />
                ))}
              </ul>
            </>
          )}
          {!isError && viewers.length + pendingInvites.length === 0 && (
            <p className="mt-3">Nobody else currently has access and there are no unused invitation links.</p>
          )}
        </>
      )}
    </section>
  )
}

/**
 * The access object has one removing value for both kinds of row. The row whose id equals it shows
 * that it is ending, while any value at all disables the button in every row, so a second removal
 * can't be started from here meanwhile.
 */
function ViewerRow({ viewer, access }: { viewer: ShareViewer; access: ShareAccess }) {
  const { viewerUserId, viewerLabel, grantedAt } = viewer
  // Without a grant date this stays empty and the row says only that there is read-only access.
  // The year is left out of the date.
  const since = grantedAt && formatDate(new Date(grantedAt), { day: 'numeric', month: 'short' })
  return (
    <li className="member-row">
      <SettingText title={viewerLabel} detail={`Has read-only access${since ? ` · since ${since}` : ''}`} />
      <ConfirmDestructiveAction
        trigger={
          <EndAccessButton
            aria-label={`Remove ${viewerLabel}'s wishlist access`}
            icon={<UserMinus />}
            isEnding={access.removing === viewerUserId}
            disabled={!!access.removing}
          />
        }
        title={`Remove ${viewerLabel}'s access?`}
        description="They will no longer be able to open your Personal Wishlist. Any private purchase they already added to their own gift plan stays private and is not deleted."
        confirmLabel="Remove access"
        onConfirm={() => access.removeViewer(viewerUserId)}
      />
    </li>
  )
}

/**
 * Compares the invitation's id with the same removing value that ViewerRow compares with a
 * viewer's id, so cancelling a link also blocks removing a viewer until it is done.
 */
function UnusedLinkRow({ invite, access }: { invite: PendingShareInvite; access: ShareAccess }) {
  return (
    <li className="member-row">
      <p className="grow">Expires {formatDateTime(new Date(invite.expiresAt))}</p>
      <ConfirmDestructiveAction
        trigger={
          <EndAccessButton
            aria-label="Cancel unused wishlist invitation"
            icon={<Trash2 />}
            isEnding={access.removing === invite.inviteId}
            disabled={!!access.removing}
          />
        }
        title="Cancel this unused link?"
        description="Anyone who has this particular invitation link will no longer be able to redeem it. Existing shared access is unaffected."
        confirmLabel="Cancel link"
        onConfirm={() => access.cancelLink(invite.inviteId)}
      />
    </li>
  )
}
