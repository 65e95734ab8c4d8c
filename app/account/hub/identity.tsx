/*
 * Heads the Account tab with one of two cards, chosen by the view's kind: an invitation to
 * register for a guest, or a tag with the address for an account.
 */
import { Link } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { EmailAddress } from '~/app/ui/email-address'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import type { describeAccountView } from './account-view'

/** Whose account it is, on their own tag. A guest's is still missing. */
export function Identity({ view }: { view: ReturnType<typeof describeAccountView> }) {
  // Returning here narrows the type: below, the view is the permanent one, which has an email.
  if (view.kind === 'guest') {
    return (
      <EmptyState
        missing="person"
        eyebrow="Guest mode"
        title="Create an account when you want to save across devices"
      >
        <p>
          You can keep planning as a guest on this device. A free account is only needed for private sharing,
          household planning, shared wishlists and keeping access across devices.
        </p>
        <p>There is no need to create an account before you start planning.</p>
        <Button asChild className="w-full">
          <Link to="/register">Create a free account</Link>
        </Button>
      </EmptyState>
    )
  }
  return (
    <PersonTag className="account-tag">
      <span aria-hidden>{view.email.charAt(0).toUpperCase()}</span>
      <div>
        <p className="text-support text-muted-foreground">Signed in as</p>
        <p className="font-display text-tile">
          <EmailAddress>{view.email}</EmailAddress>
        </p>
      </div>
    </PersonTag>
  )
}
