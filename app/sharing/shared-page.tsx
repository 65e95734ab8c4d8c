/*
 * Decides what a visitor sees of something shared with their account: a request to sign in, the
 * content, a refusal, a failed load or a skeleton. The checks run in that order and the first that
 * holds wins, so moving one changes what is shown. The caller passes the answer apart from the
 * query's state, and draws the content itself through a function that is called once the answer is
 * ok.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import type { SharingOutcome } from './access/share-access'
import { SharedPageFrame } from './shared-page-frame'

interface SharedPageProps<Answer> {
  shared: 'wishlist' | 'occasion'
  query: Pick<UseQueryResult, 'isError' | 'isPaused' | 'isFetching' | 'refetch'>
  /** What may be shown now. */
  answer: Answer | undefined
  /** A way on for whoever can't see it. */
  elsewhere: ReactNode
  children: (answer: Answer) => ReactNode
}

/** Something that another account shares read-only, or why it can't be seen. */
export function SharedPage<Answer extends SharingOutcome>({
  shared,
  query: { isError, isPaused, isFetching, refetch },
  answer,
  elsewhere,
  children,
}: SharedPageProps<Answer>) {
  const { loading, isPermanent } = useAuth()
  // Asked before the answer is looked at, so somebody without a permanent account sees no content
  // even if an answer is there. While the account is still loading, nobody is asked to sign in.
  if (!loading && !isPermanent) {
    return (
      <Message title={`Sign in to view this saved ${shared}`}>
        <p>Shared {shared}s are available only to the registered account that redeemed the invitation.</p>
        <Button asChild>
          <Link to="/login">Sign in</Link>
        </Button>
      </Message>
    )
  }
  // An answer goes before the query's error, so a failed refetch doesn't replace content that the
  // caller still passes in.
  if (answer?.ok) return <SharedPageFrame wide>{children(answer)}</SharedPageFrame>
  if (answer) {
    return (
      <Message title={`This ${shared} isn’t available to this account`}>
        <p>{answer.error || 'The share may have been removed or opened with a different account.'}</p>
        {elsewhere}
      </Message>
    )
  }
  // A paused query counts as failed too: offline, it would otherwise show the skeleton until the
  // connection returns.
  if (isError || isPaused) {
    return (
      <Message title={`This ${shared} couldn't load`}>
        <p>Check your connection and try again. Your saved access has not been changed.</p>
        <Button busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
          Try again
        </Button>
        {elsewhere}
      </Message>
    )
  }
  // Neither answer nor error yet. The second skeleton joins once the account is known.
  return (
    <SharedPageFrame wide>
      <Loading label={`Loading shared ${shared}`}>
        <Skeleton className="h-40" />
        {!loading && <Skeleton className="h-60" />}
      </Loading>
    </SharedPageFrame>
  )
}

function Message({ title, children }: { title: string; children: ReactNode }) {
  return (
    <SharedPageFrame>
      <div role="alert" className="grid justify-items-start gap-3">
        <h1 className="font-display text-page">{title}</h1>
        {children}
      </div>
    </SharedPageFrame>
  )
}
