/*
 * Explains why a link no longer opens anything and offers what still helps. Title and reason are
 * looked up by the link's state, except that an expired setup link gets a reason and a button
 * label of its own. `NewLink` keeps the state of its request to itself, so asking for another mail
 * leaves the rest of the page as it is.
 */
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { AuthCard } from '../auth-card'
import { Outcome } from '../outcome'
import { authRefusal } from '../sign-in/auth-refusal'
import { type LinkDetails, renewLink } from './link-details'

interface SpentLinkPageProps {
  code: string
  link: LinkDetails
}

/** A link that opens nothing any more, and the way on from there. */
export function SpentLinkPage({ code, link }: SpentLinkPageProps) {
  // Somebody who gave an address alone, and has no account under it yet.
  const isSetup = link.state === 'expired' && new URL(link.redirectTo).searchParams.has('setup_password')
  // Somebody signed in with an address can open their list, and a renewable link can be mailed
  // again; both buttons may show. Sign in is offered only when neither applies, so there is always
  // one way on.
  return (
    <AuthCard title={titles[link.state]} description="Your saved gifts are safe.">
      <p role="alert">
        {isSetup
          ? "We couldn't confirm that email link. It may have expired or already been used. Your saved planning stays on your original device."
          : reasons[link.state]}
      </p>
      <div className="mt-5 grid gap-2">
        {link.here?.email && (
          <Button asChild size="lg">
            <Link to="/christmas">Open my list</Link>
          </Button>
        )}
        {link.canBeRenewed ? (
          <NewLink
            code={code}
            email={link.email}
            label={isSetup ? 'Request another setup link' : 'Email me a new link'}
            isSecond={Boolean(link.here?.email)}
          />
        ) : (
          !link.here?.email && (
            <Button asChild size="lg">
              <Link to="/login">Go to sign in</Link>
            </Button>
          )
        )}
      </div>
    </AuthCard>
  )
}

/**
 * Needs a key for each state, since `link.state` is the index. `open` stays empty because the
 * parent shows the question page for that state.
 */
const titles = {
  open: '',
  used: 'This link has been used',
  expired: 'This link has expired',
  taken: 'You have an account',
}

const reasons = {
  open: '',
  used: 'This link has been used already. Each link works once.',
  expired: 'This link was open for a limited time, to keep your lists safe.',
  taken:
    'There is an account with this address already. A new link opens it, and what is on this device comes along.',
}

interface NewLinkProps {
  code: string
  email: string | null
  label: string
  /** Another button stands above it. */
  isSecond: boolean
}

/**
 * Goes from idle to busy, then to sent or to an error. Sent is final: the outcome takes the
 * button's place, so no further mail can be asked for from here. After an error the button is back
 * for another try.
 */
function NewLink({ code, email, label, isSecond }: NewLinkProps) {
  const [state, setState] = useState<'idle' | 'busy' | 'sent' | { error: string }>('idle')
  if (state === 'sent') return <Outcome>A new link is on its way to {email}.</Outcome>

  const ask = () => {
    // Also removes the message of an earlier failure, as the error is held in the same state.
    setState('busy')
    renewLink(code).then(
      () => setState('sent'),
      (refusal) => setState({ error: authRefusal(refusal, 'reset-link').message }),
    )
  }
  return (
    <>
      {typeof state === 'object' && <FieldError>{state.error}</FieldError>}
      <Button
        size="lg"
        variant={isSecond ? 'outline' : 'default'}
        busy={state === 'busy' && 'Sending…'}
        onClick={ask}
      >
        {label}
      </Button>
    </>
  )
}
