/*
 * Shows the plan history of one household, named by the id in the path. Single archives open under
 * /shared-plan-archive with the same id.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedPlanHistoryPage } from '~/app/sharing/plans/archives/shared-plan-history-page'

export const Route = createFileRoute('/shared-plan-history/$householdId')({
  staticData: { address: 'plain' },
  head: pageHead({ title: 'Shared plan history', robots: 'noindex,nofollow' }),
  component: SharedPlanHistoryPage,
})
