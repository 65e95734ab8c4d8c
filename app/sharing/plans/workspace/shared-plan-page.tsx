/*
 * Turns the household, plan kind and scope key of the route into a plan address and decides what a
 * visitor gets: a sign-in prompt, a notice that the plan can't be opened, a loading skeleton or
 * the workspace. The outer component settles account and link. The inner one reads the plan by
 * that address and tells a refusal from a failed read, because a refusal closes the plan while a
 * failed read leaves older data in view.
 */
import { useQuery } from '@tanstack/react-query'
import { useParams } from '@tanstack/react-router'
import { Users } from 'lucide-react'
import { useMemo } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { LoadError } from '~/app/ui/notices/load-error'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { SharedPageFrame } from '../../shared-page-frame'
import { type PlanAddress, parsePlanAddress } from '../plan-address'
import { sharedPlanQuery } from '../shared-plan'
import { sharedPlanVersionQuery } from '../shared-plan-version'
import { SignInPrompt } from '../sign-in-prompt'
import { KeptPlace } from './kept-place'
import { SharedPlanUnavailable } from './shared-plan-unavailable'
import { SharedPlanWorkspace } from './shared-plan-workspace'
import './shared-plan-page.css'

/** A plan of another household, for an account that it is shared with. */
export function SharedPlanPage() {
  const { householdId, planKind, scopeKey } = useParams({
    from: '/shared-plan/$householdId/$planKind/$scopeKey',
  })
  const { loading, isPermanent, user } = useAuth()
  // A link that can't be parsed stays falsy here, as && passes it on. The memo keeps one address
  // object for as long as the route's parts stay the same.
  const address = useMemo(() => {
    const plan = parsePlanAddress(planKind, scopeKey)
    return plan && { householdId, ...plan }
  }, [householdId, planKind, scopeKey])

  // Both early exits wait until the account has loaded, or a registered visitor would briefly be
  // asked to sign in.
  if (!loading && !isPermanent) {
    return (
      <SignInPrompt icon={<Users />} title="Sign in to open this shared plan">
        Shared plans stay attached to the registered account that accepted the invitation.
      </SignInPrompt>
    )
  }
  if (!loading && !address) return <SharedPlanUnavailable message="That shared-plan link isn't valid." />
  // The key mounts everything anew for another plan, so no kept snapshot carries over. While the
  // account loads, the address is null and the skeleton shows.
  return (
    <SharedPlan
      key={`${householdId} ${planKind} ${scopeKey}`}
      address={isPermanent ? address : null}
      userId={user?.id ?? ''}
    />
  )
}

function SharedPlan({ address, userId }: { address: PlanAddress | null; userId: string }) {
  const { data, isError, isPaused, refetch } = useQuery(sharedPlanQuery(address))
  // It reads the plan again itself: the page needn't be drawn for it.
  useQuery({ ...sharedPlanVersionQuery(address), notifyOnChangeProps: [] })
  // Only an answer from the server can close the plan: one that isn't ok, or that is ok but has no
  // snapshot. With no data yet this is null, so loading doesn't count as a refusal.
  const whyClosed =
    data && !(data.ok && data.snapshot)
      ? describeRecoveryAction(
          data.error,
          "We couldn't open this shared plan. Please check your access and try again.",
        )
      : null
  // Whoever is typing when their access ends can still copy that.
  const snapshot = useWhileTyping(whyClosed ? null : data?.snapshot)

  // If a snapshot is still kept, the workspace below stays, with the reason above it and isClosed
  // set.
  if (whyClosed && !snapshot) return <SharedPlanUnavailable message={whyClosed} />
  // This is for a first read that failed or waits for a connection. With older data, a failure
  // only adds the notice that it may be out of date.
  if (!data && (isError || isPaused)) {
    return (
      <SharedPlanUnavailable
        message="Check your connection and try again. Your saved access has not changed."
        onRetry={refetch}
      />
    )
  }
  return (
    <SharedPageFrame wide>
      {address && snapshot ? (
        <KeptPlace>
          {whyClosed ? (
            <LoadError title="This shared plan isn’t available" onRetry={refetch}>
              {whyClosed}
            </LoadError>
          ) : (
            isError && (
              <LoadError isOnlyOld title="This may be out of date" onRetry={refetch}>
                This plan couldn't be read again just now, so you see it as it was.
              </LoadError>
            )
          )}
          <SharedPlanWorkspace address={address} snapshot={snapshot} isClosed={!!whyClosed} userId={userId} />
        </KeptPlace>
      ) : (
        <Loading label="Loading shared plan">
          <Skeleton className="h-40" />
          {address && <Skeleton className="h-60" />}
        </Loading>
      )}
    </SharedPageFrame>
  )
}
