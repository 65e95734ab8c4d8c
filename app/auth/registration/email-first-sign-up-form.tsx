/*
 * Takes an address and a newsletter choice and has a setup link requested for them. One `request`
 * value decides what is shown: the form while it is null or `busy`, the inbox screen after `sent`,
 * and a way to the saved lists after `signed in`. Asking for another link sets it back to null,
 * and the form returns filled from `entry`. The inbox screen can also move on to `signed in` by
 * itself, once the link was opened.
 */
import { Link } from '@tanstack/react-router'
import { type FormEvent, type RefObject, useState } from 'react'
import { incompleteAddress, isEmailAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Outcome } from '../outcome'
import { type AccountEntry, accountEntry } from './account-entry'
import { CheckYourInbox } from './check-your-inbox'
import { NewsletterChoice } from './newsletter-choice'
import { requestSetupLink } from './request-setup-link'

interface EmailFirstSignUpFormProps {
  ref?: RefObject<HTMLFormElement | null>
  /** What stood in the other registration form. */
  typed?: AccountEntry
  onContinue: () => void
  continueLabel?: string
  /**
   * Falls back to `onContinue` when left out.
   */
  onAlreadySignedIn?: () => void
  postAuthRedirect?: string
}

/** Asks for an address only: the password is chosen after the mailed link, and planning goes on meanwhile. */
export function EmailFirstSignUpForm({
  ref,
  typed = { email: '', newsletter: false },
  onContinue,
  continueLabel = 'Start planning while I wait',
  onAlreadySignedIn = onContinue,
  postAuthRedirect,
}: EmailFirstSignUpFormProps) {
  // `typed` counts only on mounting; after that this holds what was last submitted.
  const [entry, setEntry] = useState(typed)
  const [request, setRequest] = useState<'busy' | 'sent' | 'signed in' | null>(null)
  const busy = request === 'busy'

  async function submit(event: FormEvent<HTMLFormElement>) {
    // Read before the first await, as `currentTarget` is null once the event has been dispatched.
    const entry = accountEntry(event.currentTarget)
    if (!isEmailAddress(entry.email)) return refuse('email', incompleteAddress)
    // The inputs are unmounted while the inbox screen is shown, so their defaults must come from
    // here when `onAgain` brings them back.
    setEntry(entry)
    setRequest('busy')
    const answer = await requestSetupLink(entry.email, entry.newsletter, postAuthRedirect)
    // A string is the next state as it stands; anything else is a refusal, for which the form is
    // enabled again and handed the reason.
    if (typeof answer === 'string') return setRequest(answer)
    setRequest(null)
    return answer
  }

  if (request === 'signed in') {
    return (
      <>
        <Outcome>You're already signed in. Your saved gift lists are ready.</Outcome>
        <Button size="lg" className="mt-5 w-full" onClick={onAlreadySignedIn}>
          Open my gift lists
        </Button>
      </>
    )
  }
  if (request === 'sent') {
    return (
      <CheckYourInbox
        {...entry}
        continueLabel={continueLabel}
        onContinue={onContinue}
        onAgain={() => setRequest(null)}
        onSignedIn={() => setRequest('signed in')}
      />
    )
  }
  // `ref` points to the form only while this branch is rendered, so its owner finds null on the
  // two screens above.
  return (
    <Form ref={ref} method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
      <FormField label="Your email address">
        <Input
          name="email"
          type="email"
          autoComplete="email"
          placeholder="you@example.co.uk"
          maxLength={254}
          required
          disabled={busy}
          defaultValue={entry.email}
        />
      </FormField>
      <NewsletterChoice
        heading="First to hear about gift inspiration & offers! 💌"
        label="Yes, email me gift ideas, special offers and discounts."
        note="Optional, around every 3 days. Your account email verification also confirms this choice. Unsubscribe anytime."
        defaultChecked={entry.newsletter}
        disabled={busy}
      />
      <FormProblem />
      <Button size="lg" busy={busy && 'Requesting your link…'}>
        Email me my setup link
      </Button>
      <p className="text-support text-muted-foreground">
        Free to use. Your lists stay private. By continuing you agree to our{' '}
        <Link to="/terms" className="text-link">
          Terms of Use
        </Link>
      </p>
    </Form>
  )
}
