/*
 * Shows a household's Secret Santa in one of four ways: loading, a failure, no active draw, or the
 * name that this member drew. The server's state decides which, and also whether the member may
 * create or clear a draw. Both actions run through one hook that makes the change and then
 * invalidates the state, so the section moves from one view to the other by reading again, not by
 * setting anything itself. A change in the household's membership causes the same new read.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { type ReactNode, useEffect, useId, useRef } from 'react'
import { formatDate } from '~/app/core/calendar/format-date'
import { countOf } from '~/app/core/text/count-of'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { activeYearOf } from '~/app/planning/planning-view'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import '~/app/planning/people/person-hero.css'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Loading } from '~/app/ui/page/loading'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import { householdMembersQuery } from '../households/members'
import {
  assignedName,
  clearSecretSantaDraw,
  createSecretSantaDraw,
  membershipSignature,
  type SecretSantaState,
  secretSantaErrorMessage,
  secretSantaQuery,
  yearOfPastDraw,
} from './secret-santa'
import './secret-santa.css'

/** One private draw among everybody who plans in a household. */
export function SecretSantaSection({ householdId }: { householdId: string }) {
  const query = secretSantaQuery(householdId)
  const { data: state, isPending, isPaused, isError, refetch } = useQuery(query)
  const { data: members = [] } = useQuery(householdMembersQuery(householdId))
  const { data: space } = useQuery(planningSpaceQuery)
  const queryClient = useQueryClient()
  // The household is part of the signature, so moving to another one counts as a change even if
  // the members look alike. The list is empty until it has loaded, so its arrival can cause one
  // extra read.
  const signature = `${householdId} ${membershipSignature(members)}`
  // Starts out equal to the present signature, so that mounting alone invalidates nothing. A ref
  // will do, as nothing on screen depends on it.
  const lastSignature = useRef(signature)
  useEffect(() => {
    // The effect may run again with an unchanged signature; then there is nothing to read.
    if (lastSignature.current === signature) return
    lastSignature.current = signature
    // Whoever joins or leaves may have changed the draw.
    void queryClient.invalidateQueries({ queryKey: ['secret-santa', householdId] })
  }, [queryClient, householdId, signature])
  const { isBusy, create, clear } = useDrawing(householdId)

  // Without a connection the first read is pending but paused. That case goes on to the failure
  // notice with its Retry button, instead of a skeleton with no end in sight.
  if (isPending && !isPaused) {
    return (
      <Loading label="Loading Secret Santa">
        <Skeleton className="h-6 w-2/5" />
        <Skeleton className="h-16" />
      </Loading>
    )
  }
  // A failed read hides the name even when an older state is still held, since the draw may have
  // been cleared or replaced meanwhile.
  if (isError || !state) {
    return (
      <div role="alert" className="banner" data-failed>
        <div>
          <p className="banner-title">Secret Santa couldn't load</p>
          <p className="banner-detail">
            Your assignment stays hidden until the household state can be checked safely.
          </p>
          <Button variant="outline" className="mt-2" onClick={() => refetch()}>
            Retry
          </Button>
        </div>
      </div>
    )
  }
  // A draw that has ended comes here too, as long as draw_active is false; has_ended then only
  // changes the wording.
  if (!state.draw_active) return <NoDraw state={state} isBusy={isBusy} onCreate={create} />
  // The name is worked out from the state together with the members and the owner's email, which
  // load separately and may still be missing at first. Clearing is offered only to those who can
  // manage the draw, and only after confirmation.
  return (
    <Assignment
      name={assignedName(state, members, space?.ownerEmail)}
      state={state}
      pastYear={yearOfPastDraw(state, activeYearOf(space))}
    >
      {state.can_manage && (
        <ConfirmDestructiveAction
          trigger={
            <Button variant="outline" disabled={isBusy}>
              Clear Secret Santa draw
            </Button>
          }
          title="Clear this Secret Santa draw?"
          description="Everyone's Secret Santa assignments will be removed. Household members, gifts and other planning data will not be changed."
          confirmLabel="Clear draw"
          onConfirm={clear}
        />
      )}
    </Assignment>
  )
}

interface NoDrawProps {
  state: SecretSantaState
  isBusy: boolean
  onCreate: () => void
}

function NoDraw({ state, isBusy, onCreate }: NoDrawProps) {
  const { can_manage, participant_count, left_out, has_ended } = state
  // An owner alone counts 1, so the button is disabled and the line below it asks for a
  // co-planner. From 2 on, it gives the number who will be included.
  const isEligible = can_manage && participant_count >= 2
  // The explanations are tried in order, and the first that fits wins. A member who can't manage
  // the draw and finds both has_ended and somebody in left_out reads about the ended draw, not
  // about having joined too late.
  return (
    <Section title="Secret Santa">
      {has_ended && (
        <p className="banner mb-4">
          The last draw has ended, because somebody left the household. The names drawn no longer count.
          {!can_manage && ' The household owner can draw again.'}
        </p>
      )}
      <p className="-mt-2 text-small text-muted-foreground">
        {can_manage
          ? 'Create one private draw for every connected household account. Each person only sees who they got.'
          : has_ended
            ? 'Check with the others before you buy anything else for it.'
            : left_out.length > 0
              ? "The Secret Santa draw was made before you joined, so you aren't in it. The household owner can clear it and draw again with you."
              : 'No Secret Santa draw has been created yet. The household owner can start it when everyone is connected.'}
      </p>
      {can_manage && (
        <>
          <Button
            variant="secondary"
            wraps
            className="mt-3"
            disabled={!isEligible}
            busy={isBusy && 'Creating draw…'}
            onClick={onCreate}
          >
            Create Secret Santa draw
          </Button>
          <p role="status" className="mt-2 text-support text-muted-foreground">
            {isEligible
              ? `${participant_count} connected accounts will be included.`
              : 'Connect at least one co-planner first. Secret Santa needs two active accounts.'}
          </p>
        </>
      )}
    </Section>
  )
}

/**
 * Everything here concerns one member's own view; the pairings of others aren't among these props.
 */
interface AssignmentProps {
  name: string
  state: SecretSantaState
  /** The Christmas it was made for, when that is over. */
  pastYear: number | null
  /**
   * Holds the button for clearing, or nothing for members who can't manage the draw.
   */
  children: ReactNode
}

function Assignment({ name, state, pastYear, children }: AssignmentProps) {
  const { participant_count, drawn_at, left_out, can_manage } = state
  // Ties the heading to the section, which gives the region its accessible name.
  const titleId = useId()
  // The date is left out when drawn_at is empty, and the count then stands alone. Only those who
  // can manage the draw are told of latecomers: one of them gives "isn't" and "them", three give
  // "aren't" and "everybody".
  return (
    <section aria-labelledby={titleId} className="santa" data-person-hero data-person-colour="lilac">
      <p className="text-eyebrow uppercase">Your private draw</p>
      <h2 id={titleId} className="font-display text-empty">
        You got {name}
      </h2>
      {pastYear && (
        <p>
          <strong>This draw was for Christmas {pastYear}.</strong>{' '}
          {can_manage
            ? 'For the next one, clear it and draw again.'
            : 'The household owner can draw again for the next one.'}
        </p>
      )}
      <p>Only you can see this assignment. The household owner cannot see everybody else's pairings.</p>
      <p className="text-support text-muted-foreground">
        {countOf(participant_count, 'person', 'people')} in this draw
        {drawn_at && ` · drawn ${formatDate(new Date(drawn_at), { dateStyle: 'medium' })}`}
      </p>
      {can_manage && left_out.length > 0 && (
        <p>
          {countOf(left_out.length, 'person', 'people')} joined after the draw was made and{' '}
          {left_out.length === 1 ? "isn't" : "aren't"} in it. To include{' '}
          {left_out.length === 1 ? 'them' : 'everybody'}, clear it and draw again.
        </p>
      )}
      {children}
    </section>
  )
}

function useDrawing(householdId: string) {
  const queryClient = useQueryClient()
  // Creating and clearing share this pair, so isBusy covers both: it disables the clear button and
  // marks the create button as busy.
  const [isBusy, once] = useOnce()
  // Keys match by their beginning, so this has to stay a prefix of the key in secretSantaQuery, or
  // the section would go on showing the old draw.
  const refresh = () => queryClient.invalidateQueries({ queryKey: ['secret-santa', householdId] })

  // Takes either server call, as both need just the household's id, along with the words for each
  // outcome.
  const run = (change: typeof createSecretSantaDraw, done: string, failed: string) =>
    once(async () => {
      try {
        await change(householdId)
        // Awaited, so that the new view is there before the success message appears.
        await refresh()
        toast.success(done)
      } catch (error) {
        // It may have happened all the same, or somebody else was faster.
        void refresh()
        // The new read above isn't awaited, so the reason shows at once. The error ends here; the
        // buttons don't have to handle it.
        toast.error(failed, { description: secretSantaErrorMessage(error) })
      }
    })

  // Neither action returns the new draw. Its result reaches the screen through the query that run
  // invalidates.
  return {
    isBusy,
    create: () =>
      run(createSecretSantaDraw, 'Secret Santa draw created', "Couldn't create the Secret Santa draw"),
    clear: () =>
      run(clearSecretSantaDraw, 'Secret Santa draw cleared', "Couldn't clear the Secret Santa draw"),
  }
}
