/*
 * Serves the stash of bought gifts by storage place, with its panels alongside. Its static data
 * asks for gifts as all-anew, unlike the plain all of other pages.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { GiftStashPage } from '~/app/planning/stash/gift-stash-page'
import { GiftStashPanels } from '~/app/planning/stash/gift-stash-panels'

export const Route = createFileRoute('/_authenticated/gift-stash')({
  staticData: { address: 'plain', gifts: 'all-anew' },
  head: pageHead({
    title: 'Gift stash',
    description: 'Find bought gifts by storage location and assign unallocated presents.',
    ogDescription: 'Storage locations, wrapping and unassigned gifts in one place.',
  }),
  // The panels are siblings of the page, so neither receives anything from the other here.
  component: () => (
    <>
      <GiftStashPage />
      <GiftStashPanels />
    </>
  ),
})
