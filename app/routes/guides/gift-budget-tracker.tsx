import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { BUDGET_TRACKER_GUIDE_DESCRIPTION, BUDGET_TRACKER_GUIDE_URL } from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/gift-budget-tracker')({
  head: publicPageHead({
    title: 'Gift Budget Tracker for Christmas & Birthdays',
    description: BUDGET_TRACKER_GUIDE_DESCRIPTION,
    canonical: BUDGET_TRACKER_GUIDE_URL,
  }),
  ...comesLater,
})
