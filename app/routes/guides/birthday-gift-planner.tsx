/*
 * Serves the birthday planner guide. The title is written here, but the description and canonical
 * address come from guide-addresses, so moving the guide means changing the route path and that
 * constant together.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { BirthdayGiftPlannerGuide } from '~/app/site/guides/birthday-gift-planner-guide'
import { BIRTHDAY_GUIDE_DESCRIPTION, BIRTHDAY_GUIDE_URL } from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/birthday-gift-planner')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Birthday Gift Planner & Gift Ideas',
    description: BIRTHDAY_GUIDE_DESCRIPTION,
    canonical: BIRTHDAY_GUIDE_URL,
  }),
  component: BirthdayGiftPlannerGuide,
})
