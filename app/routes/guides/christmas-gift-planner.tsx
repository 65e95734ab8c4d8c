/*
 * Serves the Christmas planner guide. Its canonical address is a shared constant while the route
 * path is a literal, so changing one without the other would point search engines at the wrong
 * page.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { ChristmasGiftPlannerGuide } from '~/app/site/guides/christmas-gift-planner-guide'
import { CHRISTMAS_GIFT_GUIDE_DESCRIPTION, CHRISTMAS_GIFT_GUIDE_URL } from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/christmas-gift-planner')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Christmas Gift Planner & Present List',
    description: CHRISTMAS_GIFT_GUIDE_DESCRIPTION,
    canonical: CHRISTMAS_GIFT_GUIDE_URL,
  }),
  component: ChristmasGiftPlannerGuide,
})
