/*
 * Lists the members it is given, each with a button to remove them, and offers a fresh join link
 * for those who haven't connected yet. Renewing and removing both go through the one
 * CoPlannersState handed down, so its isBusy disables these buttons in all rows together. Each row
 * also reads the Secret Santa draw of the household, so that the confirmation can say when a
 * removal would end it.
 */
import { useQuery } from '@tanstack/react-query'
import { Check, UserMinus } from 'lucide-react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import type { HouseholdMember } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Section } from '~/app/ui/page/section'
import { secretSantaQuery } from '../secret-santa/secret-santa'
import { MemberRow } from './member-row'
import type { CoPlannersState } from './use-co-planners'

interface CoPlannersProps {
  members: HouseholdMember[]
  coPlanners: CoPlannersState
}

export function CoPlanners({ members, coPlanners }: CoPlannersProps) {
  return (
    <Section title="Co-planners">
      <ul className="setting-rows">
        {members.map((member) => (
          <CoPlannerRow key={member.id} member={member} coPlanners={coPlanners} />
        ))}
      </ul>
    </Section>
  )
}

interface CoPlannerRowProps {
  member: HouseholdMember
  coPlanners: CoPlannersState
}

function CoPlannerRow({ member, coPlanners: { isBusy, renewLink, remove } }: CoPlannerRowProps) {
  const { data: draw } = useQuery(secretSantaQuery(member.household_id))
  const { id, member_email: email } = member
  // Without an email the row still shows and can be removed, but it gets no button for a fresh
  // link, because renewLink works by address.
  const label = email || 'Co-planner'
  // Any status other than 'active' is shown as waiting.
  const isConnected = member.status === 'active'
  // Needs a connected member, an active draw and an id that is not in left_out. With left_out
  // holding only "b", removing "a" brings the warning and removing "b" doesn't. Until the draw has
  // loaded this is undefined: the warning is missing, yet the removal can already be confirmed.
  const isInDraw = isConnected && draw?.draw_active && !draw.left_out.includes(id)
  return (
    <li>
      <div className="member-row">
        <MemberRow
          avatar={<PersonAvatar room={{ id, name: label, card_colour: null, inspiration_image: null }} />}
          name={label}
          detail={
            isConnected ? (
              <span className="flex items-center gap-1.5">
                <Check className="size-3.5 text-bought" />
                Connected
              </span>
            ) : (
              'Waiting for them to use a Join household link'
            )
          }
        >
          <ConfirmDestructiveAction
            trigger={
              <Button
                variant="ghost"
                size="icon"
                className="-mr-3 text-muted-foreground"
                aria-label={`Remove ${label}`}
                disabled={isBusy}
              >
                <UserMinus />
              </Button>
            }
            title={`Remove ${label} from household planning?`}
            description={
              <>
                They will lose access to this shared household plan. Their own account and any separate
                Personal Wishlist sharing are unaffected.
                {isInDraw && ' The Secret Santa draw ends for everybody, because they are part of it.'}
              </>
            }
            confirmLabel="Remove co-planner"
            onConfirm={() => remove(member, label)}
          />
        </MemberRow>
      </div>
      {!isConnected && email && (
        <Button
          variant="outline"
          className="mb-3 ml-[52px]"
          disabled={isBusy}
          onClick={() => renewLink(email)}
        >
          Create fresh join link
        </Button>
      )}
    </li>
  )
}
