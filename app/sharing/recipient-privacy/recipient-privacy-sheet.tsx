/*
 * Lets an owner switch, for one person, which other planners of the household may see them. The
 * hook at the end reads the members' settings and the people with open family links, and the sheet
 * draws both. A switch doesn't move by itself: it asks the server for the change, the settings are
 * read again, and the row then shows the answer. One change runs at a time, and the switches are
 * disabled until it has been read back.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Eye, EyeOff, Lock } from 'lucide-react'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { tellApart } from '~/app/planning/people/person'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Switch } from '~/app/ui/choices/switch'
import { FieldError } from '~/app/ui/fields/field-error'
import { toast } from '~/app/ui/notices/toast'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { MemberRow } from '../households/member-row'
import {
  memberVisibilityLabel,
  openFamilyLinksQuery,
  type RecipientVisibility,
  recipientVisibilityQuery,
  setRecipientMemberVisibility,
} from './recipient-visibility'

interface RecipientPrivacySheetProps {
  /** Whose privacy it is; the sheet is open while somebody is given. */
  person: Room | null
  /**
   * The Done button calls this with false as well, so each way of closing goes through the parent,
   * which holds the open person.
   */
  onOpenChange: (open: boolean) => void
}

/**
 * Nothing is read while the sheet is closed, because the content isn't mounted without a person.
 * The key gives each person fresh state, so a change under way for one doesn't lock the switches
 * of the next.
 */
export function RecipientPrivacySheet({ person, onOpenChange }: RecipientPrivacySheetProps) {
  return (
    <Sheet open={!!person} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        {person && <Privacy key={person.id} person={person} onDone={() => onOpenChange(false)} />}
      </SheetContent>
    </Sheet>
  )
}

function Privacy({ person, onDone }: { person: Room; onDone: () => void }) {
  const { members, links, error, isUnreachable, changing, allow } = usePrivacyOf(person)
  // Counts invited members too, and is 0 while the members are unknown, so the summary at the end
  // waits for them.
  const excluded = members?.filter(({ can_view }) => !can_view).length ?? 0
  // The order of the cases matters: an error replaces the rows even if older ones are still held,
  // undefined members mean loading, and only an empty list means that there is nobody else. The
  // warning about links needs both an open link and a member who could be turned off.
  return (
    <>
      <SheetHeader>
        <SheetTitle className="flex items-center gap-2">
          <Lock className="size-4.5 text-primary-deep" />
          {tellApart(person, `${person.name}'s privacy`)}
        </SheetTitle>
        <SheetDescription>
          Choose which other household planners can see this person and their gift planning.
        </SheetDescription>
      </SheetHeader>
      <p className="banner text-small">
        Anyone you turn off cannot see this person, their gifts, previous gifts, birthday plans or other
        related records. They also cannot see joint gifts that include this person. Public family sharing is
        disabled whenever any household privacy restriction is active.
      </p>
      {links.length > 0 && !!members?.length && (
        <p className="banner text-small" data-warning>
          <span>
            As soon as you turn anyone off, relatives can't open the family{' '}
            {links.length === 1 ? 'link' : 'links'} for <strong>{links.join(', ')}</strong> any more.
          </span>
        </p>
      )}
      {error || isUnreachable ? (
        <FieldError>
          {describeRecoveryAction(error, "Couldn't load privacy settings. Please try again.")}
        </FieldError>
      ) : !members ? (
        <Loading label="Loading privacy settings">
          <Skeleton className="h-15" />
        </Loading>
      ) : members.length === 0 ? (
        <p>There are no other household planners to change access for yet.</p>
      ) : (
        <ul className="setting-rows">
          {members.map((member) => (
            <li key={member.member_id} className="member-row" data-off={!member.can_view || undefined}>
              <MemberRow
                avatar={member.can_view ? <Eye /> : <EyeOff />}
                name={memberVisibilityLabel(member)}
                detail={whatTheySee(member)}
              >
                <Switch
                  aria-label={`Allow ${memberVisibilityLabel(member)} to see ${person.name}'s gifts`}
                  checked={member.can_view}
                  disabled={changing !== null}
                  onChange={({ target }) => allow(member, target.checked)}
                >
                  <span className="-order-1 text-support text-muted-foreground">Can see</span>
                </Switch>
              </MemberRow>
            </li>
          ))}
        </ul>
      )}
      {excluded > 0 && (
        <p className="text-small text-muted-foreground">
          <strong className="font-bold text-foreground">
            {excluded === 1 ? '1 co-planner is excluded.' : `${excluded} co-planners are excluded.`}
          </strong>{' '}
          Those planners cannot view this person's gift plans in the app.
        </p>
      )}
      <Button variant="outline" onClick={onDone}>
        Done
      </Button>
    </>
  )
}

/**
 * The invitation is looked at first, because can_view has no effect until the member joins. The
 * switch in the row can be set beforehand all the same.
 */
function whatTheySee({ member_status, can_view }: RecipientVisibility) {
  if (member_status === 'invited') return 'Invited, applies when they join'
  return can_view ? "Can see this person's gifts" : "Cannot see this person's gifts"
}

/** The other members, and the one change that may run at a time. Rows show what the server last said. */
function usePrivacyOf(person: Room) {
  const queryClient = useQueryClient()
  // The options are kept in a variable because their key is needed again to invalidate the same
  // query after a change.
  const query = recipientVisibilityQuery(person.id)
  const { data, error, isPending, isPaused } = useQuery(query)
  const linksQuery = openFamilyLinksQuery(person.household_id)
  const links = useQuery(linksQuery)
  // One change touches three reads: the members' settings, the family links that still open, and
  // the household's list of people. The promise settles once those on screen have been fetched
  // again.
  const refresh = () =>
    Promise.all(
      [query, linksQuery, roomsQueryOptions(person.household_id)].map(({ queryKey }) =>
        queryClient.invalidateQueries({ queryKey }),
      ),
    )
  // The member_id of the change under way, or null when there is none. Any value disables the
  // switches of all rows, not just that member's.
  const [changing, setChanging] = useState<string | null>(null)

  async function allow(member: RecipientVisibility, canView: boolean) {
    // A further change is dropped, not queued.
    if (changing) return
    setChanging(member.member_id)
    const label = memberVisibilityLabel(member)
    try {
      // The success message waits for the new read, so that it doesn't appear beside a switch
      // still in its old position.
      await setRecipientMemberVisibility(person.id, member.member_id, canView)
      await refresh()
      toast.success(
        canView ? `${label} can see ${person.name} again` : `${person.name} is hidden from ${label}`,
      )
    } catch (error) {
      // The failure is told before reading again, so the message doesn't wait for the network.
      tellFailedChange("Couldn't change who can see these gifts", error)
      // It may have happened all the same.
      await refresh()
    }
    // Reached after success and failure alike, and only when the new read is over, so the next
    // choice is made from current rows.
    setChanging(null)
  }

  // An empty list of links still lets the members through, as [] is truthy; only a missing answer
  // holds them back. The signed-in member is left out, so nobody is offered a switch for
  // themselves. Being unreachable means having no data and waiting for a connection; a paused read
  // with older data keeps its rows.
  return {
    // Not before it is known which links somebody would stop.
    members: links.data && data?.filter(({ is_current }) => !is_current),
    links: links.data ?? [],
    error: error ?? links.error,
    isUnreachable: (isPending && isPaused) || (links.isPending && links.isPaused),
    changing,
    allow,
  }
}
