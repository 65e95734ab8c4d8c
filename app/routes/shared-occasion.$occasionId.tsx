/*
 * Shows an occasion shared by someone else, identified by its id in the path. It sits outside the
 * authenticated layout and declines indexing.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedOccasionPage } from '~/app/sharing/occasion/shared-occasion-page'

export const Route = createFileRoute('/shared-occasion/$occasionId')({
  staticData: { address: 'plain', isShared: true },
  head: pageHead({ title: 'Shared occasion', robots: 'noindex,nofollow' }),
  component: SharedOccasionPage,
})
