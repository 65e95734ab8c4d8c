/*
 * Serves public instructions for deleting an account, outside the authenticated layout so that
 * they can be read without signing in. It is flagged as both a reading page and an account page.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { DeleteAccountInfoPage } from '~/app/site/legal/delete-account-info-page'

export const Route = createFileRoute('/delete-account-info')({
  staticData: { address: 'public', isReading: true, isAccount: true },
  head: pageHead({
    title: 'Delete your Tovera account and data',
    description:
      'Public instructions and request form for deleting a Tovera account and associated account data.',
    canonical: '/delete-account-info',
  }),
  component: DeleteAccountInfoPage,
})
