/*
 * Shows whether somebody gets the newsletter and offers the step that fits: the sign-up form or
 * the way out. useNewsletterPreference holds the status and both actions. After a sign-up the form
 * calls check, which asks for the status again.
 */
import { Link } from '@tanstack/react-router'
import { Check } from 'lucide-react'
import { NewsletterSignupForm } from '~/app/site/newsletter/newsletter-signup-form'
import { Button } from '~/app/ui/button'
import { useNewsletterPreference } from './use-newsletter-preference'

interface NewsletterPreferenceProps {
  /**
   * May be '': the form then starts blank, and the subscribed line names no address.
   */
  email: string
  isPermanent: boolean
}

export function NewsletterPreference({ email, isPermanent }: NewsletterPreferenceProps) {
  const { status, message, isBusy, check, unsubscribe } = useNewsletterPreference(isPermanent)
  // A message during 'checking' means that the check failed, so the waiting line gives way to it.
  // The form waits for a known status, so that no subscriber is asked to join meanwhile.
  return (
    <section className="newsletter-preference">
      <h2 className="font-display text-section">💌 Gift ideas & special offers by email</h2>
      <p>
        A fresh selection every 3 days once newsletters begin. Joining is optional and separate from your
        account.
      </p>
      {status === 'checking' ? (
        !message && <p>Checking your preference…</p>
      ) : status === 'subscribed' ? (
        <p className="newsletter-subscribed">
          <Check />
          {email ? `You are subscribed as ${email}.` : 'You are subscribed.'}
        </p>
      ) : (
        <>
          {notes[status] && <p>{notes[status]}</p>}
          <NewsletterSignupForm
            compact
            source={isPermanent ? 'account' : 'returning'}
            initialEmail={email}
            onSuccess={check}
          />
        </>
      )}
      {message && <p role="status">{message}</p>}
      <div className="newsletter-ways">
        {status === 'subscribed' && (
          <Button variant="outline" busy={isBusy && 'Updating…'} onClick={unsubscribe}>
            Unsubscribe
          </Button>
        )}
        <Link to="/newsletter" className="text-link">
          More about the newsletter
        </Link>
      </div>
    </section>
  )
}

/**
 * Covers the statuses that show the form. 'none' has an empty text, which draws no paragraph.
 */
const notes = {
  none: '',
  pending: 'A confirmation link was sent previously. Check your inbox, or request a new link.',
  unsubscribed: "You're unsubscribed. You can opt in again whenever you want.",
}
