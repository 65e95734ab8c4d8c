/*
 * Keeps the newsletter status for the account page, asks for it on mounting and ends the
 * subscription on request.
 */
import { useCallback, useEffect, useState } from 'react'
import type { NewsletterStatus } from '~/app/site/newsletter/newsletter'
import { useOnce } from '~/app/ui/use-once'

/** Whether somebody with an account gets the newsletter. A guest has proved no address that could be asked about. */
export function useNewsletterPreference(isPermanent: boolean) {
  const [status, setStatus] = useState<NewsletterStatus | 'checking'>(isPermanent ? 'checking' : 'none')
  const [message, setMessage] = useState('')
  const [isBusy, once] = useOnce()

  // Changes only with isPermanent, so the effect below does not ask again after each render.
  const check = useCallback(async () => {
    if (!isPermanent) return
    try {
      const { getMyNewsletterStatus } = await import('~/app/site/newsletter/newsletter.functions')
      setStatus((await getMyNewsletterStatus()).status)
      setMessage('')
    } catch {
      // The status stays as it was: after a failed first check, that is 'checking'.
      setMessage("We couldn't load your newsletter preference.")
    }
  }, [isPermanent])
  // void drops the promise, as React would take a returned value for the cleanup.
  useEffect(() => void check(), [check])

  async function unsubscribe() {
    try {
      const { unsubscribeMyNewsletter } = await import('~/app/site/newsletter/newsletter.functions')
      const { ok, message } = await unsubscribeMyNewsletter()
      // Shown whether or not it worked; the status moves only when ok is true.
      setMessage(message)
      if (ok) setStatus('unsubscribed')
    } catch {
      setMessage("We couldn't change your newsletter preference.")
    }
  }

  return { status, message, isBusy, check, unsubscribe: () => once(unsubscribe) }
}
