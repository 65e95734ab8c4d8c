/*
 * Serves as the newsletter's landing page, with a signup form by default and a single question
 * when the address carries a confirm or unsubscribe token. An effect moves the token from the
 * address into state, and the question's button sends it to the matching server function. The
 * outcome then takes the button's place. The token lives only in this state, so a reload after it
 * has left the address brings the signup form.
 */
import { Link } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { Button } from '~/app/ui/button'
import { Bow } from '~/app/ui/shapes/bow'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import { useOnce } from '~/app/ui/use-once'
import { NeedsScripts } from '../needs-scripts'
import type { NewsletterActionResult } from './newsletter'
import { NewsletterResult, NewsletterSignupForm } from './newsletter-signup-form'

/** Where the links of newsletter mails lead. Opening one does nothing yet: mail scanners open them all. */
export function NewsletterPage() {
  const link = useMailedLink()
  return (
    <main id="main-content" tabIndex={-1} className="tov-sitewide-auth parcel">
      <Bow width="100" height="77" />
      <div className="mx-auto max-w-[25rem]">
        <header className="pr-16">
          <Link
            to="/"
            className="flex min-h-11 w-fit items-center gap-2.5 font-display text-[min(1.25rem,8vw)]"
          >
            ← <BrandIcon width="32" height="32" /> Tovera
          </Link>
          <h1 className="mt-14 font-display text-page">💌 Your gift inspiration newsletter</h1>
        </header>
        <div className="mt-5 grid gap-4 rounded-hero bg-card p-5 shadow-surface">
          {link ? (
            <LinkQuestion {...link} />
          ) : (
            <>
              <p>
                Get gift inspiration and special offers every 3 days. No account needed. We'll send a
                confirmation email first.
              </p>
              <NewsletterSignupForm source="homepage" />
              <NeedsScripts what="Subscribing or unsubscribing" />
            </>
          )}
        </div>
        <p className="mt-5 pr-16 text-small text-muted-foreground">
          We only send marketing emails with your consent. Read our{' '}
          <Link to="/privacy" className="text-link">
            Privacy Policy
          </Link>
          .
        </p>
      </div>
    </main>
  )
}

interface MailedLink {
  purpose: 'confirm' | 'unsubscribe'
  token: string
}

const questions = {
  confirm: ["Please confirm you'd like gift ideas and offers by email every 3 days.", 'Confirm subscription'],
  unsubscribe: ['You can stop receiving Tovera newsletters at any time.', 'Unsubscribe from newsletter'],
}

function LinkQuestion({ purpose, token }: MailedLink) {
  const [busy, once] = useOnce()
  const [result, setResult] = useState<NewsletterActionResult | null>(null)
  const [question, answer] = questions[purpose]

  // followLink turns its failures into a result, so there is always an outcome to show.
  async function follow() {
    const outcome = await followLink({ purpose, token })
    if (outcome.ok) hideToken()
    setResult(outcome)
  }

  return (
    <>
      <p>{question}</p>
      {result ? (
        <NewsletterResult {...result} />
      ) : (
        <Button size="lg" busy={busy && 'Updating…'} onClick={() => once(follow)}>
          {answer}
        </Button>
      )}
    </>
  )
}

/**
 * The server functions are imported on demand, inside the try, so a chunk that fails to load gives
 * the same message as a failed request.
 */
async function followLink({ purpose, token }: MailedLink): Promise<NewsletterActionResult> {
  try {
    const newsletter = await import('./newsletter.functions')
    const { confirmNewsletterSubscription, unsubscribeNewsletterLink } = newsletter
    const follow = purpose === 'confirm' ? confirmNewsletterSubscription : unsubscribeNewsletterLink
    // The await is needed: returning the bare promise would let a rejection pass by this catch.
    return await follow({ data: { token } })
  } catch {
    return { ok: false, message: "We couldn't update your subscription. Please try again." }
  }
}

/** The link that the page was opened with. From the address it goes at once, so that nobody copies it from there. */
function useMailedLink() {
  const [link, setLink] = useState<MailedLink | null>(null)
  // The address is read in an effect because location doesn't exist during server rendering, so
  // the first render shows the signup form. The order also matters: the token is stored before the
  // address is cleared. Should the effect run twice, as in React's strict mode, the second run
  // finds no token and leaves the stored link alone.
  useEffect(() => {
    const search = new URLSearchParams(location.search)
    const [confirm, unsubscribe] = [search.get('confirm'), search.get('unsubscribe')]
    // If both parameters are present, confirm wins. An empty one, as in ?confirm=, counts as
    // absent.
    if (confirm) setLink({ purpose: 'confirm', token: confirm })
    else if (unsubscribe) setLink({ purpose: 'unsubscribe', token: unsubscribe })
    if (confirm || unsubscribe) hideToken()
  }, [])
  return link
}

/**
 * Replacing the entry, not pushing one, keeps the token's address out of the back button's reach.
 * The current history state is passed on so that what the router keeps there survives.
 */
const hideToken = () => history.replaceState(history.state, '', '/newsletter')
