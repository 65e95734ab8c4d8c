/*
 * Shows one archived shared plan. The path needs both the household and the archive key, and the
 * page gets neither as a prop.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedPlanArchivePage } from '~/app/sharing/plans/archives/shared-plan-archive-page'

export const Route = createFileRoute('/shared-plan-archive/$householdId/$archiveKey')({
  staticData: { address: 'plain' },
  head: pageHead({ title: 'Archived shared plan', robots: 'noindex,nofollow' }),
  component: SharedPlanArchivePage,
})
