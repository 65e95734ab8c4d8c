/*
 * Offers to mail a reset link to the address it is given and shows how that went. The state runs
 * from `offered` over `busy` to `sent`, which replaces the whole offer, or to an object with an
 * error, which keeps the button in place for another try.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Outcome } from '../outcome'
import { requestResetLink } from './request-reset-link'

/** For somebody on a device that has been signed in for a while, which anybody may have picked up. */
export function ResetMailOffer({ email }: { email: string }) {
  const [state, setState] = useState<'offered' | 'busy' | 'sent' | { error: string }>('offered')

  async function send() {
    setState('busy')
    const refusal = await requestResetLink(email)
    // No refusal means the mail was requested; only then may the text promise it.
    setState(refusal ? { error: refusal.message } : 'sent')
  }

  if (state === 'sent') {
    return (
      <Outcome>
        <p>A reset link is on its way to {email}. Your password stays as it is until you open it.</p>
      </Outcome>
    )
  }
  return (
    <div className="grid gap-3">
      <Outcome>
        <p>
          We need to know that it's you. Open the link we email to {email}, then choose your new password
          there.
        </p>
      </Outcome>
      {typeof state === 'object' && <FieldError>{state.error}</FieldError>}
      <Button size="lg" className="mt-2" busy={state === 'busy' && 'Sending…'} onClick={send}>
        Email me a reset link
      </Button>
    </div>
  )
}
