/*
 * Waits for a session after a link or a provider has led here, completes the sign-up for a
 * permanent user and moves on. A subscription and a timer compete: the first session that fits
 * calls arrive, and if none has come in time giveUp runs. Password setup goes on to the reset page
 * and shows an error when it fails, while a plain sign-in without a session returns to the login
 * page with its goal kept.
 */
import { Link, useLocation, useNavigate } from '@tanstack/react-router'
import { useEffect, useEffectEvent, useState } from 'react'
import { signIns } from '~/app/core/backend/sign-in'
import type { Session } from '~/app/core/backend/user'
import { stringifySearch } from '~/app/core/routes/search-string'
import { readPendingSignupMethod } from '~/app/core/telemetry/analytics/sign-ups'
import { goalSearch, useGoal, useGoOn } from '../go-on'
import { completeSignUp } from '../registration/complete-sign-up'
import { isPasswordSetupPending, isPermanentUser } from '../user-kind'
import { WaitingPage } from '../waiting-page'

/** Where links and providers lead once they have signed somebody in. */
export function AuthCallbackPage() {
  const isSetup = useLocation({
    select: ({ searchStr }) => new URLSearchParams(searchStr).get('setup_password') === '1',
  })
  const goal = useGoal()
  const goOn = useGoOn()
  const navigate = useNavigate()
  const [failed, setFailed] = useState(false)

  const arrive = useEffectEvent(async ({ user }: Session, hasLeft: () => boolean) => {
    const choosesPassword = isSetup || isPasswordSetupPending(user)
    // Awaited before moving on, since location.replace unloads the page.
    if (isPermanentUser(user)) await completeSignUp(user, choosesPassword ? null : readPendingSignupMethod())
    // The visitor may have left this page during that wait, and going on now would pull them away
    // from where they went.
    if (hasLeft()) return
    if (choosesPassword) {
      location.replace(`/reset-password${stringifySearch({ setup: '1', ...goalSearch(goal) })}`)
    } else await goOn(goal)
  })

  const giveUp = useEffectEvent(() => {
    if (isSetup) setFailed(true)
    else navigate({ to: '/login', search: goalSearch(goal), replace: true })
  })

  useEffect(() => {
    let hasArrived = false
    let hasLeft = false
    const stop = signIns.subscribe((session) => {
      // During password setup a guest's session doesn't count, since it doesn't show that the link
      // has made the account permanent. Once one session is taken, later ones are ignored, so
      // arrive runs once for this effect.
      if (hasArrived || !session || (isSetup && !isPermanentUser(session.user))) return
      hasArrived = true
      // Hands over a function and not the flag's value, so that arrive reads it after its wait.
      void arrive(session, () => hasLeft)
    })
    // A session that came in time turns this into nothing, even if arrive is still busy. Setup
    // gets 4.5 seconds, other sign-ins 0.6.
    const timer = setTimeout(() => !hasArrived && giveUp(), isSetup ? 4500 : 600)
    return () => {
      hasLeft = true
      clearTimeout(timer)
      stop()
    }
  }, [isSetup])

  if (!failed) return <WaitingPage>{isSetup ? 'Confirming your email…' : 'Signing you in…'}</WaitingPage>
  return (
    <main className="mx-auto grid min-h-dvh max-w-[25rem] place-content-center gap-3 px-(--gutter) text-center">
      <p role="alert">
        We couldn't confirm that email link. It may have expired or already been used. Your saved planning
        stays on your original device.
      </p>
      <Link to="/register" className="text-link">
        Request another setup link
      </Link>
    </main>
  )
}
