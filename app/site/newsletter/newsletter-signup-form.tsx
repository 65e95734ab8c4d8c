/*
 * Takes an email address and a ticked consent and signs the address up for the newsletter.
 * Submitting runs local checks first, then one server call, and returns any problem to the
 * surrounding form, while a success is kept as a result and shown below the button. The server
 * functions are loaded when first needed. The result paragraph is exported for other newsletter
 * views.
 */
import { Link } from '@tanstack/react-router'
import { useEffect, useRef, useState } from 'react'
import { incompleteAddress, isEmailAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { doubt, Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { WebsiteTrap } from '~/app/ui/fields/website-trap'
import { useOnce } from '~/app/ui/use-once'
import type { NewsletterActionResult, SignUpSource } from './newsletter'
import './newsletter-signup-form.css'

interface NewsletterSignupFormProps {
  source: SignUpSource
  initialEmail?: string
  /** One below the other, also where there is room. */
  compact?: boolean
  onSuccess?: () => void
}

export function NewsletterSignupForm({
  source,
  initialEmail = '',
  compact = false,
  onSuccess,
}: NewsletterSignupFormProps) {
  // The checkbox has no name, so the consent isn't part of the form data; this state is what
  // enables the button and lets submit go on.
  const [consents, setConsents] = useState(false)
  const [busy, once] = useOnce()
  const [result, setResult] = useState<NewsletterActionResult | null>(null)
  const form = useRef<HTMLFormElement>(null)
  const consent = useRef<HTMLInputElement>(null)
  // It may have been ticked before the page came alive.
  useEffect(() => setConsents(!!consent.current?.checked), [])
  // Keeps the ids of the two variants apart when both stand on one page:
  // newsletter-account-website and newsletter-home-website.
  const name = compact ? 'newsletter-account' : 'newsletter-home'

  async function submit() {
    // The disabled button already covers missing consent, but the handler checks again because
    // signUp sends consent as a fixed true.
    if (!consents || busy || !form.current) return
    const entry = new FormData(form.current)
    // Clears the earlier result before the checks, so an old success doesn't stand beside a new
    // problem.
    setResult(null)
    if (!isEmailAddress(`${entry.get('email')}`)) return refuse('email', incompleteAddress)
    const answer = await once(() => signUp(`${entry.get('email')}`, source, `${entry.get('website')}`))
    if (!answer) return
    // Two shapes can arrive here. The server's result has an ok field; what doubt made of a failed
    // call is taken to have none and goes back to the form as it is.
    if (!('ok' in answer)) return answer
    // A refusal by the server belongs to no single field, hence the null.
    if (!answer.ok) return refuse(null, answer.message)
    setResult(answer)
    // Unticking disables the button again, so a further signup needs fresh consent. The address
    // stays in its uncontrolled input.
    setConsents(false)
    onSuccess?.()
  }

  return (
    <Form
      ref={form}
      method="post"
      aria-busy={busy}
      data-compact={compact}
      className="newsletter-form"
      onSubmit={submit}
    >
      <FormField isLabelHidden label="Email address for the newsletter">
        <Input
          name="email"
          type="email"
          autoComplete="email"
          placeholder="Your email address"
          maxLength={254}
          defaultValue={initialEmail}
          required
        />
      </FormField>
      <WebsiteTrap id={`${name}-website`} />
      <Checkbox ref={consent} checked={consents} onChange={({ target }) => setConsents(target.checked)}>
        <span>
          Yes, send me gift inspiration and offers every 3 days. I can unsubscribe at any time. See the{' '}
          <Link to="/privacy" className="text-link">
            Privacy Policy
          </Link>
          .
        </span>
      </Checkbox>
      <Button
        size="lg"
        variant={compact ? 'outline' : 'default'}
        disabled={!consents}
        busy={busy && 'Sending…'}
      >
        Subscribe
      </Button>
      <FormProblem />
      {result && <NewsletterResult {...result} />}
    </Form>
  )
}

export const NewsletterResult = ({ ok, message }: NewsletterActionResult) => (
  <p role={ok ? 'status' : 'alert'} aria-live="polite" data-failed={!ok} className="newsletter-result">
    {message}
  </p>
)

async function signUp(email: string, source: SignUpSource, website: string) {
  try {
    const { submitNewsletterSignup } = await import('./newsletter.functions')
    // Without the await, a rejected call would skip the catch and reach submit as an exception.
    return await submitNewsletterSignup({ data: { email, consent: true, source, website } })
  } catch {
    // Whoever is asked twice subscribes once.
    return doubt(null, "We couldn't save your subscription. Please try again.")
  }
}
