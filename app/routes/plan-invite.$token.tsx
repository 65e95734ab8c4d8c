/*
 * Opens an invitation to a shared plan, identified by the token in the path. Indexing is declined
 * because each such address belongs to one invitation.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { PlanInvitePage } from '~/app/sharing/plans/invitation/plan-invite-page'

export const Route = createFileRoute('/plan-invite/$token')({
  staticData: { isShared: true, isUndisturbed: true },
  head: pageHead({
    title: 'Private plan invitation',
    description: 'Review and accept one private Tovera plan invitation.',
    robots: 'noindex,nofollow',
  }),
  component: PlanInvitePage,
})
