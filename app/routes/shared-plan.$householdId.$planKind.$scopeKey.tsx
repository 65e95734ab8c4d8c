/*
 * Shows a shared plan, which takes three path segments to identify: household, plan kind and scope
 * key. An address lacking one does not match.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedPlanPage } from '~/app/sharing/plans/workspace/shared-plan-page'

export const Route = createFileRoute('/shared-plan/$householdId/$planKind/$scopeKey')({
  staticData: { address: 'plain', isShared: true },
  head: pageHead({ title: 'Shared plan', robots: 'noindex,nofollow' }),
  component: SharedPlanPage,
})
