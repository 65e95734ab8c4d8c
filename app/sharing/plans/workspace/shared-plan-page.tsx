import { useQuery } from '@tanstack/react-query'
import { useParams } from '@tanstack/react-router'
import { Users } from 'lucide-react'
import { useMemo } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { LoadError } from '~/app/ui/notices/load-error'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { SharedPageFrame } from '../../shared-page-frame'
import { parsePlanAddress } from '../plan-address'
import { sharedPlanQuery } from '../shared-plan'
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
  const address = useMemo(() => {
    const plan = parsePlanAddress(planKind, scopeKey)
    return plan && { householdId, ...plan }
  }, [householdId, planKind, scopeKey])
  const { data, isError, isPaused, refetch } = useQuery(sharedPlanQuery(isPermanent ? address : null))

  if (!loading && !isPermanent) {
    return (
      <SignInPrompt icon={<Users />} title="Sign in to open this shared plan">
        Shared plans stay attached to the registered account that accepted the invitation.
      </SignInPrompt>
    )
  }
  if (!loading && !address) return <SharedPlanUnavailable message="That shared-plan link isn't valid." />
  if (data && !(data.ok && data.snapshot)) {
    return (
      <SharedPlanUnavailable
        message={describeRecoveryAction(
          data.error,
          "We couldn't open this shared plan. Please check your access and try again.",
        )}
      />
    )
  }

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
      {address && data?.snapshot ? (
        <KeptPlace>
          {isError && (
            <LoadError isOnlyOld title="This may be out of date" onRetry={refetch}>
              This plan couldn't be read again just now, so you see it as it was.
            </LoadError>
          )}
          <SharedPlanWorkspace
            key={`${householdId} ${planKind} ${scopeKey}`}
            address={address}
            snapshot={data.snapshot}
            userId={user?.id ?? ''}
          />
        </KeptPlace>
      ) : (
        <Loading label="Loading shared plan">
          <Skeleton className="h-40" />
          {!loading && <Skeleton className="h-60" />}
        </Loading>
      )}
    </SharedPageFrame>
  )
}
