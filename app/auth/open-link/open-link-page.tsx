import { useQuery } from '@tanstack/react-query'
import { Link, useHydrated, useLocation } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { BackendError } from '~/app/core/backend/backend-error'
import { signIns } from '~/app/core/backend/sign-in'
import { Button } from '~/app/ui/button'
import { AuthCard } from '../auth-card'
import { goalSearch, useGoal } from '../go-on'
import { leavesList } from '../list-on-device/list-on-device'
import { Outcome } from '../outcome'
import { isPasswordSetupPending } from '../user-kind'
import { WaitingPage } from '../waiting-page'
import { type LinkDetails, readLinkDetails } from './link-details'
import { LinkQuestionPage } from './link-question-page'
import { isRefused, reasonOf } from './refused'
import { SpentLinkPage } from './spent-link-page'

/** Where mailed links and sign-ins with a provider arrive. */
export function OpenLinkPage() {
  const code = useLocation({ select: ({ hash }) => hash })
  const [ended, setEnded] = useState<string>()
  const arriving = useQuery({
    queryKey: ['open-link', code],
    queryFn: () => arrive(code),
    // A provider's code works once, so nothing may ask again behind the visitor's back.
    enabled: useHydrated(),
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  })
  const leadsTo = arriving.data && 'leadsTo' in arriving.data ? arriving.data.leadsTo : null
  useEffect(() => {
    if (leadsTo) location.replace(leadsTo)
  }, [leadsTo])

  if (ended === code) return <EndedLinkPage />
  if (arriving.error && !arriving.isFetching) {
    return <FailedPage error={arriving.error} onRetry={() => arriving.refetch()} />
  }
  if (!arriving.data || 'leadsTo' in arriving.data) return <WaitingPage>Signing you in…</WaitingPage>
  const { link } = arriving.data
  return link.state === 'open' ? (
    <LinkQuestionPage
      code={code}
      link={link}
      onRefused={() => arriving.refetch()}
      onEnded={() => setEnded(code)}
    />
  ) : (
    <SpentLinkPage code={code} link={link} />
  )
}

/** Whoever comes from a provider, or has opened their link before, goes straight on. A mailed link waits for an answer. */
async function arrive(code: string) {
  if (code === 'not-proven') throw notProven
  const link = await readLinkDetails(code)
  if (link.state !== 'open' && link.isHere && link.here?.email) return { leadsTo: await pageBehind(link) }
  if (link.purpose !== 'provider' && !link.isOpenedHere) return { link }
  return { leadsTo: await signIns.openLink(code, { leavesList: leavesList.read() }) }
}

/** Where a spent link leads somebody who is signed in: many open their list through the first mail again and again. */
async function pageBehind({ redirectTo }: LinkDetails) {
  // It may have been spent on another device, and this one still takes them for a guest.
  const user = await signIns.currentUser()
  const page = new URL(redirectTo)
  page.searchParams.delete('household-invitation')
  if (!isPasswordSetupPending(user)) page.searchParams.delete('setup_password')
  return page.href
}

/** What the server says in place of a code when somebody comes back from a provider without proof. */
const notProven = new BackendError("Signing in with your provider wasn't completed. Please try again.", {
  status: 400,
})

function FailedPage({ error, onRetry }: { error: Error; onRetry: () => void }) {
  const goal = useGoal()
  return (
    <AuthCard title="We couldn't sign you in" description="Your saved gifts are safe.">
      <p role="alert">{reasonOf(error)}</p>
      {isRefused(error) ? (
        <Button asChild size="lg" className="mt-5 w-full">
          <Link to="/login" search={goalSearch(goal)}>
            Go to sign in
          </Link>
        </Button>
      ) : (
        <Button size="lg" className="mt-5 w-full" onClick={onRetry}>
          Try again
        </Button>
      )}
    </AuthCard>
  )
}

function EndedLinkPage() {
  return (
    <AuthCard title="Thanks for telling us" description="That link opens nothing any more.">
      <Outcome>
        <p>Somebody may have mistyped their address. Nothing of yours has changed.</p>
      </Outcome>
      <Button asChild size="lg" className="mt-5 w-full">
        <Link to="/">Go to Tovera</Link>
      </Button>
    </AuthCard>
  )
}
