/*
 * Serves the page for deleting an account, and asks search engines neither to list it nor to
 * follow its links.
 */
import { createFileRoute } from '@tanstack/react-router'
import { DeleteAccountPage } from '~/app/account/deletion/delete-account-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/delete-account')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Delete account', robots: 'noindex,nofollow' }),
  component: DeleteAccountPage,
})
