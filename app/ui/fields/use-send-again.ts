import { type RefObject, useEffect, useRef } from 'react'
import { isOnline } from '~/app/core/network/is-online'

/** Sends a form again every few seconds while it is in doubt whether that worked. */
export function useSendAgain(form: RefObject<HTMLFormElement | null>, isInDoubt: boolean) {
  const running = useRef(0)
  const isAgain = useRef(false)
  useEffect(() => {
    if (!isInDoubt) return
    const timer = setInterval(() => {
      // What nobody could send now waits, and what somebody put out of sight.
      const button = form.current?.querySelector<HTMLButtonElement>('button:not([type="button"])')
      if (!isOnline() || running.current > 0 || button?.disabled || !form.current?.checkVisibility()) return
      isAgain.current = true
      form.current.requestSubmit()
      isAgain.current = false
    }, 5_000)
    return () => clearInterval(timer)
  }, [form, isInDoubt])
  return {
    /** Whether it is the form that sends itself just now. */
    isAgain: () => isAgain.current,
    async untilDone<Outcome>(work: Outcome) {
      running.current += 1
      try {
        return await work
      } finally {
        running.current -= 1
      }
    },
  }
}
