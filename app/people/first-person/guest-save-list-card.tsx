/*
 * Shows a guest one of two cards, depending on whether a setup email has been requested for their
 * user id. Both link to the registration page and both let the guest carry on through
 * `onContinue`, so the surrounding dialog decides what carrying on means.
 */
import { Link } from '@tanstack/react-router'
import { emailFirstRequest } from '~/app/auth/registration/email-first-request'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { Button } from '~/app/ui/button'
import './guest-save-list-card.css'

/** Invites a guest to keep their list with an account, or tells them that its mail is on the way. */
export function GuestSaveListCard({ onContinue }: { onContinue: () => void }) {
  const { id } = useSignedInUser()
  // Read while rendering and keyed by the user's id, so a request made for another user doesn't
  // change this card. The open request turns the invitation into a note to check the mail, with
  // the link kept for asking again.
  return emailFirstRequest.isOpen(id) ? (
    <section aria-label="Check your account setup email" className="save-list">
      <h3>Check your email 💌</h3>
      <p>
        We've sent you a link to verify your email and create your password. Your gift planning is saved here
        while you wait.
      </p>
      <Button variant="secondary" onClick={onContinue}>
        Continue planning
      </Button>
      <Button asChild variant="link">
        <Link to="/register">Need another setup link?</Link>
      </Button>
    </section>
  ) : (
    <section aria-label="Save your gift list" className="save-list">
      <h3>Save your gift list</h3>
      <p>Save your list across devices with an email address and password.</p>
      <p>You can also choose to receive gift ideas and offers by email every 3 days.</p>
      <Button asChild variant="secondary">
        <Link to="/register">Create my free account</Link>
      </Button>
      <Button variant="ghost" onClick={onContinue}>
        Continue as guest
      </Button>
    </section>
  )
}
