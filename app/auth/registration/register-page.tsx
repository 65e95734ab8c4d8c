/*
 * Shows one of two registration forms, first the one that asks for an address only, and lets
 * people change between them without typing the address again. Both share one ref, as just one is
 * mounted at a time; `changeForm` reads the outgoing form through it and hands the entry to the
 * next as `typed`. Guests get a note about their list and a way to continue without an account,
 * but no social sign-in.
 */
import { Link, useNavigate } from '@tanstack/react-router'
import { useRef, useState } from 'react'
import { useWwwRedirectPending } from '~/app/core/document/www-visitor'
import { Button } from '~/app/ui/button'
import { AuthCard } from '../auth-card'
import { useGoal } from '../go-on'
import { OrDivider } from '../sign-in/or-divider'
import { offersSocialSignIn, SocialSignInButtons } from '../sign-in/social-sign-in-buttons'
import { useAuth } from '../use-auth'
import { WaitingPage } from '../waiting-page'
import { type AccountEntry, accountEntry } from './account-entry'
import { EmailFirstSignUpForm } from './email-first-sign-up-form'
import { PasswordSignUpForm } from './password-sign-up-form'
import { SignInInstead } from './sign-in-instead'

export function RegisterPage() {
  const goal = useGoal()
  const navigate = useNavigate()
  const { loading, isGuest } = useAuth()
  const [withPassword, setWithPassword] = useState(false)
  const [typed, setTyped] = useState<AccountEntry>()
  const form = useRef<HTMLFormElement>(null)
  // Comes after the other hooks, so that returning early leaves their number and order the same on
  // each render.
  if (useWwwRedirectPending()) return <WaitingPage>Checking your existing account…</WaitingPage>

  function changeForm() {
    // Has to be read now, since the switch unmounts the form and its values. The ref is null while
    // the inbox screen is shown, and then `typed` keeps what it held. A password is not part of
    // the entry, so it is lost on changing.
    if (form.current) setTyped(accountEntry(form.current))
    setWithPassword(!withPassword)
  }

  return (
    <AuthCard
      title="Create your account"
      description="Keep your gift planning with you, and choose what you share."
      footer={<SignInInstead goal={goal} />}
    >
      <div className="mb-4 min-h-9 text-support text-muted-foreground">{!loading && <Agreement />}</div>
      {isGuest && (
        <p className="mb-4 text-small">
          To keep access to the gift plans you've already started, create your account with email below. Your
          existing list stays with this account.
        </p>
      )}
      {!loading && !isGuest && withPassword && offersSocialSignIn() && (
        <>
          <SocialSignInButtons redirectTo={goal.href} />
          <OrDivider>or use email</OrDivider>
        </>
      )}
      {withPassword ? (
        <PasswordSignUpForm ref={form} typed={typed} />
      ) : (
        <EmailFirstSignUpForm
          ref={form}
          typed={typed}
          continueLabel="Open my gift list while I wait"
          onContinue={() => navigate({ to: '/christmas', replace: true })}
          onAlreadySignedIn={() => navigate({ to: '/all-plans', replace: true })}
          postAuthRedirect={goal.href}
        />
      )}
      <div className="mt-2 grid justify-items-center">
        <Button variant="link" onClick={changeForm}>
          {withPassword ? 'Email me a setup link instead' : 'Prefer to create your password now?'}
        </Button>
        {isGuest && (
          <Link to="/christmas" className="text-link text-small">
            Continue as guest
          </Link>
        )}
      </div>
    </AuthCard>
  )
}

/**
 * Appears once the sign-in state is known; the page holds a minimum height for it until then.
 */
function Agreement() {
  return (
    <p>
      By creating an account, you agree to the{' '}
      <Link to="/terms" className="text-link">
        Terms of Use
      </Link>{' '}
      and acknowledge the{' '}
      <Link to="/privacy" className="text-link">
        Privacy Policy
      </Link>
      .
    </p>
  )
}
