/*
 * Loads the planning space, then the occasion and the people of its household, and chooses between
 * the plan, an error, a notice that the occasion isn't available and a loading skeleton. It also
 * keeps the plan on screen while the occasion is being deleted, which the plan reports through a
 * callback. Once the occasion is gone, the remembered page is changed to All Plans.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { type ReactNode, useEffect, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isMissing } from '~/app/core/network/is-missing'
import { rememberResumePath } from '~/app/core/remembered/resume-context'
import { changeVersionQuery } from '~/app/planning/change-version'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { upcomingOccasionQuery } from '~/app/planning/plans/upcoming-occasions'
import { Button } from '~/app/ui/button'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { OccasionPlan } from './occasion-plan'

/** One wedding, housewarming or other occasion, with the gifts planned for it. */
export function OccasionPlanPage({ occasionId }: { occasionId: string }) {
  const space = useQuery(planningSpaceQuery)
  // Undefined until the space has loaded. The queries below are still called with it, because
  // hooks must run in the same order on every render.
  const householdId = space.data?.household.id
  const occasion = useQuery(upcomingOccasionQuery(householdId, occasionId))
  const found = useWhileTyping(occasion.data)
  const rooms = useQuery(roomsQueryOptions(householdId))
  useQuery(changeVersionQuery(householdId))

  // Set by the plan: true before it deletes, and false again if that fails.
  const [isLeaving, setLeaving] = useState(false)
  const { id: userId } = useSignedInUser()
  // Null is an answer, no such occasion; undefined means that there is no answer yet, so the
  // comparison must be strict.
  const isGone = isLeaving || occasion.data === null
  // "Open my lists" leads to the page of last time.
  useEffect(() => {
    if (isGone) rememberResumePath(userId, 'home', '/all-plans')
  }, [isGone, userId])
  // One that is deleted here stays in sight until the next page is there.
  const shown = useWhileOpen(!isLeaving, found)

  // Asked first, so a plan that can be shown isn't replaced by an error when a later reload fails.
  if (shown && rooms.data) return <OccasionPlan occasion={shown} rooms={rooms.data} onLeaving={setLeaving} />
  // Comes before the check for null, so people are told that the occasion isn't available only
  // when none of the three loads is missing.
  if ([space, occasion, rooms].some(isMissing)) {
    return (
      <NoPlan title="This occasion couldn't load">
        Your saved plan has not been changed. Return to All Plans and try again when your connection is
        available.
      </NoPlan>
    )
  }
  // Undefined falls through to the skeleton.
  if (shown === null) {
    return (
      <NoPlan title="This occasion isn't available">
        It may have been deleted or it may not belong to your current planning space.
      </NoPlan>
    )
  }
  return (
    <Loading label="Loading occasion plan" className="pt-12">
      <Skeleton className="h-9 w-3/5" />
      <Skeleton className="h-6 w-2/5" />
      <Skeleton className="h-24" />
      <Skeleton className="h-11" />
      <Skeleton className="h-56" />
    </Loading>
  )
}

function NoPlan({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="load-error">
      <h1 className="font-display text-section">{title}</h1>
      <p>{children}</p>
      <Button asChild variant="outline">
        <Link to="/all-plans">Back to All Plans</Link>
      </Button>
    </div>
  )
}
