/*
 * Lays out the owner's sharing of one plan: inviting somebody, the link just made, the invitations
 * that wait and the people who have access. All data and every change come from one
 * `usePlanSharing` call, whose result is handed down to the parts, so they share the same lists
 * and the same link. Closing only hides the section, so state such as a made link outlives it.
 */
import { Copy } from 'lucide-react'
import { useId } from 'react'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { Button } from '~/app/ui/button'
import { LoadError } from '~/app/ui/notices/load-error'
import { toast } from '~/app/ui/notices/toast'
import { MadeLink } from '../../made-link'
import type { PlanAddress } from '../plan-address'
import { Collaborators } from './collaborators'
import { InviteCollaborator } from './invite-collaborator'
import { PendingPlanInvites } from './pending-plan-invites'
import { usePlanSharing } from './use-plan-sharing'

/**
 * `open` both shows the section and enables its reading. `planLabel` follows “Share” in the
 * heading, so it has to read well there.
 */
interface PlanSharePanelProps {
  open: boolean
  address: PlanAddress
  planLabel: string
}

/** Everything the owner decides about who can see one plan. */
export function PlanSharePanel({ open, address, planLabel }: PlanSharePanelProps) {
  const titleId = useId()
  // Called on every render, hidden or not; `open` is what keeps a closed panel from starting to
  // read the lists.
  const sharing = usePlanSharing(address, open)
  const { link, isLoading, pending, collaborators, hasNobody, isUnreachable, tryAgain } = sharing
  return (
    <section hidden={!open} aria-labelledby={titleId} className="plan-share-panel">
      <header>
        <p className="text-eyebrow uppercase text-muted-foreground">Choose who can see your plan</p>
        <h2 id={titleId} className="font-display text-section">
          Share {planLabel}
          {isLoading && <span role="status" aria-label="Loading" className="busy-ring" />}
        </h2>
        <p>
          Choose exactly which people are included. New people are never added to this share automatically.
        </p>
      </header>
      {address.planKind === 'occasion' && (
        <p className="text-small text-muted-foreground">
          Should somebody only look at all its gifts? Then use Share, beside “Edit occasion”.
        </p>
      )}
      {isUnreachable ? (
        <LoadError
          title="We couldn’t load who can see this plan"
          isTrying={isLoading}
          onRetry={() => tryAgain()}
        >
          Nothing has changed. Check your connection and try again.
        </LoadError>
      ) : hasNobody ? (
        <p>Add a person first, then you can choose who can see their gifts.</p>
      ) : (
        <InviteCollaborator sharing={sharing} />
      )}
      {link && (
        <MadeLink
          made={link.address}
          title="Invitation link ready"
          address={link.address}
          note={`Only ${link.email} can use it, within ${invitationLifetime.plan}.`}
        >
          <Button className="col-span-full" onClick={() => copy(link.address)}>
            <Copy />
            Copy link
          </Button>
        </MadeLink>
      )}
      {pending.length > 0 && <PendingPlanInvites sharing={sharing} />}
      {collaborators.length > 0 && <Collaborators address={address} sharing={sharing} />}
    </section>
  )
}

/**
 * Writing to the clipboard rejects when the browser denies it. The click handler doesn't wait for
 * this promise, so the failure has to be caught and told here.
 */
async function copy(address: string) {
  try {
    await navigator.clipboard.writeText(address)
    toast.success('Invitation link copied')
  } catch {
    toast.error("Couldn't copy the link")
  }
}
