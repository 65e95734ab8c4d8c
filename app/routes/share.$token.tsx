/*
 * Shows a shared Christmas gift list found by the token in the path. It sets no static data and
 * declines indexing.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedGiftListPage } from '~/app/sharing/family-link/shared-gift-list-page'

export const Route = createFileRoute('/share/$token')({
  head: pageHead({ title: 'Shared Christmas gifts', robots: 'noindex,nofollow' }),
  component: SharedGiftListPage,
})
