/*
 * Registers with an address and a password. `submit` refuses malformed input at once and hands the
 * rest to `signUpWithPassword`. That results in a notice to read the mail, shown below the fields,
 * in a refusal for the form, or in a member, for whom the sign-up is completed before going on to
 * the goal.
 */
import { type FormEvent, type RefObject, useState } from 'react'
import { incompleteAddress, isEmailAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { useOnce } from '~/app/ui/use-once'
import { useGoal, useGoOn } from '../go-on'
import { authRefusal } from '../sign-in/auth-refusal'
import { type AccountEntry, accountEntry } from './account-entry'
import { completeSignUp } from './complete-sign-up'
import { NewsletterChoice } from './newsletter-choice'
import { RevealablePassword } from './revealable-password'
import { signUpWithPassword } from './sign-up-with-password'

interface PasswordSignUpFormProps {
  ref: RefObject<HTMLFormElement | null>
  /** What stood in the other registration form. */
  typed?: AccountEntry
}

export function PasswordSignUpForm({ ref, typed }: PasswordSignUpFormProps) {
  const goal = useGoal()
  const goOn = useGoOn()
  const [busy, once] = useOnce()
  const [notice, setNotice] = useState('')

  async function submit(event: FormEvent<HTMLFormElement>) {
    // Both reads come before any await, while `currentTarget` still points to the form.
    const password = `${new FormData(event.currentTarget).get('password')}`
    const { email, newsletter } = accountEntry(event.currentTarget)
    // Takes away the notice of an earlier attempt, which would otherwise stand next to a new
    // refusal.
    setNotice('')
    if (!isEmailAddress(email)) return refuse('email', incompleteAddress)
    // Seven characters end here without a request, eight go on; the code is one that the sign-up
    // flow has a sentence for.
    if (password.length < 8) return authRefusal({ code: 'weak_password' }, 'sign-up')
    return once(async () => {
      const result = await signUpWithPassword({ email, password, newsletter, redirect: goal.href })
      // The keys tell the results apart: `notice` keeps the visitor on this page, `message` marks
      // a refusal, which has to be returned for the form to show it, and what is left has a
      // `member`.
      if ('notice' in result) return setNotice(result.notice)
      if ('message' in result) return result
      await completeSignUp(result.member, 'email')
      await goOn(goal)
    })
  }

  return (
    <Form ref={ref} method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
      <FormField label="Email address">
        <Input name="email" type="email" autoComplete="email" required defaultValue={typed?.email} />
      </FormField>
      <FormField label="Password" hint="At least 8 characters.">
        <RevealablePassword name="password" autoComplete="new-password" minLength={8} required />
      </FormField>
      <NewsletterChoice
        heading="Get gift ideas and special offers! 💌"
        label="Yes, send me gift inspiration, special offers and discounts by email."
        note="Optional. We'll email you every 3 days. Your account email verification also confirms this choice, and you can unsubscribe whenever you like."
        defaultChecked={typed?.newsletter}
      />
      <FormProblem />
      <p role="status" className="empty:hidden">
        {notice}
      </p>
      <Button size="lg" busy={busy && 'Creating account…'}>
        Create account
      </Button>
    </Form>
  )
}
