/*
 * Asks for an email address and requests a reset link for it. The browser's own check of the field
 * comes first; then the request runs inside `once`, which also supplies the busy state. A refusal
 * is returned to the form, and success replaces the form with an answer.
 */
import { Link } from '@tanstack/react-router'
import { useRef, useState } from 'react'
import { incompleteAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { useOnce } from '~/app/ui/use-once'
import { AuthCard } from '../auth-card'
import { Outcome } from '../outcome'
import { requestResetLink } from './request-reset-link'

export function ForgotPasswordPage() {
  const [busy, once] = useOnce()
  // Doubles as the switch between form and answer: empty means that nothing was sent. The field is
  // required, so a sent address is never empty.
  const [sentTo, setSentTo] = useState('')
  const field = useRef<HTMLInputElement>(null)

  async function submit() {
    // Accounts may have addresses that look odd to us.
    if (!field.current?.validity.valid) return refuse('email', incompleteAddress)
    // Read once before the wait, so the answer names the address that was sent even if the field
    // is edited meanwhile.
    const email = field.current.value
    return once(async () => {
      const refusal = await requestResetLink(email)
      if (refusal) return refusal
      setSentTo(email)
    })
  }

  return (
    <AuthCard
      title="Forgot your password?"
      description="We'll email you a link to set a new one."
      footer={
        <Link to="/login" className="text-link">
          Back to sign in
        </Link>
      }
    >
      {sentTo ? (
        <Outcome>
          <p>If an account exists for {sentTo}, a reset link is on its way.</p>
        </Outcome>
      ) : (
        <Form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
          <FormField label="Email">
            <Input ref={field} name="email" type="email" autoComplete="email" required />
          </FormField>
          <FormProblem />
          <Button size="lg" className="mt-2" busy={busy && 'Sending…'}>
            Send reset link
          </Button>
        </Form>
      )}
    </AuthCard>
  )
}
