/*
 * Serves the general gift planning guide, typed as an 'article' in the head. A change of path here
 * needs the same change to PLANNING_GUIDE_URL, or the canonical link goes stale.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { GiftPlanningGuide } from '~/app/site/guides/gift-planning-guide'
import { PLANNING_GUIDE_DESCRIPTION, PLANNING_GUIDE_URL } from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/gift-planning-guide')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Gift Planning Guide: Ideas, Budgets & Next Steps',
    description: PLANNING_GUIDE_DESCRIPTION,
    canonical: PLANNING_GUIDE_URL,
    type: 'article',
  }),
  component: GiftPlanningGuide,
})
