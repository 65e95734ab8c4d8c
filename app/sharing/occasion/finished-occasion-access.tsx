/*
 * Lists whoever still has a way into a finished occasion, each with a button to end it. Two
 * sources meet in one list: the occasion's read-only viewers and unused links, and the
 * collaborators and pending invitations of the plan that belongs to the same occasion. Each kind
 * of row ends through the hook it came from, so plan rows call the plan's own functions while
 * viewer rows get the occasion's access object.
 */
import { useQuery } from '@tanstack/react-query'
import { UserMinus, X } from 'lucide-react'
import { Section } from '~/app/ui/page/section'
import { AccessRow } from '../access/access-list'
import { usePlanSharing } from '../plans/owner/use-plan-sharing'
import { PLAN_PERMISSION_LABELS } from '../plans/plan-address'
import { ViewerRows } from './occasion-viewers'
import { occasionAccessQuery } from './shared-occasion'
import { useOccasionAccess } from './use-occasion-access'

/**
 * The household is needed beside the id because the plan's sharing is looked up by both.
 */
interface FinishedOccasionAccessProps {
  occasion: { id: string; name: string; household_id: string }
}

/** What others may still see of an occasion that is over, its owner can take back. Nothing is shared anew. */
export function FinishedOccasionAccess({ occasion }: FinishedOccasionAccessProps) {
  const { id, name, household_id: householdId } = occasion
  const viewing = useOccasionAccess(id, name)
  // While this loads or after it failed without data, both lists are empty, so no loading or error
  // text appears here. An answer without the lists counts as empty too.
  const { viewers = [], pendingInvites = [] } = useQuery(occasionAccessQuery(id)).data ?? {}
  const sharing = usePlanSharing({ householdId, planKind: 'occasion', scopeId: id }, true)
  const { collaborators, pending, revoke, cancel } = sharing
  // One entry in any of the four lists is enough to show the section. This return has to stay
  // below the hooks above, which React needs to run in the same order on every render.
  if ([viewers, pendingInvites, collaborators, pending].every((list) => list.length === 0)) return null
  return (
    <Section title="Who can still see this occasion">
      <ul className="setting-rows">
        {collaborators.map((collaborator) => (
          <AccessRow
            key={collaborator.id}
            title={collaborator.label}
            detail={`Shared plan · ${PLAN_PERMISSION_LABELS.view}`}
            end={{
              label: 'Remove',
              'aria-label': `Remove ${collaborator.label}`,
              icon: <UserMinus />,
              isEnding: false,
            }}
            question={{
              title: `Remove ${collaborator.label} from this plan?`,
              description: 'Their access to this shared plan stops, and to its history.',
              confirmLabel: 'Remove access',
            }}
            onEnd={() => revoke(collaborator)}
          />
        ))}
        {pending.map((invite) => (
          <AccessRow
            key={invite.id}
            title={invite.email}
            detail="Invited, not joined"
            end={{
              label: 'Cancel',
              'aria-label': `Cancel the invitation of ${invite.email}`,
              icon: <X />,
              isEnding: false,
            }}
            question={{
              title: 'Cancel this invitation?',
              description: 'The current unused invitation link will stop working immediately.',
              confirmLabel: 'Cancel invitation',
            }}
            onEnd={() => cancel(invite)}
          />
        ))}
        <ViewerRows viewers={viewers} pendingInvites={pendingInvites} access={viewing} />
      </ul>
    </Section>
  )
}
