import { useQuery } from '@tanstack/react-query'
import { Link, useHydrated, useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'
import { signIns } from '~/app/core/backend/sign-in'

/** Where mailed links and providers lead: it signs people in and takes them on. */
export function OpenLinkPage() {
  const code = useLocation({ select: ({ hash }) => hash })
  const opening = useQuery({
    queryKey: ['open-link', code],
    queryFn: () => signIns.openLink(code),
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

  if (!opening.error)
    return (
      <main id="main-content">
        <p role="status">One moment…</p>
      </main>
    )
  return (
    <main id="main-content">
      <h1>This link didn’t open</h1>
      <p role="alert">{opening.error.message}</p>
      <Link to="/login">Back to sign in</Link>
    </main>
  )
}
