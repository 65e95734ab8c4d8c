/*
 * Opens an invitation to one occasion from the token in the path. The route passes no props, so
 * the page has to get the token from the router itself.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { OccasionInvitePage } from '~/app/sharing/occasion/occasion-invite-page'

export const Route = createFileRoute('/occasion-invite/$token')({
  staticData: { isShared: true, isUndisturbed: true },
  head: pageHead({
    title: 'Private occasion invitation',
    description: 'Sign in to privately open one occasion plan shared with your Tovera account.',
    robots: 'noindex,nofollow',
  }),
  component: OccasionInvitePage,
})
