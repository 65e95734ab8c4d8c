import { Link } from '@tanstack/react-router'
import { type FormEvent, useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Outcome } from '../outcome'
import { CheckYourInbox } from './check-your-inbox'
import { NewsletterChoice } from './newsletter-choice'
import { requestSetupLink, type SetupLinkRequest } from './request-setup-link'

interface EmailFirstSignUpFormProps {
  onContinue: () => void
  continueLabel?: string
  onAlreadySignedIn?: () => void
  postAuthRedirect?: string
}

/** Asks for an address only: the password is chosen after the mailed link, and planning goes on meanwhile. */
export function EmailFirstSignUpForm({
  onContinue,
  continueLabel = 'Start planning while I wait',
  onAlreadySignedIn = onContinue,
  postAuthRedirect,
}: EmailFirstSignUpFormProps) {
  const [entry, setEntry] = useState({ email: '', newsletter: false })
  const [request, setRequest] = useState<SetupLinkRequest | 'busy' | null>(null)
  const busy = request === 'busy'

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    const form = new FormData(event.currentTarget)
    const entry = { email: `${form.get('email')}`.trim(), newsletter: form.has('newsletter') }
    setEntry(entry)
    setRequest('busy')
    setRequest(await requestSetupLink(entry.email, entry.newsletter, postAuthRedirect))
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
  return (
    <form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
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
      {request && request !== 'busy' && <FieldError>{request.error}</FieldError>}
      <Button size="lg" busy={busy && 'Requesting your link…'}>
        Email me my setup link
      </Button>
      <p className="text-support text-muted-foreground">
        Free to use. Your lists stay private. By continuing you agree to our{' '}
        <Link to="/terms" className="text-link">
          Terms of Use
        </Link>
      </p>
    </form>
  )
}
