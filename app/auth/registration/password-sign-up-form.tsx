import { type FormEvent, useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { useGoal, useGoOn } from '../go-on'
import { completeSignUp } from './complete-sign-up'
import { NewsletterChoice } from './newsletter-choice'
import { RevealablePassword } from './revealable-password'
import { type SignUpResult, signUpWithPassword } from './sign-up-with-password'

export const PASSWORD_HINT = 'At least 8 characters.'

export function PasswordSignUpForm() {
  const goal = useGoal()
  const goOn = useGoOn()
  const [busy, setBusy] = useState(false)
  const [result, setResult] = useState<SignUpResult | null>(null)

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    const entry = new FormData(event.currentTarget)
    setBusy(true)
    setResult(null)
    const result = await signUpWithPassword({
      email: `${entry.get('email')}`,
      password: `${entry.get('password')}`,
      newsletter: entry.has('newsletter'),
      redirect: goal.href,
    })
    setBusy(false)
    setResult(result)
    if (!('member' in result)) return
    await completeSignUp(result.member, 'email')
    await goOn(goal)
  }

  return (
    <form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
      <FormField label="Email address">
        <Input name="email" type="email" autoComplete="email" required />
      </FormField>
      <FormField label="Password" hint={PASSWORD_HINT}>
        <RevealablePassword name="password" autoComplete="new-password" minLength={8} required />
      </FormField>
      <NewsletterChoice
        heading="Get gift ideas and special offers! 💌"
        label="Yes, send me gift inspiration, special offers and discounts by email."
        note="Optional. We'll email you every 3 days. Your account email verification also confirms this choice, and you can unsubscribe whenever you like."
      />
      {result && 'error' in result && <FieldError>{result.error}</FieldError>}
      <p role="status" className="empty:hidden">
        {result && 'notice' in result && result.notice}
      </p>
      <Button size="lg" busy={busy && 'Creating account…'}>
        Create account
      </Button>
    </form>
  )
}
