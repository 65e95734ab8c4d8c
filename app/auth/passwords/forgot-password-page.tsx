import { Link } from '@tanstack/react-router'
import { type FormEvent, useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { AuthCard } from '../auth-card'
import { Outcome } from '../outcome'
import { requestResetLink } from './request-reset-link'

export function ForgotPasswordPage() {
  const [busy, setBusy] = useState(false)
  const [error, setError] = useState('')
  const [sentTo, setSentTo] = useState('')

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    const email = `${new FormData(event.currentTarget).get('email')}`
    setBusy(true)
    setError('')
    const refusal = await requestResetLink(email)
    setBusy(false)
    if (refusal) setError(refusal)
    else setSentTo(email)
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
        <form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
          <FormField label="Email">
            <Input name="email" type="email" autoComplete="email" required />
          </FormField>
          {error && <FieldError>{error}</FieldError>}
          <Button size="lg" className="mt-2" busy={busy && 'Sending…'}>
            Send reset link
          </Button>
        </form>
      )}
    </AuthCard>
  )
}
