import { useQuery } from '@tanstack/react-query'
import { Link, useHydrated, useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'
import { BackendError } from '~/app/core/backend/backend-error'
import { signIns } from '~/app/core/backend/sign-in'
import { Button } from '~/app/ui/button'
import { AuthCard } from '../auth-card'
import { WaitingPage } from '../waiting-page'

/** Where mailed links and sign-ins with a provider arrive: it signs people in and takes them on. */
export function OpenLinkPage() {
  const code = useLocation({ select: ({ hash }) => hash })
  const opening = useQuery({
    queryKey: ['open-link', code],
    queryFn: () => (code === 'not-proven' ? Promise.reject(notProven) : signIns.openLink(code)),
    // A code works once, so nothing may ask again behind the visitor's back.
    enabled: useHydrated(),
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  })
  useEffect(() => {
    if (opening.data) location.replace(opening.data)
  }, [opening.data])

  if (!opening.error || opening.isFetching) return <WaitingPage>Signing you in…</WaitingPage>
  return (
    <AuthCard title="We couldn't sign you in" description="Your saved gifts are safe.">
      <p role="alert">{reasonOf(opening.error)}</p>
      {isRefused(opening.error) ? (
        <Button asChild size="lg" className="mt-5 w-full">
          <Link to="/login">Go to sign in</Link>
        </Button>
      ) : (
        <Button size="lg" className="mt-5 w-full" onClick={() => opening.refetch()}>
          Try again
        </Button>
      )}
    </AuthCard>
  )
}

/** What the server says in place of a code when somebody comes back from a provider without proof. */
const notProven = new BackendError("Signing in with your provider wasn't completed. Please try again.", {
  status: 400,
})

/** Refused by the server for good, unlike a request that got lost. */
const isRefused = (error: Error) => error instanceof BackendError && !!error.status && error.status < 500

const reasonOf = (error: Error) => (isRefused(error) ? error.message : 'Check your connection and try again.')
