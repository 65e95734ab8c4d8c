import { useQuery } from '@tanstack/react-query'
import { CalendarClock, Eye, Share, ShieldCheck, Trash2, UserMinus, UsersRound } from 'lucide-react'
import type { ComponentProps } from 'react'
import { formatDate, formatDateTime } from '~/app/core/calendar/format-date'
import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '~/app/ui/overlays/sheet'
import { SettingText } from '~/app/ui/page/setting-row'
import { OneTimeLink } from '../../access/one-time-link'
import type { PendingShareInvite, ShareViewer } from '../../access/share-access'
import { type ShareAccess, useShareAccess } from '../../access/use-share-access'
import '../../households/member-row.css'
import './sharing.css'

const accessFunctions = () => import('../wishlist-access.functions')

const accessQuery = {
  queryKey: ['personal-wishlist-share-controls'],
  queryFn: async () => (await accessFunctions()).listPersonalWishlistShareControls(),
}

/** Lets one registered account after another look at the wishlist, and says who can. */
export function WishlistShareSheet() {
  const access = useShareAccess({
    queryKey: accessQuery.queryKey,
    create: async () => {
      const { createPersonalWishlistShare } = await import('../wishlist-sharing.functions')
      const { token, ...made } = await createPersonalWishlistShare()
      return { ...made, link: token && `${getPublicAppOrigin()}/wishlist-invite/${token}` }
    },
    revoke: async (viewerUserId) =>
      (await accessFunctions()).revokePersonalWishlistAccess({ data: { viewerUserId } }),
    cancel: async (inviteId) =>
      (await accessFunctions()).cancelPersonalWishlistInvite({ data: { inviteId } }),
    message: {
      title: 'A Personal Wishlist has been shared with you',
      text: 'Sign in or create a Tovera account to privately view this wishlist. This one-time invitation expires after 12 hours if unused.',
    },
    texts: {
      shareFailed: "Couldn't share the wishlist link",
      removed: 'Wishlist access removed',
      removeFailed: "Couldn't remove wishlist access",
    },
  })
  return (
    <Sheet>
      <SheetTrigger asChild>
        <Button variant="outline">
          <Share />
          Share
        </Button>
      </SheetTrigger>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>Share your Personal Wishlist</SheetTitle>
          <SheetDescription>
            Create a private, one-time invitation and stay in control of access afterward.
          </SheetDescription>
        </SheetHeader>
        <ul className="promises my-0">
          <li>
            <UsersRound />
            Both you and the person opening the link must have registered accounts. Guest accounts cannot
            share or open shared wishlists.
          </li>
          <li>
            <CalendarClock />
            Each link can be redeemed by one account only and expires 12 hours after creation if nobody uses
            it. You can cancel an unused link below.
          </li>
          <li>
            <Eye />
            Redeeming the link grants ongoing read-only access to this wishlist only. You can remove that
            access at any time. Your household, spending and account pages stay private.
          </li>
        </ul>
        <OneTimeLink access={access} />
        <WhoCanSee access={access} />
      </SheetContent>
    </Sheet>
  )
}

function WhoCanSee({ access }: { access: ShareAccess }) {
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
      {isError && (
        <div role="alert" className="mt-3 grid justify-items-start gap-2">
          <p>Current sharing access couldn't load. No access has been changed.</p>
          <Button variant="outline" busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
            Try again
          </Button>
        </div>
      )}
      {isPending ? (
        <p role="status" className="flex items-center gap-3 py-4">
          <span className="busy-ring text-primary" />
          Checking sharing access…
        </p>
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

function ViewerRow({ viewer, access }: { viewer: ShareViewer; access: ShareAccess }) {
  const { viewerUserId, viewerLabel, grantedAt } = viewer
  const since = grantedAt && formatDate(new Date(grantedAt), { day: 'numeric', month: 'short' })
  return (
    <li className="member-row">
      <SettingText title={viewerLabel} detail={`Has read-only access${since ? ` · since ${since}` : ''}`} />
      <ConfirmDestructiveAction
        trigger={
          <RemoveButton
            label={`Remove ${viewerLabel}'s wishlist access`}
            isRemoving={access.removing === viewerUserId}
            disabled={!!access.removing}
          >
            <UserMinus />
          </RemoveButton>
        }
        title={`Remove ${viewerLabel}'s access?`}
        description="They will no longer be able to open your Personal Wishlist. Any private purchase they already added to their own gift plan stays private and is not deleted."
        confirmLabel="Remove access"
        onConfirm={() => access.removeViewer(viewerUserId)}
      />
    </li>
  )
}

function UnusedLinkRow({ invite, access }: { invite: PendingShareInvite; access: ShareAccess }) {
  return (
    <li className="member-row">
      <p className="grow">Expires {formatDateTime(new Date(invite.expiresAt))}</p>
      <ConfirmDestructiveAction
        trigger={
          <RemoveButton
            label="Cancel unused wishlist invitation"
            isRemoving={access.removing === invite.inviteId}
            disabled={!!access.removing}
          >
            <Trash2 />
          </RemoveButton>
        }
        title="Cancel this unused link?"
        description="Anyone who has this particular invitation link will no longer be able to redeem it. Existing shared access is unaffected."
        confirmLabel="Cancel link"
        onConfirm={() => access.cancelLink(invite.inviteId)}
      />
    </li>
  )
}

interface RemoveButtonProps extends ComponentProps<typeof Button> {
  label: string
  isRemoving: boolean
}

/** Opens the question whether to remove what stands in its row. */
function RemoveButton({ label, isRemoving, children, ...props }: RemoveButtonProps) {
  return (
    <Button
      variant="ghost"
      size="icon"
      className="-mr-3 text-muted-foreground"
      aria-label={label}
      aria-busy={isRemoving || undefined}
      {...props}
    >
      {isRemoving ? <span className="busy-ring" /> : children}
    </Button>
  )
}
