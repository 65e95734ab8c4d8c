/*
 * Serves the gift budget tracker guide, which covers birthdays as well as Christmas. The canonical
 * address lives in guide-addresses, so a new path has to be entered in both places.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { GiftBudgetTrackerGuide } from '~/app/site/guides/gift-budget-tracker-guide'
import { BUDGET_TRACKER_GUIDE_DESCRIPTION, BUDGET_TRACKER_GUIDE_URL } from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/gift-budget-tracker')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Gift Budget Tracker for Christmas & Birthdays',
    description: BUDGET_TRACKER_GUIDE_DESCRIPTION,
    canonical: BUDGET_TRACKER_GUIDE_URL,
  }),
  component: GiftBudgetTrackerGuide,
})
