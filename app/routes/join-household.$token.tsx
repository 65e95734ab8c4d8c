/*
 * Opens a household invitation from the token in the path. Since that token is part of the
 * address, search engines are asked not to index the page.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { JoinHouseholdPage } from '~/app/sharing/households/join-household-page'

export const Route = createFileRoute('/join-household/$token')({
  staticData: { isShared: true, isUndisturbed: true },
  head: pageHead({
    title: 'Join household',
    description: 'Use a private one-time invitation to join shared gift planning.',
    robots: 'noindex,nofollow',
  }),
  component: JoinHouseholdPage,
})
