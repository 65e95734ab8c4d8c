/*
 * Listens to the document and to sign-in changes while the component is mounted, and renders
 * nothing. A press or a submitted form on the register page starts a sign-up and leaves its method
 * pending on the device. When a session for a young account arrives later, that pending method
 * lets it count as completed. Buttons are recognised by their text, so new wording on the page
 * needs a change here too.
 */
import { useEffect } from 'react'
import { signIns } from '../../backend/sign-in'
import type { Session, User } from '../../backend/user'
import { ensureAnalyticsJourney } from './journey'
import { readPendingSignupMethod, trackSignupCompleted, trackSignupStarted } from './sign-ups'
import { trackEvent } from './track-event'

/** Turns the presses that begin a list or an account into events, and notes accounts that a provider made. */
export function CtaAnalyticsListener() {
  useEffect(() => {
    const stopFollowing = signIns.subscribe(finishProviderSignup)
    // In the capture phase a handler deeper in the page can't hide the press by stopping it.
    // Removal needs the same `true`.
    document.addEventListener('click', onClick, true)
    document.addEventListener('submit', onSubmit, true)
    return () => {
      stopFollowing()
      document.removeEventListener('click', onClick, true)
      document.removeEventListener('submit', onSubmit, true)
    }
  }, [])
  return null
}

function onClick({ target }: MouseEvent) {
  // A press on an icon or a span inside a button counts for the button.
  const pressed = target instanceof Element ? target.closest('a, button') : null
  const text = pressed?.textContent?.replace(/\s+/g, ' ').trim() ?? ''
  if (location.pathname === '/' && text === 'Start my gift list') {
    const place = pressed?.closest('[data-marketing-location]')?.getAttribute('data-marketing-location')
    if (place !== 'hero' || !ensureAnalyticsJourney()) return
    void trackEvent({ eventName: 'cta_clicked', page: '/', location: place, buttonText: text })
  }
  const method = text.startsWith('Continue with ') ? signupMethodFromLabel(text) : null
  if (location.pathname === '/register' && method) void trackSignupStarted(method)
}

function signupMethodFromLabel(label: string) {
  const provider = label.toLowerCase().match(/google|microsoft/)?.[0]
  return provider === 'google' || provider === 'microsoft' ? provider : null
}

function onSubmit() {
  if (location.pathname === '/register') void trackSignupStarted('email')
}

function finishProviderSignup(session: Session | null) {
  const method = readPendingSignupMethod()
  if (!session || !method || method === 'email') return
  if (!session.user.is_anonymous && isRecentlyCreatedAccount(session.user, Date.now()))
    void trackSignupCompleted(method)
}

function isRecentlyCreatedAccount({ created_at }: User, now: number) {
  const age = now - Date.parse(created_at)
  // An age of 599,999 ms passes and 600,000 doesn't. An unreadable date gives NaN, which fails
  // both comparisons.
  return age >= 0 && age < 600_000
}
