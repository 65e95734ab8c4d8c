/*
 * Shows the sign-in page and takes somebody from their password to the page they wanted. The
 * address names the goal, which the password form, the provider buttons and the link to
 * registration all receive. Notices above the form depend on what this device remembers of an
 * ended sign-in or a guest's list, and are drawn from that record only after hydration. A
 * submitted form passes its own checks, then the bot check, then the backend, and any refusal goes
 * back to the form as a sentence.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, useHydrated, useLocation } from '@tanstack/react-router'
import { type FormEvent, useEffect, useRef } from 'react'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { useWwwRedirectPending } from '~/app/core/document/www-visitor'
import { sanitisePostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { incompleteAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { useOnce } from '~/app/ui/use-once'
import { AuthCard } from '../auth-card'
import { BOT_CHECK_ACTIONS } from '../bot-check/actions'
import { getBotCheckToken } from '../bot-check/bot-check'
import { goalSearch } from '../go-on'
import { ListChoice } from '../list-on-device/list-choice'
import { leavesList, readListOnDevice } from '../list-on-device/list-on-device'
import { useAuth } from '../use-auth'
import { WaitingPage } from '../waiting-page'
import { authRefusal } from './auth-refusal'
import { OrDivider } from './or-divider'
import { offersSocialSignIn, SocialSignInButtons } from './social-sign-in-buttons'
import { pageAfterSignIn } from './way-back'
import { hasWordsForLater } from './words-for-later'

/**
 * `pageAfterSignIn` is called only once signing in has worked, not while rendering, because it
 * removes the remembered page as it reads it. `replace` keeps the sign-in page out of the history,
 * so Back doesn't return to it.
 */
export function LoginPage() {
  const { href } = useLocation({ select: ({ searchStr }) => askedFor(searchStr) })
  if (useWwwRedirectPending()) return <WaitingPage>Checking your existing account…</WaitingPage>
  return (
    <AuthCard
      title="Welcome back"
      description="Sign in and pick up where you left off."
      footer={
        <>
          No account yet?{' '}
          <Link to="/register" search={goalSearch({ href })} className="text-link">
            Create one
          </Link>
          <StartAnew />
        </>
      }
    >
      <ListHere />
      <EndedHere />
      <PasswordForm onSignedIn={() => location.replace(pageAfterSignIn(href))} />
      {offersSocialSignIn() && (
        <>
          <OrDivider>or</OrDivider>
          <SocialSignInButtons redirectTo={href} />
        </>
      )}
      <div className="mt-2 -mb-2 grid justify-items-center text-center text-small text-balance">
        <Link to="/forgot-password" className="text-link">
          Forgot your password?
        </Link>
        <Link to="/support" className="text-link text-muted-foreground">
          Need help signing in? Contact support
        </Link>
      </div>
    </AuthCard>
  )
}

/** For whoever was sent here in the middle of something. */
function EndedHere() {
  // The server can't know what this device remembers, so the first render shows nothing and
  // matches the server's markup.
  const ended = useHydrated() ? endedSignIn.read() : undefined
  // Somebody whose list has moved gets the notice from `ListHere` instead, so the two never speak
  // at once.
  if (!ended?.isMember || ended.hasMoved) return null
  return (
    <p role="status" className="mb-4 text-small">
      Your sign-in has ended.{' '}
      {hasWordsForLater() && 'What you were typing is kept in this tab. Sign in to have it back.'}
    </p>
  )
}

/** What becomes of the list that is open on this device, or why it isn't open any more. */
function ListHere() {
  const { isGuest } = useAuth()
  const { data: list } = useQuery({
    queryKey: ['list-on-device'],
    queryFn: readListOnDevice,
    enabled: isGuest,
  })
  const isHydrated = useHydrated()
  // `isGuest` is asked again because a disabled query still hands out data it cached earlier.
  if (isGuest && list) {
    return (
      <div className="mb-4">
        <ListChoice list={list} />
      </div>
    )
  }
  if (!isHydrated || !endedSignIn.read()?.hasMoved) return null
  return (
    <p className="mb-4 text-small">
      Your list is safe in your account. Sign in to open it here. If you have no password yet, choose “Forgot
      your password?”
    </p>
  )
}

/** For somebody else on the device of a member who was signed out: they need no account. */
function StartAnew() {
  if (!useHydrated() || !endedSignIn.read()?.isMember) return null
  const start = () => {
    // Forgotten before leaving, so that the next page no longer finds the ended member.
    endedSignIn.forget()
    location.assign('/christmas')
  }
  return (
    <Button variant="link" className="mx-auto" onClick={start}>
      Start a new list without one
    </Button>
  )
}

function askedFor(search: string) {
  const parameters = new URLSearchParams(search)
  // `redirect` wins over `next`, which counts only when `redirect` is absent altogether:
  // `?redirect=&next=/a` passes on the empty text.
  return sanitisePostAuthRedirect(parameters.get('redirect') ?? parameters.get('next'))
}

function PasswordForm({ onSignedIn }: { onSignedIn: () => void }) {
  const [busy, once] = useOnce()
  const email = useRef<HTMLInputElement>(null)
  useEffect(() => {
    // Fills in the last known address only while the field is empty, so what was typed or
    // autofilled before hydration stays.
    if (email.current) email.current.value ||= endedSignIn.read()?.email ?? ''
  }, [])

  async function signIn(event: FormEvent<HTMLFormElement>) {
    // Read before anything is awaited, since React clears `currentTarget` once the handler has
    // returned its promise.
    const entry = new FormData(event.currentTarget)
    // Accounts may have addresses that look odd to us.
    if (!email.current?.validity.valid) return refuse('email', incompleteAddress)
    // Only an empty password is stopped here. Its length is not judged, as an existing one may
    // follow older rules.
    if (!entry.get('password')) return refuse('password', 'Enter your password.')
    return once(async () => {
      const refusal = await tryPassword(`${entry.get('email')}`, `${entry.get('password')}`)
      // A returned refusal ends the attempt and leaves the person on the page; `undefined` means
      // that signing in worked.
      if (refusal) return refusal
      onSignedIn()
    })
  }

  return (
    // Posted, so that a password sent before the page has come alive never stands in an address.
    <Form method="post" aria-busy={busy} onSubmit={signIn} className="grid gap-3">
      <FormField label="Email">
        <Input ref={email} name="email" type="email" autoComplete="email" required />
      </FormField>
      <FormField label="Password">
        <Input name="password" type="password" autoComplete="current-password" required />
      </FormField>
      <FormProblem />
      <Button size="lg" className="mt-2" busy={busy && 'Signing in…'}>
        Sign in
      </Button>
    </Form>
  )
}

/** Signs in, or says why not. */
async function tryPassword(email: string, password: string) {
  // May stay undefined when the check yields no token; the request then leaves the property out.
  let captchaToken: string | undefined
  try {
    captchaToken = await getBotCheckToken(BOT_CHECK_ACTIONS.login)
  } catch {
    // Without a passed check the password isn't sent at all. The made-up error borrows the
    // server's code, so both cases read the same.
    return authRefusal({ code: 'captcha_failed' }, 'sign-in')
  }
  try {
    await signIns.withPassword({
      email,
      password,
      ...(captchaToken && { captchaToken }),
      ...(leavesList.read() && { leavesList: true }),
    })
  } catch (refusal) {
    return authRefusal(refusal, 'sign-in')
  }
}
