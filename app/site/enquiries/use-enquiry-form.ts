import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { failureKind } from '~/app/core/recovery/failure-kind'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { incompleteAddress, isEmailAddress } from '~/app/core/text/email-address'
import { doubt, refuse } from '~/app/ui/fields/form'
import type { EnquiryAnswer } from './enquiry'

interface EnquiryForm {
  /** Whether enough is written to be sent. */
  isReady: (entry: FormData) => boolean
  send: (entry: FormData) => Promise<EnquiryAnswer>
  /** What to say of a failure where there is no better advice. */
  failure: string
}

/** A form that writes to the operator. It keeps all that was typed until that has arrived. */
export function useEnquiryForm({ isReady, send, failure }: EnquiryForm) {
  const form = useRef<HTMLFormElement>(null)
  const [state, setState] = useState<'editing' | 'sending' | 'sent'>('editing')
  const [canSend, setCanSend] = useState(false)

  const look = () => form.current && setCanSend(isReady(new FormData(form.current)))
  // Something may have been typed before the page came alive.
  const lookFirst = useEffectEvent(look)
  useEffect(() => void lookFirst(), [])

  async function submit() {
    if (!form.current) return
    const entry = new FormData(form.current)
    if (state === 'sending' || !isReady(entry)) return
    if (!isEmailAddress(written(entry, 'email'))) return refuse('email', incompleteAddress)
    setState('sending')
    const { ok, error } = await send(entry).catch((error) => ({ ok: false, error }))
    const problem = ok ? null : describeRecoveryAction(error, failure, { inForm: true })
    // Some browsers fill in what only robots see: the next try goes without.
    const trap = form.current?.querySelector<HTMLInputElement>('[name=website]')
    if (problem && trap) trap.value = ''
    setState(problem ? 'editing' : 'sent')
    // What is sent twice arrives once.
    return problem && (failureKind(error) === 'no connection' ? doubt : refuse)(null, problem)
  }

  return {
    form: { ref: form, method: 'post', 'aria-busy': state === 'sending', onInput: look, onSubmit: submit },
    isSending: state === 'sending',
    isSent: state === 'sent',
    canSend,
    startAgain: () => {
      setCanSend(false)
      setState('editing')
    },
  }
}

/** A field of the form as it holds it. */
export const written = (entry: FormData, name: string) => `${entry.get(name) ?? ''}`

/** What is too short to be an answer doesn't become longer by spaces. */
export const isWritten = (entry: FormData, name: string, atLeast = 1) =>
  written(entry, name).trim().length >= atLeast
