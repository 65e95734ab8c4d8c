import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { Button } from '~/app/ui/button'
import { Outcome } from '../outcome'
import { useWhenBack } from '../use-when-back'
import { isPermanentUser } from '../user-kind'

interface CheckYourInboxProps {
  email: string
  newsletter: boolean
  continueLabel: string
  onContinue: () => void
  onAgain: () => void
  /** The link was opened in the meantime. */
  onSignedIn: () => void
}

/** Stands there until the mailed link was opened. */
export function CheckYourInbox({
  email,
  newsletter,
  continueLabel,
  onContinue,
  onAgain,
  onSignedIn,
}: CheckYourInboxProps) {
  useWhenBack(async () => {
    // Whoever came by an invitation is led back to it as soon as this is known.
    if (isPermanentUser(await signIns.currentUser().catch(() => null))) onSignedIn()
    // Opened on another device: there the password was chosen that opens the list here too.
    else if (endedSignIn.read()?.hasMoved) location.replace('/login')
  })

  return (
    <>
      <Outcome>
        <h2 className="font-display text-section">Check your inbox 💌</h2>
        <p>
          We've requested a secure verification link for <strong>{email}</strong>. Open it to confirm your
          email, then create your password.
        </p>
        {newsletter && (
          <p>Your newsletter choice will take effect after you verify this email. No second link needed.</p>
        )}
        <p className="text-small text-muted-foreground">
          Check your junk folder if it isn't there. The link is for one-time use.
        </p>
      </Outcome>
      <div className="mt-5 grid gap-2">
        <Button size="lg" onClick={onContinue}>
          {continueLabel}
        </Button>
        <Button variant="ghost" onClick={onAgain}>
          Need another link? Try again
        </Button>
      </div>
    </>
  )
}
