/*
 * Asks whether an application may act for the visitor, sends the decision to the server and
 * follows the address that comes back. Approving and denying take the same path and differ only in
 * the decision sent, so a denial leaves through the returned address too. The second component is
 * a fixed message for a request that couldn't be loaded.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { AuthCard } from '../auth-card'
import { decideOnAccess } from './access-request'

interface OAuthConsentPageProps {
  authorizationId: string
  /** The application that asks. */
  name?: string
}

export function OAuthConsentPage({ authorizationId, name = 'an app' }: OAuthConsentPageProps) {
  // The decision under way, or null when the visitor can choose.
  const [busy, setBusy] = useState<'approve' | 'deny' | null>(null)
  const [failed, setFailed] = useState(false)

  async function decide(decision: 'approve' | 'deny') {
    setBusy(decision)
    setFailed(false)
    try {
      const { redirect_url } = await decideOnAccess(authorizationId, decision)
      // An answer without an address joins the failures below, as the visitor would otherwise be
      // left waiting on this page.
      if (!redirect_url) throw new Error('No way back to the application')
      // busy stays set after this, so the buttons don't come back while the browser is leaving.
      location.assign(redirect_url)
    } catch (error) {
      console.warn('OAuth authorization decision failed', error instanceof Error ? error.message : error)
      // Gives the buttons back along with the error message, so the page isn't stuck.
      setBusy(null)
      setFailed(true)
    }
  }

  return (
    <AuthCard
      title={`Connect ${name}`}
      description={`This lets ${name} view and add to your Tovera plans as you. You can revoke access at any time.`}
    >
      {failed && (
        <FieldError className="mb-4">
          That authorization request could not be completed. Please start again.
        </FieldError>
      )}
      <div className="grid grid-cols-2 gap-2">
        <Button size="lg" busy={busy !== null && 'Working…'} onClick={() => decide('approve')}>
          Approve
        </Button>
        <Button size="lg" variant="outline" disabled={busy !== null} onClick={() => decide('deny')}>
          Deny
        </Button>
      </div>
    </AuthCard>
  )
}

export function OAuthConsentError() {
  return (
    <main className="grid min-h-dvh place-items-center px-(--gutter) text-center text-muted-foreground">
      <p role="alert">
        Could not load this authorization request. It may have expired or no longer be valid.
      </p>
    </main>
  )
}
