/*
 * Shows one of four views: a placeholder while the sign-in is loading, the deletion form, a
 * request to sign in again, or a notice for guests. useAccountDeletion holds the typed words, the
 * progress and the deletion itself, and the page only chooses and draws. The form is open to a
 * permanent member with a fresh sign-in, and it stays open while a deletion is under way.
 */
import { Link } from '@tanstack/react-router'
import { Download, Trash2, TriangleAlert } from 'lucide-react'
import type { ReactNode } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { Skeleton } from '~/app/ui/skeleton'
import { notKept } from '~/app/ui/typed/typed-words'
import { CONFIRMATION_WORD } from './account-deletion'
import { signInAgainPath, useAccountDeletion } from './use-account-deletion'
import './delete-account-page.css'

/** Where a member deletes their account for good, with a sign-in of the last minutes. */
export function DeleteAccountPage() {
  const { loading, user, isPermanent } = useAuth()
  // Called before the return for loading, since hooks have to run in the same order on each
  // render. Anybody without a permanent account is passed as null, which makes isFresh and
  // canDelete false.
  const deletion = useAccountDeletion(isPermanent ? user : null)
  if (loading) {
    return (
      <Loading label="Loading account deletion">
        <Skeleton className="h-10 w-2/3" />
        <Skeleton className="h-60" />
      </Loading>
    )
  }
  // leaver is the member whose deletion has been started, and it stays set after a success. It
  // keeps the form in place when the facts change underneath: a sign-in at 10:00 whose deletion
  // starts at 10:09:59 is no longer fresh seconds later, and the sign-out at the end may leave no
  // user at all. For the same reason the address is taken from leaver first.
  const { leaver, isFresh } = deletion
  return (
    <>
      <PageBar back={<BackLink to="/settings">Back to Account</BackLink>} />
      {leaver || isFresh ? (
        <>
          <Consequences />
          <DeletionForm deletion={deletion} email={(leaver ?? user)?.email ?? ''} />
        </>
      ) : isPermanent ? (
        <SignInAgain />
      ) : (
        <GuestNotice />
      )}
    </>
  )
}

const Notice = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="deletion-notice">
    <h1 className="font-display text-planner">{title}</h1>
    {children}
  </section>
)

/**
 * Shown whenever there is no permanent account, so there is no address to type and nothing for the
 * form to confirm.
 */
const GuestNotice = () => (
  <Notice title="You're using guest mode">
    <p>
      Guest mode does not have a registered email account, so the permanent account-deletion form does not
      apply here. If you want help with guest planning data or another privacy request, use the privacy
      enquiry form.
    </p>
    <Button asChild variant="outline" size="lg">
      <Link to="/privacy">Privacy & data request</Link>
    </Button>
    <Button asChild size="lg">
      <Link to="/settings">Back to Account</Link>
    </Button>
  </Notice>
)

/**
 * For a permanent member whose sign-in is older than the window. The plain link loads the login
 * page anew, and its address names this page as the place to return to. The hook goes to the same
 * path when the server asks for another sign-in.
 */
const SignInAgain = () => (
  <Notice title="Sign in again to delete your account">
    <p>
      For your security, permanent account deletion requires a fresh sign-in. Your planning data is not
      changed by this step.
    </p>
    <Button asChild size="lg">
      <a href={signInAgainPath}>Sign in again</a>
    </Button>
  </Notice>
)

/**
 * These are promises to the user, so they have to change along with what deletion does. The
 * sentence about caches on this device, for instance, is kept by leaveForGood, which clears drafts
 * and the offline snapshot once the server reports the account deleted.
 */
const Consequences = () => (
  <>
    <header className="deletion-title">
      <TriangleAlert />
      <h1 className="font-display text-planner">Delete account permanently</h1>
    </header>
    <div className="deletion-consequences">
      <p>This permanently removes your Tovera account and planning spaces that your account owns.</p>
      <p>Synced drafts are removed and Price Watches attached to deleted planning are stopped.</p>
      <p>
        If you are a co-planner in somebody else's household, your access is removed and your private uploaded
        gift and receipt photos are erased, while their legitimate shared household and gifts are kept. A
        Secret Santa draw that you are in ends for everybody.
      </p>
      <p>
        Should you come back, surprises that others keep from you stay surprises. For that we may keep a code
        made from your email address, but not the address.
      </p>
      <p>
        Account-specific planning caches on this device are cleared when deletion finishes. This is different
        from signing out, deleting one gift or Person, or removing a collaborator.
      </p>
    </div>
    <div className="deletion-export">
      <p>
        You can export a copy of your account data first if you want to keep one. This is optional. You can
        delete your account without exporting anything.
      </p>
      <Button asChild variant="outline">
        <Link to="/settings-export-my-data">
          <Download />
          Export my data first
        </Link>
      </Button>
    </div>
  </>
)

interface DeletionFormProps {
  /**
   * Taken from the hook's own return type, so the form follows when the hook changes.
   */
  deletion: ReturnType<typeof useAccountDeletion>
  /**
   * Only shown, as the placeholder and below the button. The typed address is compared with the
   * member's own inside the hook.
   */
  email: string
}

/**
 * Both fields live in one object, so each change copies the other field along. The address is
 * compared without regard to case or surrounding spaces, but the word must match exactly: 'delete'
 * does not enable the button, and autoCapitalize is only a hint to on-screen keyboards. Once a
 * deletion starts, leaver locks both fields and canDelete turns false. After a failure the typed
 * words are still there beside the problem, ready for another try. confirmAccountDeletion checks
 * canDelete itself, so it doesn't rely on the disabled button.
 */
function DeletionForm({ deletion, email }: DeletionFormProps) {
  const { typed, setTyped, leaver, canDelete, problem, confirmAccountDeletion } = deletion
  return (
    <Form {...notKept} className="grid gap-4" onSubmit={confirmAccountDeletion}>
      <FormField label="Type your account email">
        <Input
          type="email"
          autoComplete="email"
          placeholder={email}
          value={typed.email}
          disabled={!!leaver}
          onChange={({ target }) => setTyped({ ...typed, email: target.value })}
        />
      </FormField>
      <FormField label={`Type ${CONFIRMATION_WORD} to confirm`}>
        <Input
          autoCapitalize="characters"
          autoComplete="off"
          spellCheck={false}
          placeholder={CONFIRMATION_WORD}
          value={typed.confirm}
          disabled={!!leaver}
          onChange={({ target }) => setTyped({ ...typed, confirm: target.value })}
        />
      </FormField>
      {problem && <FieldError>{problem}</FieldError>}
      <Button variant="destructive" size="lg" disabled={!canDelete} busy={!!leaver && 'Deleting account…'}>
        <Trash2 />
        Permanently delete my account
      </Button>
      <p className="deletion-account">Signed in as {email}</p>
    </Form>
  )
}
