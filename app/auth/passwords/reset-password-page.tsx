/*
 * Lets a permanent user choose a password, and until there is one shows a hint to open the mailed
 * link. A submitted form goes through `savePassword`, which answers in one of three shapes: a user
 * leads on to the next page, a refusal is shown in the form, and an unproven sign-in swaps the
 * form for the offer of a reset mail. A first password also completes the sign-up before leaving.
 * An attempt whose answer got lost is remembered, so that sending the same password again can
 * count as success.
 */
import { Link, useLocation } from '@tanstack/react-router'
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { BackendError } from '~/app/core/backend/backend-error'
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'
import { sanitisePostAuthRedirect } from '~/app/core/navigation/post-auth-redirect'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, type Refusal, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { AuthCard } from '../auth-card'
import { useGoal, useGoOn } from '../go-on'
import { isRefused } from '../open-link/refused'
import { completeSignUp } from '../registration/complete-sign-up'
import { emailFirstRequest } from '../registration/email-first-request'
import { authRefusal } from '../sign-in/auth-refusal'
import { useAuth } from '../use-auth'
import { useWhenBack } from '../use-when-back'
import { isPasswordSetupPending, isPermanentUser } from '../user-kind'
import { ResetMailOffer } from './reset-mail-offer'

/** Sets the password of whoever came through a mailed link: a new one, or with `setup=1` their first. */
export function ResetPasswordPage() {
  const isFirst = useLocation({
    select: ({ searchStr }) => new URLSearchParams(searchStr).get('setup') === '1',
  })
  const { loading, isPermanent } = useAuth()
  // Signing out in another tab doesn't take away what is typed here.
  const [ready, setReady] = useState(false)
  // Set while rendering, so the form appears without an effect; `!ready` keeps this from
  // repeating. It is never set back.
  if (isPermanent && !ready) setReady(true)

  return (
    <AuthCard
      title={isFirst ? 'Create your password' : 'Set a new password'}
      description={
        isFirst
          ? 'Your email is verified. Secure your gift lists with a password.'
          : "Choose something you'll remember."
      }
      footer={
        !isFirst && (
          <Link to="/login" className="text-link">
            Back to sign in
          </Link>
        )
      }
    >
      {ready ? (
        <PasswordForm isFirst={isFirst} />
      ) : (
        <p role="status" className={loading ? 'min-h-38' : undefined}>
          {!loading &&
            (isFirst
              ? 'Open the verification link in your email to create a password.'
              : 'Open this page from the reset link in your email to continue.')}
        </p>
      )}
    </AuthCard>
  )
}

function PasswordForm({ isFirst }: { isFirst: boolean }) {
  const goal = useGoal()
  const goOn = useGoOn()
  const [busy, setBusy] = useState(false)
  const [unproven, setUnproven] = useState('')
  /** A password that was sent, and may have been saved without our hearing of it. */
  const unanswered = useRef('')

  const { user: now } = useAuth()
  useWhenBack(() => isFirst && signIns.currentUser().catch(() => null))
  // `!busy` keeps this form's own save out: `busy` stays true after a success, so the changed user
  // can't trigger `leave` while `submit` still waits for `completeSignUp`.
  const isChosenElsewhere = isFirst && !busy && isPermanentUser(now) && !isPasswordSetupPending(now)
  // Reads the latest goal without making it a dependency, so a new goal alone doesn't run the
  // effect again.
  const leave = useEffectEvent(() => goOn(goal))
  useEffect(() => {
    if (isChosenElsewhere) void leave()
  }, [isChosenElsewhere])

  async function submit(event: FormEvent<HTMLFormElement>) {
    const password = `${new FormData(event.currentTarget).get('password')}`
    setBusy(true)
    // Say the connection drops after `abc12345` was sent: the ref then holds it, and a second try
    // with `abc12345` passes true, while `abc12346` passes false.
    const saved = await savePassword(password, unanswered.current === password)
    if ('user' in saved) {
      if (!isFirst) return goOn(sanitisePostAuthRedirect(null))
      // Leaving waits for the follow-ups, four seconds at most; the mark of the pending request
      // goes once they are through or time is up.
      await completeSignUp(saved.user, 'email')
      emailFirstRequest.forget(saved.user.id)
      return goOn(goal)
    }
    setBusy(false)
    if ('unproven' in saved) return setUnproven(saved.unproven)
    if (saved.isUnanswered) unanswered.current = password
    return saved.refusal
  }

  if (unproven) return <ResetMailOffer email={unproven} />
  return (
    <Form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
      <FormField label="New password" hint="At least 8 characters.">
        <Input name="password" type="password" autoComplete="new-password" minLength={8} required />
      </FormField>
      <FormProblem />
      <Button size="lg" className="mt-2" busy={busy && 'Saving…'}>
        {isFirst ? 'Save password and open my list' : 'Save new password'}
      </Button>
    </Form>
  )
}

/** Somebody whose sign-in alone doesn't prove who they are is named by their address. */
type Saved = { user: User } | { refusal: Refusal; isUnanswered?: boolean } | { unproven: string }

async function savePassword(password: string, isSentAgain: boolean): Promise<Saved> {
  // A failed lookup counts as nobody signed in, so no password is sent.
  const user = await signIns.currentUser().catch(() => null)
  if (!user || !isPermanentUser(user)) {
    return {
      refusal: refuse(null, 'Please open your verified email link before choosing a password.'),
    }
  }
  try {
    return { user: await signIns.update({ password }) }
  } catch (refusal) {
    const code = refusal instanceof BackendError ? refusal.code : null
    if (code === 'fresh_proof_needed') return { unproven: user.email ?? '' }
    // After an unanswered attempt with the same password, this refusal is taken as the sign that
    // the attempt did save it. Without such an attempt it stays a refusal.
    if (code === 'same_password' && isSentAgain) return { user }
    // Whatever `isRefused` doesn't take for a refusal may have been saved all the same, so the
    // form has to remember the password.
    return { refusal: authRefusal(refusal, 'new-password'), isUnanswered: !isRefused(refusal) }
  }
}
