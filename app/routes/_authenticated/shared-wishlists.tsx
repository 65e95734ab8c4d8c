/*
 * Puts the page of things shared with the user at /shared-wishlists, inside the authenticated
 * layout and the account section.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedWithMePage } from '~/app/sharing/with-me/shared-with-me-page'

export const Route = createFileRoute('/_authenticated/shared-wishlists')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Shared with Me' }),
  component: SharedWithMePage,
})
